import { BaseSpriteView } from '#framework/BaseSpriteView';

/** Shows nothing itself: stories that are told by message last as long as it is open. */
export class DramaView extends BaseSpriteView {}
