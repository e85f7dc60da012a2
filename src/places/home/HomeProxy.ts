import { BaseProxy } from '#framework/BaseProxy';

/** The server pushes nothing that concerns the map alone. */
export class HomeProxy extends BaseProxy {}
