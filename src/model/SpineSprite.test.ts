/*
 * Drives sprites and their pooled figures through loading, playing, reclaiming and reuse on a
 * platform whose clock, files and pictures the tests control. A test writes a skeleton with
 * `install`, puts sprites on the stage with `sprite` and lets time run with `pass`. The pools are
 * shared by all sprites, so they are forgotten before each test; within a test, a reclaimed figure
 * comes back to the next sprite of its kind.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { platform, usePlatform } from '#engine/platform';
import { stage } from '#engine/Stage';
import { ticker } from '#engine/Ticker';
import { SpineObject } from '#model/SpineObject';
import { SpineSprite } from '#model/SpineSprite';
import { pictureFile } from '#test/pictureFile';

let machine: ManualPlatform;
let restore: () => void;
/**
 * Cleared before each test, so that a test can compare the whole list of warnings.
 */
const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  usePlatform({ loadImage: async () => pictureFile(8, 8) });
  SpineObject.clearCache();
  warn.mockClear();
});
afterEach(() => {
  stage.removeChildren();
  restore();
});

const files = (id: string) => `resource/assets/spine/char/${id}/${id}`;
/**
 * The single key lies at 1 s, which gives an animation built from this a length of 1000 ms.
 */
const second = { bones: { root: { rotate: [{ time: 1 }] } } };

/**
 * Fields of `skeleton` win as a whole: passing `animations` replaces all three defaults. The atlas
 * names a page without regions, so a test that shows a mesh writes its own atlas.
 */
function install(id: string, skeleton: object = {}): void {
  const animations = { Attack: second, idle: second, Dead: second };
  const json = { skeleton: { width: 200, height: 400 }, bones: [{ name: 'root' }], animations, ...skeleton };
  machine.files.set(`${files(id)}.json`, JSON.stringify(json));
  machine.files.set(`${files(id)}.atlas`, 'page.png\nsize: 8, 8');
}

const sprite = (id: string) => stage.addChild(new SpineSprite('char', id, 5, 6, -0.5, 0.5));

/**
 * The clock moves first, so that the one frame after it sees all the time that has passed.
 */
function pass(ms: number): void {
  machine.advance(ms);
  ticker.step();
}

test('an action starts as soon as the figure is there; only one that comes to its end calls back', async () => {
  install('1');
  const one = sprite('1');
  const ended: unknown[] = [];
  const owner = { end: (...args: unknown[]) => ended.push(args) };
  // No animation is called 'attack', so the sprite falls back to 'Attack'. Two rounds take 2000
  // ms: nothing has ended at 1900, all has at 2001.
  expect(await one.playAction('attack', 2, owner.end, owner, 'a', 1)).toBe(true);
  expect(one.ske?.skel).toMatchObject({ playing: 'Attack', x: 5, y: 6, label: '1' });
  pass(1900);
  expect(ended).toEqual([]);
  pass(101);
  expect(ended).toEqual([['a', 1]]);

  await one.playAction('attack', 1, owner.end, owner, 'replaced');
  // The halt drops 'replaced' before its end. As 'dance' doesn't exist, nothing plays, and the
  // callback comes from a timer of 0 ms; the result is true because there is a figure.
  expect(await one.playAction('dance', 1, owner.end, owner, 'missing')).toBe(true);
  expect(one.ske?.skel.playing).toBeNull();
  pass(5000);
  expect(ended).toEqual([['a', 1], ['missing']]);
});

test('in a fight it stands ready, and what weighs on it shows in all that it does, until it is lent again', async () => {
  // Both keys hold x at 7, so the bone's place tells whether the burden shows, whatever the
  // moment.
  const bent = { bones: { root: { translate: [{ x: 7 }, { time: 1, x: 7 }] } } };
  install('6', { animations: { Attack: second, Idle: second, Ready: second, Weary: bent } });
  const one = Object.assign(sprite('6'), { isReady: true });
  await one.playAction('idle');
  one.bear('Weary');
  const now = () => [one.ske?.skel.playing, one.ske?.skel.bonePosition('root')?.x];
  // Longer than the 250 ms in which the burden is mixed in, so x has reached its full 7.
  pass(500);
  const seen = [now()];
  await one.playActionWithNext('Attack', 'Idle', 1, 0.1, 0);
  seen.push(now());
  pass(1200);
  seen.push(now());
  // Clears the burden and stops the skeleton; the next sprite, which isn't `isReady`, gets 'Idle'
  // and an unmoved bone.
  one.reclaim();
  const other = sprite('6');
  await other.playAction('idle');
  expect([...seen, [other.ske?.skel.playing, other.ske?.skel.bonePosition('root')?.x]]).toEqual([
    ['Ready', 7],
    ['Attack', 7],
    ['Ready', 7],
    ['Idle', 0],
  ]);
});

