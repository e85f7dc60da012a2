import { Rectangle, Texture } from 'pixi.js';
import { resources } from '#engine/ResourceStore';

/** The first and the last frame of a stretch of a clip; the clip's first frame is 1. */
interface Label {
  frame: number;
  end: number;
}

export interface McData {
  frames: Texture[];
  labels: Map<string, Label>;
}

/** The parts of a clip sheet's file that count here. */
interface SheetJson {
  res: Record<string, { x: number; y: number; w: number; h: number }>;
  mc: Record<string, { labels: (Label & { name: string })[]; frames: { res: string; duration?: number }[] }>;
}

/** The animation of a loaded avatar; one without frames when its files can't be used. */
export function readMcData(name: string): McData {
  const json = resources.get<SheetJson>(`avatar_${name}.json`);
  const sheet = resources.get<Texture>(`avatar_${name}.png`);
  const clip = json?.mc[name];
  if (!clip || !sheet) return { frames: [], labels: new Map() };
  const cut = (res: string) => {
    const { x, y, w, h } = json.res[res];
    return new Texture({ source: sheet.source, frame: new Rectangle(x, y, w, h) });
  };
  return {
    frames: clip.frames.flatMap(({ res, duration = 1 }) => Array<Texture>(duration).fill(cut(res))),
    labels: new Map(clip.labels.map((label) => [label.name, label])),
  };
}
