import { BaseModel } from '#places/tile/BaseModel';

/** The tile world's own. */
export class GameModel extends BaseModel {}
