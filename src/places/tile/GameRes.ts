import { resources } from '#engine/ResourceStore';
import { ResourceUtils } from '#framework/ResourceUtils';

type Handler = () => void;

/** Loads the animations of avatars, each once for all who ask. */
export class GameRes {
  private static readonly loaded = new Set<string>();
  /** Who waits for the groups that are being loaded. */
  private static readonly waiting = new Map<string, Handler[]>();

  /** Calls the handler when the files are there, or can't be had; at once when that is known. */
  static loadAvatar(path: string, name: string, handler: Handler, target?: unknown): void {
    const group = groupOf(name);
    const call = () => handler.call(target);
    if (GameRes.loaded.has(group)) call();
    else if (GameRes.waiting.has(group)) GameRes.waiting.get(group)!.push(call);
    else {
      GameRes.waiting.set(group, [call]);
      resources.declare(`avatar_${name}.json`, 'json', `${path}${name}.json`);
      resources.declare(`avatar_${name}.png`, 'image', `${path}${name}.png`);
      resources.declareGroup(group, [`avatar_${name}.json`, `avatar_${name}.png`]);
      void ResourceUtils.getSingtonInstance().loadResource([], [group], () => GameRes.finish(group));
    }
  }

  /** Releases the files. Who still waits for them is not called. */
  static clearAvatar(name: string): void {
    const group = groupOf(name);
    GameRes.loaded.delete(group);
    GameRes.waiting.delete(group);
    resources.releaseGroup(group);
  }

  private static finish(group: string): void {
    const handlers = GameRes.waiting.get(group);
    if (!handlers) return;
    GameRes.waiting.delete(group);
    GameRes.loaded.add(group);
    for (const handler of handlers) handler();
  }
}

const groupOf = (name: string) => `avatarGroup_${name}`;
