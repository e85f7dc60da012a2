import { BaseScene } from '#framework/BaseScene';

/** The failure screen opens over whatever scene runs; this one stands for it by name. */
export class BrokenScene extends BaseScene {}
