/*
 * Builds and removes what a battle is drawn on: four layers, a dark sheet, the land and the field
 * of the figures. `createLayers` has to come first, since land and field are hung into one of its
 * layers. The land loads in the background, and `_combatLayerToken` tells whether the battle for
 * which it was asked is still the same.
 */
import { Container, Sprite, Texture } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { BattleArea } from '#battle/BattleArea';
import { Landscape } from '#battle/effects/Landscape';
import { EntityType } from '#consts/EntityType';
import { pictureMemory } from '#engine/pictureMemory';
import { DESIGN_HEIGHT, stage } from '#engine/Stage';
import { LangResService } from '#framework/LangResService';
import { loadPicture } from '#ui/pictures';

const INK = 0x14222a;
/**
 * Also the order of drawing: a later layer covers the earlier ones.
 */
const LAYERS = ['gameObjcetLayer', 'gameBackEffectLayer', 'gameUILayer', 'gameEffectLayer'] as const;

/** The layers of a battle, the land and the field on which the figures stand. */
export class Scenery {
  /** None until it is loaded. */
  landscape: Landscape | null = null;
  private stopFitting = (): void => {};

  constructor(private readonly battle: BaseCombatView) {}

  createLayers(): void {
    const { battle } = this;
    // Ends the former resize listener too, or each opening would add another.
    this.removeLayers();
    battle._combatLayerToken++;
    for (const label of LAYERS) {
      battle[label] = new Container({ label });
      battle.addChild(battle[label]);
    }
    battle.gameObjcetLayer.addChild(inkSheet());
    this.fitStage();
    this.stopFitting = stage.onResize(() => this.fitStage());
    // The pictures of its result are there before it ends.
    void loadPicture('resultRays');
  }

  emptyLayers(): void {
    for (const name of LAYERS) this.battle[name]?.removeChildren();
  }

  removeLayers(): void {
    this.stopFitting();
    this.emptyLayers();
    for (const name of LAYERS) this.battle[name]?.removeFromParent();
  }

  createArea(): void {
    this.battle._battleSprite = this.battle.gameObjcetLayer.addChild(new BattleArea());
  }

  async createLandscape(): Promise<void> {
    const { battle } = this;
    const opening = battle._combatLayerToken;
    const { map } = LangResService.getGameObj<{ map?: string }>(EntityType.CITY, battle._city);
    const landscape = map ? await pictureMemory.expect(battle, Landscape.load(map)) : null;
    if (opening !== battle._combatLayerToken) {
      // The battle was left or opened anew during the loading: this land belongs to nobody and
      // must free its pictures itself.
      landscape?.destroy({ children: true });
      return;
    }
    landscape?.deepen(battle.outlook.ground);
    // Index 1 lies above the ink sheet and below the field, even if the field was there first. It
    // relies on the sheet being the lowest child.
    this.landscape = landscape && battle.gameObjcetLayer.addChildAt(landscape, 1);
  }

  /** On a higher screen, land and figures move down together. */
  private fitStage(): void {
    // A stage 200 higher than the design moves the layer down by 100; a lower one leaves it at 0.
    this.battle.gameObjcetLayer.y = Math.max(0, (stage.height - DESIGN_HEIGHT) / 2);
  }

  sortByDepth(): void {
    const { _joiners, steps } = this.battle;
    for (const joiner of _joiners.values()) steps.show(joiner);
  }

  clear(): void {
    const { battle } = this;
    this.landscape?.destroy({ children: true });
    this.landscape = null;
    battle._battleSprite?.removeChildren();
    battle._battleSprite?.removeFromParent();
  }
}

/** Covers the stage, wherever the layers stand. */
export function inkSheet(): Sprite {
  // Reaches from one stage height above the layer's origin to two below it, so no gap opens when
  // `fitStage` moves the layer down.
  const sheet = new Sprite({ texture: Texture.WHITE, tint: INK, y: -stage.height });
  sheet.setSize(stage.width, 3 * stage.height);
  sheet.eventMode = 'none';
  return sheet;
}
