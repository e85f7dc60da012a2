import { BaseModel } from '#tile/BaseModel';

/** The tile world's own. */
export class GameModel extends BaseModel {}
