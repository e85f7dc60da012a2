import type { Container, RenderGroup, Sprite } from 'pixi.js';
import { isShown } from '#engine/isShown';
import { isWithin } from '#engine/isWithin';
import type { PictureSource } from '#engine/PictureSource';
import { PART } from '#engine/pictureUpload';
import { platform } from '#engine/platform';
import { BUSY_MS, SpareTime } from '#engine/SpareTime';

/** So much of the graphics chip's memory the pictures take, unless what shows needs more. */
const ROOM = 124 * 2 ** 20;
/** And so much for a while, if some of them are still to show. */
const MORE_ROOM = 144 * 2 ** 20;
const BYTES_A_PIXEL = 4;
/** A small picture takes as much time as one of so many bytes. */
const LEAST = PART / 8;
const MOST_PARTS = 4;
/** What was drawn so long before the last frame is out of use. */
const UNUSED_MS = 1000;
/** What hasn't shown yet may stay so much longer than what has. */
const UNSEEN_MS = 20_000;
/** So long the last frame stays on the screen for what opens, and at other times for pictures that have to come back. */
const OPENING_MS = 3000;
const PATIENCE_MS = 300;

/** Brings the next part of a picture to the graphics chip; true when that was the last one. */
type Upload = (picture: PictureSource) => boolean;

const spare = new SpareTime();
let isDrawing = false;
let upload: Upload;
/** The picture of which the chip has only a part. */
let partial: PictureSource | null = null;
const waiting: { picture: PictureSource; onTaken: () => void; isUrgent: boolean }[] = [];
const pictures = new Set<PictureSource>();
/** Whether there may be more pictures than room. */
let isCrowded = false;
/** Since when pictures that are about to show have been on their way. */
let awaitedSince: number | null = null;
/** What is still being loaded, what will show it, and since when a screen that opens has waited for it. */
const arrivals = new Map<Promise<unknown>, { object: Container; missedSince?: number }>();
/** Until then the last frame may stay for it. */
let openingEnd = 0;
/** What has opened since the last frame: for each the controls that stay what they are. */
let news: Container[][] = [];
/** How many pictures the chip doesn't have. */
let asleep = 0;
/** What begins with the next frame that the player sees. */
const unseen: (() => void)[] = [];

/** Brings pictures to the graphics chip, and takes those from it that nothing shows when there are too many. */
export const pictureMemory = {
  /**
   * The chip takes a picture when it first draws it; a part a frame, out of sight, keeps no screen waiting. Ends when the
   * chip has the picture, or at once where nothing is drawn.
   */
  add(picture: PictureSource): Promise<void> {
    return new Promise((onTaken) => {
      // Somebody waits for a figure, and for what opens; what is under way is finished first.
      const isUrgent = picture.isPage || platform.now() < openingEnd;
      const place = isUrgent ? waiting.findIndex((one, i) => i > 0 && !one.isUrgent) : -1;
      waiting.splice(place < 0 ? waiting.length : place, 0, { picture, onTaken, isUrgent });
      if (!isDrawing) onTaken();
    });
  },

  /** Goes on with the next pictures, if there are any. Whoever draws calls this at the end of each frame. */
  take(by: Upload, now: number, frameMs = BUSY_MS): void {
    isDrawing = true;
    upload = by;
    const frames = spare.framesUntil(now);
    // Where frames are slow, each brings more.
    const due = PART * Math.min(MOST_PARTS, frames);
    const start = platform.now();
    const isQuiet = () => platform.now() - start + frameMs < BUSY_MS;
    const most = waiting.length && spare.isLeft(frameMs, frames) ? PART * MOST_PARTS : 0;
    for (let taken = 0; waiting.length && taken < most && (taken < due || isQuiet()); ) {
      const [{ picture, onTaken }] = waiting;
      if (!picture.destroyed && picture.resource) {
        // What a frame has drawn meanwhile is there already, and takes no time.
        const isShown = picture !== partial && picture.isOnChip;
        if (!isShown) taken += Math.min(PART, Math.max(LEAST, sizeOf(picture)));
        partial = upload(picture) ? null : picture;
        if (partial) continue;
        picture.letGo(isShown);
        pictures.add(picture);
        isCrowded = true;
      }
      partial = null;
      waiting.shift();
      onTaken();
    }
    if (isCrowded) freeUnused();
  },

  /** Nothing is drawn for a while: nobody waits. */
  rest(): void {
    isDrawing = false;
    spare.rest();
    for (const { onTaken } of waiting) onTaken();
    beginSeen();
  },

  /** Calls as soon as the player sees what shows now, or at once where nothing is drawn. */
  whenSeen(run: () => void): void {
    if (isDrawing) unseen.push(run);
    else run();
  },

  /** Something opens, and shows whole if its pictures come in time. Meanwhile the player can go on with what is steady. */
  open(patienceMs = OPENING_MS, steady: Container[] = []): void {
    openingEnd = Math.max(openingEnd, platform.now() + patienceMs);
    news.push(steady);
    // A tap has ended the former wait, not this one.
    if (awaitedSince === Number.NEGATIVE_INFINITY) awaitedSince = null;
  },

  /** Gives what arrives. What opens waits for it if the object is in sight. */
  async expect<Result>(object: Container, arrival: Promise<Result>): Promise<Result> {
    arrivals.set(arrival, { object });
    try {
      return await arrival;
    } finally {
      arrivals.delete(arrival);
    }
  },

  /** Whether the last frame should stay on the screen for a moment, since a picture is missing that is about to show. */
  isIncomplete(stage: Container, now: number): boolean {
    const { renderGroup } = stage;
    const looksAtAll = hasLost() || awaitedSince !== null || !renderGroup;
    const isComingBack = looksAtAll ? wakeBelow(stage) : wakeNews(renderGroup);
    if (isComingBack || (now < openingEnd && isLoading(stage, now))) awaitedSince ??= now;
    else awaitedSince = null;
    const isHeld = awaitedSince !== null && now - awaitedSince < (now < openingEnd ? OPENING_MS : PATIENCE_MS);
    if (!isHeld) {
      news = [];
      beginSeen();
    }
    return isHeld;
  },

  /**
   * The player taps: the screen waits no longer. Gives what tells whether he can have meant an object: nothing of what has
   * opened behind the last frame.
   */
  hurry(stage: Container, now: number): (target: Container | null) => boolean {
    if (this.isIncomplete(stage, now)) awaitedSince = Number.NEGATIVE_INFINITY;
    beginSeen();
    openingEnd = 0;
    const unseen = news;
    news = [];
    return (target) => unseen.every((steady) => steady.some((one) => isWithin(target, one)));
  },
};