test('a dead figure plays nothing more, until it is lent again', async () => {
  install('2');
  const one = sprite('2');
  await one.playAction('Dead', 1);
  // Long past its end 'Dead' is still the name in `playing`, and `isDead` rests on that.
  pass(3000);
  expect(await one.playAction('idle')).toBe(true);
  one.playOnce('Attack');
  expect(one.ske?.skel.playing).toBe('Dead');
  const figure = one.ske;
  one.reclaim();
  const other = sprite('2');
  await other.playAction('idle');
  expect(other.ske).toBe(figure);
  expect(other.ske?.skel.playing).toBe('idle');
});

test('an action passes over to the next one, and is not started anew while it plays', async () => {
  install('3');
  const one = sprite('3');
  await one.playActionWithNext('Attack', 'Idle', 1, 0.1, 0);
  pass(600);
  // Returns early because 'Attack' is playing, so the first round ends at 600 + 400 = 1000 ms.
  // This figure has 'idle' but no 'Idle' to pass over to, and the name stays 'Attack'.
  await one.playActionWithNext('Attack', 'Idle', 1, 0.1, 0);
  pass(400);
  expect(one.ske?.skel.playing).toBe('Attack');
  // The early return compares names exactly: 'attack' isn't 'Attack', so the action starts anew
  // and passes over to 'idle' 1000 ms later.
  await one.playActionWithNext('attack', 'idle', 1, 0.1, 0);
  pass(1000);
  expect(one.ske?.skel.playing).toBe('idle');
});

test('whoever is weary is so again after a blow has made him reel', async () => {
  install('weary', { animations: { Hit: second, idle: second, Weary: second } });
  const one = Object.assign(sprite('weary'), { rest: 'Weary' });
  // With the figure loaded, `playOnce` starts its animation before it returns, so nothing has to
  // be awaited after it.
  await one.createSpine();
  one.playOnce('Hit');
  const now = () => one.ske?.skel.playing;
  pass(500);
  const reels = now();
  pass(600);
  expect([reels, now()]).toEqual(['Hit', 'Weary']);
});

test('who is of a high quality wears more; a figure from the pool changes', async () => {
  // No skin is named after the figure '4', so the quality decides: 8 finds its skin, 2 finds none
  // and falls back to the empty default.
  const silk = { silk: { silk: { path: 'p' } } };
  install('4', { slots: [{ name: 'silk', bone: 'root', attachment: 'silk' }], skins: { default: {}, '8': silk } });
  machine.files.set(`${files('4')}.atlas`, 'page.png\nsize: 8, 8\np\nbounds: 0, 0, 8, 8');
  const wearsSilk = async (quality: number) => {
    const one = Object.assign(sprite('4'), { quality });
    await one.createSpine();
    const isWorn = one.ske!.skel.children[0].children.some((mesh) => mesh.visible);
    one.reclaim();
    return isWorn;
  };
  expect([await wearsSilk(8), await wearsSilk(2), await wearsSilk(8)]).toEqual([true, false, true]);
});

test.each([
  ['missing', () => machine.files.clear()],
  ['cut off', (id: string) => machine.files.set(`${files(id)}.json`, '{"bones": [')],
  ['without a parent', (id: string) => install(id, { bones: [{ name: 'root', parent: 'nobody' }] })],
  [
    'with a mesh on no bone',
    (id: string) => {
      // The one vertex hangs on bone 7, but the skeleton has only bone 0.
      const mesh = { type: 'mesh', path: 'p', uvs: [0, 0], vertices: [1, 7, 0, 0, 1], triangles: [0, 0, 0] };
      install(id, { slots: [{ name: 'coat', bone: 'root' }], skins: { default: { coat: { coat: mesh } } } });
      machine.files.set(`${files(id)}.atlas`, 'page.png\nsize: 8, 8\np\nbounds: 0, 0, 8, 8');
    },
  ],
  ['without a readable atlas', (id: string) => machine.files.set(`${files(id)}.atlas`, '<html>')],
  ['without a page', () => usePlatform({ loadImage: () => Promise.reject(new Error('404')) })],
])('a figure that is %s: none, no error, and the next try may succeed', async (id, damage) => {
  // One of the cases replaces `loadImage`; the working one is kept here for the second try.
  const { loadImage } = platform;
  install(id);
  damage(id);
  const one = sprite(id);
  expect(await one.createSpine()).toBeNull();
  const played = vi.fn();
  expect(await one.playAction('joy', 1, played)).toBe(false);
  // Endless play has no end to report, so only the call with one round leads to a callback, once
  // the timer has run.
  expect(await one.playAction('idle', 0, played)).toBe(false);
  pass(0);
  expect(played).toHaveBeenCalledOnce();
  await one.playActionWithNext('attack', 'idle', 1, 0.1, 0);
  const reclaimed = vi.fn();
  one.reclaim(reclaimed);
  expect(reclaimed).not.toHaveBeenCalled();

  usePlatform({ loadImage });
  install(id);
  expect(await one.createSpine()).toBe(one);
});

