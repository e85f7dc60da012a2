import { BaseController } from '#framework/BaseController';

/** Owns the views of a test and answers nothing. */
export class PlainController extends BaseController {}
