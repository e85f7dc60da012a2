import { BaseSpriteLayer } from '#framework/BaseSpriteLayer';

/** The display layers. Full screens live on `UI_Main`, most windows on `UI_Popup`. */
export class LayerManager {
  static readonly Game_Bg = new BaseSpriteLayer('Game_Bg');
  static readonly Game_Main = new BaseSpriteLayer('Game_Main');
  static readonly UI_Main = new BaseSpriteLayer('UI_Main');
  static readonly UI_Popup = new BaseSpriteLayer('UI_Popup');
  static readonly UI_Message = new BaseSpriteLayer('UI_Message');
  static readonly UI_Tips = new BaseSpriteLayer('UI_Tips');
}
