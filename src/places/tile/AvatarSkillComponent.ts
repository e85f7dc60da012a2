/*
 * Plays the attack clip inside the avatar's body, so it moves with the figure without being
 * positioned itself. The clip is attached while the entity's action is `Attack`, and taken off
 * when the action changes or the clip has ended.
 */
import type { Container } from 'pixi.js';
import { Dir } from '#consts/Dir';
import { ObjectPool } from '#framework/ObjectPool';
import { Action } from '#places/tile/Action';
import { Component } from '#places/tile/Component';
import { ComponentType } from '#places/tile/ComponentType';
import { GameRes } from '#places/tile/GameRes';
import { MovieClip } from '#places/tile/MovieClip';
import { readMcData } from '#places/tile/readMcData';

/** The directions in which the figure stands before its attack. */
const away: Dir[] = [Dir.Top, Dir.TopLeft, Dir.TopRight];

/** Shows the entity's attacks on the body of its avatar. */
export class AvatarSkillComponent extends Component {
  private body!: Container;
  private clip!: MovieClip;

  override start(): void {
    super.start();
    const { entity } = this;
    // The avatar component must have been added before this one; otherwise there is no body to
    // read.
    this.body = entity.getComponent(ComponentType.Avatar)!.body;
    this.clip = ObjectPool.pop(MovieClip);
    this.clip.setComplateAction(this.clip.removeFromParent, this.clip);
    const name = `${entity.mcName}_attack`;
    GameRes.loadAvatar(entity.skillPath, name, () => {
      if (this.entity === entity) this.clip.setMcData(readMcData(name));
    });
  }

  override stop(): void {
    this.clip.destroy();
    super.stop();
  }

  /**
   * The avatar is updated earlier in the frame, so an action it has just set back to `Stand` is
   * already seen here.
   */
  override update(elapsedMs: number): void {
    const { body, clip } = this;
    const { action, dir } = this.entity;
    if (action !== Action.Attack) clip.removeFromParent();
    else if (!clip.parent) {
      clip.gotoAction(action, dir, true);
      // Index 0 draws the attack behind the figure, for the directions that face up; the last
      // index draws it in front.
      body.addChildAt(clip, away.includes(dir) ? 0 : body.children.length);
    }
    if (clip.parent) clip.runAction(elapsedMs);
  }
}
