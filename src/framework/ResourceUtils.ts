import { type ResourceType, resources } from '#engine/ResourceStore';
import { Log } from '#framework/Log';
import { SingtonClass } from '#framework/SingtonClass';

type Progress = (loaded: number, total: number) => void;

/** The resource store for callers that wait with a callback. */
export class ResourceUtils extends SingtonClass {
  addConfig(path: string, root: string): void {
    resources.addConfig(path, root);
  }

  /** Rejects, without the callback, when a configuration can't be had. */
  async loadConfig(done: () => void, owner?: unknown): Promise<void> {
    await resources.loadConfigs();
    done.call(owner);
  }

  createResource(key: string, type: ResourceType, path: string): void {
    resources.declare(key, type, path);
  }

  createGroup(name: string, keys: string[]): void {
    resources.declareGroup(name, keys);
  }

  /** Rejects, without the callback, when a text or a table of the group can't be had. */
  async loadGroup(
    name: string,
    done: (name: string) => void,
    progress?: Progress | null,
    owner?: unknown,
  ): Promise<void> {
    await resources.loadGroup(name, (loaded, total) => progress?.call(owner, loaded, total));
    done.call(owner, name);
  }

  /** What a view needs. Whatever can't be had is logged: the view opens all the same. */
  async loadResource(
    keys: string[],
    groups: string[],
    done: () => void,
    progress?: Progress | null,
    owner?: unknown,
  ): Promise<void> {
    const loads = [
      ...keys.map((key) => resources.tryLoad(key)),
      ...groups.map((name) => resources.loadGroup(name).catch((error: Error) => Log.warn(error.message))),
    ];
    let loaded = 0;
    await Promise.all(loads.map((load) => load.then(() => progress?.call(owner, ++loaded, loads.length))));
    done.call(owner);
  }

  /** The address of a resource's file. */
  getFileRealPath(key: string): string | null {
    return resources.urlOf(key);
  }
}
