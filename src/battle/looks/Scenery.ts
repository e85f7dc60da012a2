/*
 * Builds what a battle is seen on and takes it down again. `createLayers` has to come first, since
 * the battle area and the land are put into its lowest layer. The land is loaded meanwhile and may
 * join after the area. Layers and area are kept on the battle object, but land, dust and scraps
 * here. `clear` takes away land and area and leaves the layers, which `removeLayers` detaches.
 */
import { Container, Sprite, Texture } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { depths } from '#battle/effects/depths';
import { Landscape } from '#battle/effects/Landscape';
import { Scraps } from '#battle/effects/Scraps';
import { BattleArea } from '#battle/looks/BattleArea';
import { Footsteps } from '#battle/looks/Footsteps';
import { EntityType } from '#consts/EntityType';
import { pictureMemory } from '#engine/pictureMemory';
import { DESIGN_HEIGHT, stage } from '#engine/Stage';
import { LangResService } from '#framework/LangResService';
import { loadPicture } from '#ui/pictures';

const INK = 0x14222a;
/**
 * Added in this order, so a later one is drawn over those before it.
 */
const LAYERS = ['gameObjcetLayer', 'gameBackEffectLayer', 'gameUILayer', 'gameEffectLayer'] as const;

/** The layers of a battle, the land and the field on which the figures stand. */
export class Scenery {
  /** None until it is loaded. */
  landscape: Landscape | null = null;
  /** None while there is no field. */
  dust: Scraps | null = null;
  scraps: Scraps | null = null;
  private readonly footsteps: Footsteps;
  /**
   * Does nothing at first, so that `removeLayers` can run before any layers were made.
   */
  private stopFitting = (): void => {};

  constructor(private readonly battle: BaseCombatView) {
    this.footsteps = new Footsteps(battle);
  }

  createLayers(): void {
    const { battle } = this;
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
    const area = this.battle.gameObjcetLayer.addChild(new BattleArea());
    this.battle._battleSprite = area;
    this.dust = area.addChild(new Scraps(depths.dust));
    this.scraps = area.addChild(new Scraps(depths.scraps));
    this.footsteps.begin();
  }

  async createLandscape(): Promise<void> {
    const { battle } = this;
    const opening = battle._combatLayerToken;
    const { map } = LangResService.getGameObj<{ map?: string }>(EntityType.CITY, battle._city);
    const landscape = map ? await pictureMemory.expect(battle, Landscape.load(map)) : null;
    // Newer layers may have been created during the wait. Then this land belongs to none of them
    // and is destroyed instead of shown.
    if (opening !== battle._combatLayerToken) {
      landscape?.destroy({ children: true });
      return;
    }
    const { ground, rise, more } = battle.outlook;
    landscape?.deepen(ground, rise);
    if (more) landscape?.extend(more);
    // Place 0 is the ink sheet, so the land lies over it and pushes an area that is there already
    // up to 2, in front.
    this.landscape = landscape && battle.gameObjcetLayer.addChildAt(landscape, 1);
    const { _battleSprite, _fieldFoot, waysideReach } = battle;
    // A reach of 0 still counts; only null means no wayside.
    if (waysideReach !== null) landscape?.lineWay(_battleSprite, stage.height / 2 + _fieldFoot, waysideReach);
  }

  /** On a higher screen, land and figures move down together. */
  private fitStage(): void {
    // A screen 100 higher than the design moves the layer down by 50; a lower one never pulls it
    // up.
    this.battle.gameObjcetLayer.y = Math.max(0, (stage.height - DESIGN_HEIGHT) / 2);
  }

  sortByDepth(): void {
    const { _joiners, steps, dashes } = this.battle;
    for (const joiner of _joiners.values()) if (!dashes.isOn(joiner)) steps.show(joiner);
  }

  clear(): void {
    const { battle } = this;
    this.landscape?.destroy({ children: true });
    this.landscape = null;
    this.footsteps.end();
    this.dust?.destroy();
    this.scraps?.destroy();
    // Whoever throws dust or scraps later finds null here and not a destroyed object.
    this.dust = this.scraps = null;
    battle._battleSprite?.removeChildren();
    battle._battleSprite?.removeFromParent();
  }
}

/** Covers the stage, wherever the layers stand. */
export function inkSheet(): Sprite {
  // With a height of 1280 it reaches from -1280 to 2560, so a layer that has moved down by half
  // the extra height uncovers nothing at the top.
  const sheet = new Sprite({ texture: Texture.WHITE, tint: INK, y: -stage.height });
  sheet.setSize(stage.width, 3 * stage.height);
  sheet.eventMode = 'none';
  return sheet;
}
