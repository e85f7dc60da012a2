import { Texture } from 'pixi.js';
import { loadFont } from '#engine/fonts';
import { PictureSource } from '#engine/PictureSource';
import { platform } from '#engine/platform';

/** How a resource is read. A sound is only named here: the sound channels fetch it when it is first played. */
export type ResourceType = 'json' | 'text' | 'image' | 'sound' | 'font';

interface ResourceEntry {
  type: ResourceType;
  url: string;
  /** Of a font. */
  family?: string;
  weight?: string;
}

/** The form of a resource configuration file: addresses are relative to the root it is added with. */
export interface ResourceConfig {
  groups: Record<string, string[]>;
  resources: Record<string, ResourceEntry>;
}

type Progress = (loaded: number, total: number) => void;

const readers: Record<ResourceType, (url: string, entry: ResourceEntry, isWanted: boolean) => Promise<unknown>> = {
  json: async (url) => JSON.parse(await platform.loadText(url)),
  text: (url) => platform.loadText(url),
  image: async (url, _, isWanted) =>
    new Texture({ source: await (isWanted ? PictureSource.load(url) : PictureSource.prepare(url)) }),
  sound: async (url) => url,
  font: (url, { family = '', weight }) => loadFont(family, url, weight),
};

/** What is installed with the game, by key: declared in configuration files or at run time, loaded alone or in groups. */
class ResourceStore {
  private entries = new Map<string, ResourceEntry>();
  private groups = new Map<string, string[]>();
  private configs: { url: string; root: string }[] = [];
  private loading = new Map<string, Promise<unknown>>();
  private loaded = new Map<string, unknown>();

  addConfig(url: string, root: string): void {
    this.configs.push({ url, root });
  }

  async loadConfigs(): Promise<void> {
    const configs = this.configs;
    this.configs = [];
    await Promise.all(
      configs.map(async ({ url, root }) => {
        const config = (await read({ type: 'json', url })) as ResourceConfig;
        for (const [key, entry] of Object.entries(config.resources)) {
          this.entries.set(key, { ...entry, url: root + entry.url });
        }
        for (const [name, keys] of Object.entries(config.groups)) this.declareGroup(name, keys);
      }),
    );
  }

  declare(key: string, type: ResourceType, url: string): void {
    this.entries.set(key, { type, url });
  }

  /** Adds the keys to the group; several configurations may fill one group. */
  declareGroup(name: string, keys: string[]): void {
    this.groups.set(name, [...new Set([...(this.groups.get(name) ?? []), ...keys])]);
  }

  /** Rejects when a text or a table is missing or damaged; a picture that can't be had is only logged. */
  async loadGroup(name: string, progress?: Progress): Promise<void> {
    const keys = this.groups.get(name) ?? [];
    let done = 0;
    progress?.(0, keys.length);
    await Promise.all(
      keys.map(async (key) => {
        await (this.entries.get(key)?.type === 'image' ? this.tryLoad(key) : this.load(key));
        progress?.(++done, keys.length);
      }),
    );
  }

  /**
   * The resource, loaded once however many ask for it. A failed load may be tried again. A picture that isn't wanted yet
   * takes no room before it shows.
   */
  load<T>(key: string, isWanted = true): Promise<T> {
    if (this.loaded.has(key)) return Promise.resolve(this.loaded.get(key) as T);
    let load = this.loading.get(key);
    if (!load) {
      load = this.fetch(key, isWanted).finally(() => this.loading.delete(key));
      this.loading.set(key, load);
    }
    return load as Promise<T>;
  }

  /** As `load`, but what can't be had is logged and gives none. */
  async tryLoad<T>(key: string, isWanted = true): Promise<T | null> {
    try {
      return await this.load<T>(key, isWanted);
    } catch (error) {
      console.warn(`[Warn]${(error as Error).message}`);
      return null;
    }
  }

  /** The loaded resource, or none. */
  get<T>(key: string): T | null {
    return (this.loaded.get(key) as T) ?? null;
  }

  has(key: string): boolean {
    return this.loaded.has(key);
  }

  /** Puts a resource that was made, not loaded, under a key. */
  put(key: string, resource: unknown): void {
    this.loaded.set(key, resource);
  }

  urlOf(key: string): string | null {
    return this.entries.get(key)?.url ?? null;
  }

  releaseGroup(name: string): void {
    for (const key of this.groups.get(name) ?? []) {
      const resource = this.loaded.get(key);
      if (resource instanceof Texture) resource.destroy(true);
      this.loaded.delete(key);
    }
  }

  private async fetch(key: string, isWanted: boolean): Promise<unknown> {
    const entry = this.entries.get(key);
    if (!entry) throw new Error(`resource ${key} is not declared`);
    const resource = await read(entry, isWanted);
    this.loaded.set(key, resource);
    return resource;
  }
}

async function read(entry: ResourceEntry, isWanted = true): Promise<unknown> {
  const { type, url } = entry;
  try {
    return await readers[type](url, entry, isWanted);
  } catch (error) {
    throw new Error(`${url} is missing or damaged: ${(error as Error).message}`);
  }
}

export const resources = new ResourceStore();