function beginSeen(): void {
  for (const run of unseen.splice(0)) run();
}

/** What has been too late for one screen keeps no other waiting. */
function isLoading(stage: Container, now: number): boolean {
  for (const arrival of arrivals.values()) {
    if (!isInSight(arrival.object, stage)) continue;
    arrival.missedSince ??= now;
    if (now - arrival.missedSince < OPENING_MS) return true;
  }
  return false;
}

/** Whoever waits beside the screen to come in isn't missed yet. */
function isInSight(object: Container, stage: Container): boolean {
  for (let one: Container | null = object; one?.visible; one = one.parent) {
    if (one === stage) return object.getGlobalPosition().x < stage.width;
  }
  return false;
}

function freeUnused(): void {
  const onChip: PictureSource[] = [];
  let size = 0;
  let lastFrame = 0;
  for (const picture of pictures) {
    if (picture.destroyed) pictures.delete(picture);
    else if (picture.isOnChip) {
      onChip.push(picture);
      size += sizeOf(picture);
      lastFrame = Math.max(lastFrame, picture._gcLastUsed);
    }
  }
  isCrowded = size > ROOM;
  if (!isCrowded) return;
  onChip.sort((one, other) => turnOf(one) - turnOf(other));
  for (const picture of onChip) {
    if (size <= ROOM) return;
    // What was shown just now may leave a little later.
    const isExpected = turnOf(picture) > lastFrame && size <= MORE_ROOM;
    if (isExpected || lastFrame - picture._gcLastUsed < UNUSED_MS) continue;
    size -= sizeOf(picture);
    picture.unload();
  }
}

const turnOf = ({ _gcLastUsed, isUnseen }: PictureSource): number => _gcLastUsed + (isUnseen ? UNSEEN_MS : 0);

const sizeOf = ({ pixelWidth, pixelHeight }: PictureSource): number => pixelWidth * pixelHeight * BYTES_A_PIXEL;

/** Whether the chip has lost pictures since the last frame, which may show. */
function hasLost(): boolean {
  const former = asleep;
  asleep = 0;
  for (const picture of pictures) if (picture.isAsleep) asleep++;
  return asleep > former;
}

/** Whether anything that shows there has a picture that sleeps. All of them wake up. */
function wakeBelow(object: Container): boolean {
  if (!object.visible) return false;
  let isWaiting = wake(object);
  for (const child of object.children) if (wakeBelow(child)) isWaiting = true;
  return isWaiting;
}

/** The same, but only for what has changed since the last frame. */
function wakeNews({
  root,
  structureDidChange,
  childrenRenderablesToUpdate,
  renderGroupChildren,
}: RenderGroup): boolean {
  if (structureDidChange) return wakeBelow(root);
  let isWaiting = false;
  const { list, index } = childrenRenderablesToUpdate;
  for (let i = 0; i < index; i++) if (isShown(list[i]) && wake(list[i])) isWaiting = true;
  for (const group of renderGroupChildren) if (isShown(group.root) && wakeNews(group)) isWaiting = true;
  return isWaiting;
}

/** Whether the object's picture sleeps. */
function wake(object: Container): boolean {
  const source = (object as Sprite).texture?.source as PictureSource | undefined;
  if (source && source === partial) while (!upload(source));
  if (source?.isAsleep !== true) return false;
  source.wake();
  return true;
}
