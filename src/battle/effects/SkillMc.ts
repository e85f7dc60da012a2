import type { Container } from 'pixi.js';
import type { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';

type Callback = ((...args: never[]) => void) | null;

/** What is seen of one skill when it strikes. The blow lands by itself: a battle gives no callback. */
export class SkillMc {
  playPoint(_hit: ActRst, _callback?: Callback, _thisObj?: unknown, ..._extra: unknown[]): void {}

  playAll(
    _hit: ActRst,
    _type: string,
    _targets: JoinerInfo[],
    _parent: Container,
    _callback?: Callback,
    _thisObj?: unknown,
    ..._extra: unknown[]
  ): void {}
}