test('what a file uses beyond the player is skipped with one warning', async () => {
  const slots = [{ name: 'body', bone: 'root', attachment: 'body' }];
  // The hat has no region in the atlas. `ik` occurs both in the skeleton and in an animation, yet
  // is named once.
  const skins = { default: { body: { body: { type: 'path' }, hat: {} } } };
  const idle = { ...second, ik: { foot: [{ time: 2 }] } };
  install('5', { slots, skins, ik: [], animations: { idle } });
  const one = sprite('5');
  await one.playAction('idle');
  expect(warn.mock.calls).toEqual([['[Warn]resource/assets/spine/char/5/5.json: not shown are ik, path, picture hat']]);
});

test('a sprite that is reclaimed while it loads gets its figure all the same, and only one', async () => {
  install('6');
  const one = sprite('6');
  const first = one.createSpine();
  expect(one.createSpine()).toBe(first);
  // Forgets the running load without stopping it, so the next call starts a second one. Whichever
  // figure arrives first stays; the other goes back to the pool.
  one.reclaim();
  const again = one.createSpine();
  expect(again).not.toBe(first);
  await Promise.all([first, again]);
  expect(one.parent).toBeNull();
  expect(one.children).toEqual([one.ske?.skel]);

  const thrownAway = sprite('6');
  const late = thrownAway.createSpine();
  // Destroying reclaims as well, so the figure that arrives later is given back and the load
  // yields null.
  thrownAway.destroy();
  expect(await late).toBeNull();
});

test('a pool keeps ten figures, each once', async () => {
  install('7');
  const sprites = Array.from({ length: 11 }, () => sprite('7'));
  await Promise.all(sprites.map((one) => one.createSpine()));
  const lent = new Set(sprites.map((one) => one.ske));
  // Destroying gives the figure back before the sprite goes, so eleven return in all. Ten fit into
  // the pool; the later eleven take those and one new figure.
  sprites[0].destroy();
  for (const one of sprites.slice(1)) one.reclaim();
  const later = Array.from({ length: 11 }, () => sprite('7'));
  await Promise.all(later.map((one) => one.createSpine()));
  expect(new Set(later.map((one) => one.ske)).size).toBe(11);
  expect(later.filter((one) => lent.has(one.ske))).toHaveLength(10);
});

test('figures that nobody has shown for long are loaded anew, those in use stay', async () => {
  let loads: string[] = [];
  usePlatform({
    loadImage: async (url) => {
      loads.push(url);
      return pictureFile(8, 8);
    },
  });
  install('kept');
  const kept = sprite('kept');
  await kept.createSpine();
  const { ske } = kept;
  const show = async (id: string) => {
    install(id);
    const one = sprite(id);
    await one.createSpine();
    one.reclaim();
  };
  // Thirty kinds fall idle one after another and 24 may stay, so 100 to 105 are unloaded and 106
  // to 129 remain. 'kept' is the oldest, but its figure is lent, which protects it.
  for (let i = 100; i < 130; i++) await show(String(i));
  expect(ske?.skel.destroyed).toBe(false);

  loads = [];
  await show('129');
  // The first figure is still lent, so this builds a second one, from the page already in memory.
  await sprite('kept').createSpine();
  expect(loads).toEqual([]);
  await show('100');
  expect(loads).toEqual([`${files('100')}.webp`]);
});

test('what is asked of a sprite that was given back comes too late', async () => {
  install('late');
  const one = sprite('late');
  const loading = one.createSpine();
  one.reclaim();
  await loading;
  // A reclaimed sprite doesn't load by itself; only an explicit `createSpine` lifts the mark.
  await one.playAction('idle');
  expect(one.ske).toBeNull();
  expect(await one.createSpine()).toBe(one);
});

test('a blow falls when it is due, however long the figure was drawn to take', async () => {
  const events = [{ time: 0.5, name: 'OnAttack' }];
  install('striker', { events: { OnAttack: {} }, animations: { Attack: { ...second, events }, idle: second } });
  const one = sprite('striker');
  await one.createSpine();
  // Without a 'Skill1' the swing is 'Attack', whose blow lies at 500 ms. To fall after 250 it
  // plays at speed 500 / 250 = 2, so the whole second is over after 500 ms.
  one.strike('Skill1', 250);
  pass(499);
  expect(one.ske?.skel.playing).toBe('Attack');
  pass(2);
  expect(one.ske?.skel.playing).toBe('idle');
});
