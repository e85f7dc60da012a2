import { BaseSpriteView } from '#framework/BaseSpriteView';

/** Shows nothing: the guide works on the screens of others. */
export class NewbieView extends BaseSpriteView {}
