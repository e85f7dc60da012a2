/*
 * Draws an entity as a clip inside a pooled container on the object layer. Each update copies
 * position, action and direction from the entity to the clip, and the clip's end sets the entity's
 * action back.
 */
import { Container } from 'pixi.js';
import { ObjectPool } from '#framework/ObjectPool';
import { Action } from '#places/tile/Action';
import { Component } from '#places/tile/Component';
import { GameRes } from '#places/tile/GameRes';
import { MovieClip } from '#places/tile/MovieClip';
import { readMcData } from '#places/tile/readMcData';

/** Shows the entity. */
export class AvatarComponent extends Component {
  /** Stands at the entity's feet. */
  body!: Container;

  private clip!: MovieClip;

  override start(): void {
    super.start();
    const { entity } = this;
    this.clip = ObjectPool.pop(MovieClip);
    this.clip.setDefault('avatarDefault_png');
    this.clip.setComplateAction(this.onComplete, this);
    this.body = ObjectPool.pop(Container);
    this.body.addChild(this.clip);
    entity.gameView.getGameObjcetLayer().addChild(this.body);
    GameRes.loadAvatar(entity.mcPath, entity.mcName, () => {
      // The component is pooled, so by the time the files arrive it may have been stopped or given
      // to another entity.
      if (this.entity === entity) this.clip.setMcData(readMcData(entity.mcName));
    });
  }

  override stop(): void {
    this.clip.destroy();
    this.body.removeFromParent();
    this.body.removeChildren();
    // The body goes back detached and empty, so its next user doesn't inherit a parent or a clip.
    ObjectPool.push(this.body);
    super.stop();
  }

  override update(elapsedMs: number): void {
    const { x, y, action, dir } = this.entity;
    this.body.position.set(x, y);
    this.clip.gotoAction(action, dir);
    this.clip.runAction(elapsedMs);
  }

  /**
   * A dead entity stays as it is. Any other action ends in `Stand`, the state that
   * `BattleComponent` waits for before it attacks again.
   */
  private onComplete(): void {
    const { entity } = this;
    if (entity.action === Action.Die) return;
    entity.action = Action.Stand;
    this.clip.gotoAction(entity.action, entity.dir);
  }
}
