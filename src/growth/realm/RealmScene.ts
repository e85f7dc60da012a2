/*
 * Ties the Realm controller to REALM_INIT, the function that opens its screen.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { FeatureScene } from '#framework/FeatureScene';

export class RealmScene extends FeatureScene {
  constructor() {
    super(ControllerConst.Realm, GameConst.REALM_INIT);
  }
}
