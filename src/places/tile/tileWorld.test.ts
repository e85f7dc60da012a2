/*
 * Runs entities, components, camera, avatars and joystick together on a platform whose clock moves
 * only when a test advances it. Each test gets a new view and an empty list of entities, adds
 * entities with the components it needs, plays frames and looks at the state that results.
 * Whatever goes through add is destroyed afterwards, before the component system stops and the
 * real platform returns. Files are either put into the resource store by hand or left out on
 * purpose, to see what happens without them.
 */
import { Container, type FederatedPointerEvent, Texture, TextureSource } from 'pixi.js';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Dir } from '#consts/Dir';
import { ManualPlatform } from '#engine/ManualPlatform';
import { usePlatform } from '#engine/platform';
import { resources } from '#engine/ResourceStore';
import { stage } from '#engine/Stage';
import { ticker } from '#engine/Ticker';
import { BaseSpriteView } from '#framework/BaseSpriteView';
import { LayerManager } from '#framework/LayerManager';
import { Action } from '#places/tile/Action';
import { Background } from '#places/tile/Background';
import { ComponentSystem } from '#places/tile/ComponentSystem';
import { ComponentType } from '#places/tile/ComponentType';
import type { ComponentKind } from '#places/tile/componentClasses';
import { GameObject } from '#places/tile/GameObject';
import { GameRes } from '#places/tile/GameRes';
import { GameUtils } from '#places/tile/GameUtils';
import type { GameView } from '#places/tile/GameView';
import { Joystick } from '#places/tile/Joystick';
import type { MovieClip } from '#places/tile/MovieClip';
import { PlainController } from '#test/PlainController';
import { UIButton } from '#ui/UIButton';
import { UIComponent } from '#ui/UIComponent';
import { UINode } from '#ui/UINode';

const FRAME_MS = 1000 / 60;
/**
 * Equal to MovieClip.McFrameTime, so a single step of this length moves a clip on by one frame.
 */
const CLIP_FRAME_MS = 125;

class WorldView extends BaseSpriteView implements GameView {
  readonly blocks = Array.from({ length: 32 }, () => Array<number>(32).fill(1));
  private readonly layers = { objects: new Container(), above: new Container(), ground: new Background() };

  override getGameObjcetLayer = () => this.layers.objects;
  override getGameEffectLayer = () => this.layers.above;
  override getBackground = () => this.layers.ground;
  override getBlocksData = () => this.blocks;
}

let machine: ManualPlatform;
let restore: () => void;
let view: WorldView;
let entities: GameObject[];

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  vi.spyOn(console, 'warn').mockReturnValue();
  view = new WorldView(new PlainController(), LayerManager.UI_Main);
  entities = [];
  ticker.step();
  ComponentSystem.start();
});
afterEach(() => {
  // Some tests have already destroyed an entity of this list, so destory has to bear a second
  // call.
  for (const entity of entities) entity.destory();
  ComponentSystem.stop();
  vi.restoreAllMocks();
  restore();
});

/**
 * Time moves first and the ticker runs after it, once per frame. With 0 ms the components are
 * updated without any time passing, which shows a new action before its clip moves on.
 */
function playFrames(count: number, ms = FRAME_MS): void {
  for (let i = 0; i < count; i++) {
    machine.advance(ms);
    ticker.step();
  }
}

function add(col: number, row: number, kinds: ComponentKind[] = [], mcName = 'hero'): GameObject {
  const entity = new GameObject();
  const propertyData = { name: '', title: '', hp: 1000, attackDis: 1, attackInterval: 1000, blocks: view.blocks };
  entity.init({ id: 1, col, row, gameView: view, mcPath: 'avatar/', mcName, skillPath: 'skill/', propertyData });
  // The order counts: a head component looks for the avatar when it starts, so the avatar's kind
  // has to come first.
  for (const kind of kinds) entity.addComponent(kind);
  entities.push(entity);
  return entity;
}

/** Until what was asked for has been loaded, or given up. */
const loads = () => new Promise((done) => setTimeout(done));

test.each([
  ['moves 3 pixels a frame', 3, 5, 148, 4],
  ['enters the column before the last edge', 29, 5, 980, 30],
  ['keeps out of the last edge', 30, 5, 991, 30],
  ['keeps out of a blocked cell', 9, 7, 319, 9],
])('an entity %s', (_, col, row, x, reached) => {
  // Lies in the way of the last case only; the others walk along row 5.
  view.blocks[7][10] = 0;
  const entity = add(col, row, [ComponentType.Move]);
  entity.action = Action.Move;
  // Twelve steps of 3 pixels take the first entity from 112 to 148. From column 30 it gets from
  // 976 to 991 in five steps; the sixth would reach 994, in column 31, and is refused whole, as is
  // each later try. In the last case the step from 319 to 322 would enter column 10.
  playFrames(12);
  expect([Math.round(entity.x), entity.y, entity.col]).toEqual([x, row * 32 + 16, reached]);
});

test('fighters turn to each other and strike until one leaves', () => {
  machine.randoms = [0];
  const [attacker, target] = [add(5, 5, [ComponentType.Battle]), add(6, 6)];
  attacker.battleObj = target;
  playFrames(1);
  expect([attacker.action, attacker.dir, target.battleObj]).toEqual([Action.Attack, Dir.BottomRight, attacker]);
  // The blow lands some time after the attack begins, within these 500 ms, and takes 200 off with
  // the random number held at 0.
  playFrames(5, 100);
  expect([target.propertyData.hp, target.action]).toEqual([800, Action.Attacked]);

  attacker.action = Action.Stand;
  // Together with the 500 ms above this makes 900 since the attack began, still short of the
  // interval of 1000; the next frame of 100 ms completes it.
  playFrames(4, 100);
  expect(attacker.action).toBe(Action.Stand);
  playFrames(1, 100);
  expect(attacker.action).toBe(Action.Attack);

  // Two columns away is beyond the attack distance of 1, so the target is dropped. The second
  // attack has begun by then, and its blow must not land either.
  target.col = 7;
  attacker.action = Action.Stand;
  playFrames(1);
  expect(attacker.battleObj).toBeNull();
  playFrames(5, 100);
  expect(target.propertyData.hp).toBe(800);
});

test.each<[string, (attacker: GameObject, target: GameObject) => void]>([
  ['whose attacker has given up', (attacker) => attacker.removeComponent(ComponentType.Battle)],
  ['whose target is gone', (_, target) => target.destory()],
  ['after another target was chosen', (attacker) => (attacker.battleObj = add(5, 6))],
])('a blow %s hits nobody', (_, change) => {
  const [attacker, target] = [add(5, 5, [ComponentType.Battle]), add(6, 6)];
  // Kept before the change, so that the hit points can still be read if the target has been
  // destroyed.
  const { propertyData } = target;
  attacker.battleObj = target;
  playFrames(1);
  change(attacker, target);
  // Takes the pooled component, if there is one.
  const next = add(5, 5, [ComponentType.Battle]);
  // Four cells off, out of reach, so this fighter strikes no blow of its own. Any loss of hit
  // points could then only come from a blow left over from the component's former use.
  next.battleObj = add(9, 9);
  playFrames(6, 100);
  const others = entities.filter((entity) => entity.isInWorld).map((entity) => entity.propertyData.hp);
  expect([propertyData.hp, ...others].every((hp) => hp === 1000)).toBe(true);
});

test('a tap on the world calls the entity off its target while it is under control', () => {
  const entity = add(5, 5, [ComponentType.Control]);
  const tapWorld = () => view.emit('pointertap', { global: { x: 9, y: 9 } } as FederatedPointerEvent);
  // No frames are played and the entity has no battle component, so nothing but the tap can clear
  // the target.
  entity.battleObj = add(5, 6);
  tapWorld();
  expect(entity.battleObj).toBeNull();
  entity.removeComponent(ComponentType.Control);
  entity.battleObj = add(6, 6);
  tapWorld();
  expect(entity.battleObj).not.toBeNull();
});

test('the camera follows the entity within the map and shows the tiles round it', () => {
  // With tiles of 128 pixels this map has 8 columns and 16 rows.
  resources.put('map_1_data.json', { width: 1024, height: 2048 });
  const ground = view.getBackground();
  ground.init(1);
  const entity = add(0, 0, [ComponentType.Camera]);
  playFrames(1);
  expect([ground.x, ground.y]).toEqual([0, 0]);
  const span = () => {
    const [cols, rows] = [ground.tiles.children.map(({ x }) => x / 128), ground.tiles.children.map(({ y }) => y / 128)];
    return [Math.min(...cols), Math.max(...cols), Math.min(...rows), Math.max(...rows)];
  };
  expect(span()).toEqual([0, 6, 0, 10]);
  const first = ground.tiles.children[0];

  Object.assign(entity, { x: 1000, y: 1100, col: 31, row: 34 });
  playFrames(1);
  // Centring on x 1000 would show what lies beyond the map, so the ground stops with its right
  // edge at that of the stage. Downwards there is room, and the entity stays in the middle.
  expect([ground.x, ground.y]).toEqual([640 - 1024, stage.height / 2 - 1100]);
  expect(view.getGameObjcetLayer().position).toMatchObject({ x: ground.x, y: ground.y });
  // The columns are held back to 8 - 6 = 2. The rows start at 4, as 1100 / 128 rounds to 9 and
  // half the span is 5.
  expect(span()).toEqual([2, 8, 4, 14]);

  Object.assign(entity, { x: 16, y: 16, col: 0, row: 0 });
  playFrames(1);
  expect(ground.tiles.children).toHaveLength(7 * 11);
  // The tile at 0, 0 went out of view with the move and is put back now, not built anew.
  expect(ground.tiles.children).toContain(first);
  ground.tiles.destory();
  expect([ground.tiles.children.length, first.destroyed]).toEqual([0, true]);
});

test('what stands lower is drawn in front', async () => {
  // Added first, so it would be drawn behind the other one if nothing sorted the layer. One sort
  // component serves all bodies in it.
  const lower = add(5, 9, [ComponentType.Avatar, ComponentType.Sort]);
  const upper = add(5, 3, [ComponentType.Avatar]);
  await loads();
  // Sorting happens every 500 ms, and 31 frames last about 517.
  playFrames(31);
  const bodies = [upper, lower].map((entity) => entity.getComponent(ComponentType.Avatar)!.body);
  expect(view.getGameObjcetLayer().children).toEqual(bodies);
});

/** A sheet whose frame n begins at x = n: two of standing and two of attacking, looking down and to its right. */
function putAvatar(name: string): void {
  // As x equals the frame's number, the texture's frame.x tells which one is shown.
  const res = Object.fromEntries([1, 2, 3, 4].map((n) => [n, { x: n, y: 0, w: 1, h: 1 }]));
  const labels = [
    { name: 'stand_4', frame: 1, end: 2 },
    { name: 'stand_3', frame: 1, end: 2 },
    { name: 'attack_3', frame: 3, end: 4 },
  ];
  const frames = [1, 2, 3, 4].map((n) => ({ res: String(n) }));
  resources.put(`avatar_${name}.json`, { res, mc: { [name]: { labels, frames } } });
  resources.put(`avatar_${name}.png`, new Texture({ source: new TextureSource({ width: 8, height: 8 }) }));
}

const clipOf = (entity: GameObject) => entity.getComponent(ComponentType.Avatar)!.body.children[0] as MovieClip;

test('an avatar plays its attack once, mirrored to the left, and stands again', async () => {
  putAvatar('hero');
  const entity = add(5, 5, [ComponentType.Avatar]);
  await loads();
  const shown = () => [clipOf(entity).texture.frame.x, clipOf(entity).scale.x, entity.action];
  playFrames(1, 0);
  expect(shown()).toEqual([1, 1, Action.Stand]);
  playFrames(1, CLIP_FRAME_MS);
  expect(shown()).toEqual([2, 1, Action.Stand]);
  // A turn within the same action keeps the place in the clip: frame 2 stays, now from the label
  // of row 3 and mirrored.
  entity.dir = Dir.BottomLeft;
  playFrames(1, 0);
  expect(shown()).toEqual([2, -1, Action.Stand]);
  entity.action = Action.Attack;
  playFrames(1, 0);
  expect(shown()).toEqual([3, -1, Action.Attack]);
  playFrames(1, CLIP_FRAME_MS);
  expect(shown()).toEqual([4, -1, Action.Attack]);
  // Going past frame 4 ends the single play, and the same step already shows the first standing
  // frame.
  playFrames(1, CLIP_FRAME_MS);
  expect(shown()).toEqual([1, -1, Action.Stand]);
  GameRes.clearAvatar('hero');
});

test('an avatar without files ends its attacks all the same', async () => {
  const entity = add(5, 5, [ComponentType.Avatar, ComponentType.AvatarSkill, ComponentType.Head], 'nobody');
  await loads();
  // Without labels the clip reports the end of an attack at once, so the entity isn't stuck in it.
  entity.action = Action.Attack;
  playFrames(2);
  expect(entity.action).toBe(Action.Stand);
});

test('files that arrive after their entity has gone are not shown on the next one', async () => {
  putAvatar('former');
  // Destroyed right after it was added, before its files have been waited for.
  add(5, 5, [ComponentType.Avatar], 'former').destory();
  // The next avatar's own files never arrive, so a picture on its clip could only be the former
  // one's.
  usePlatform({ loadText: () => new Promise(() => {}) });
  const next = add(5, 5, [ComponentType.Avatar], 'slow');
  await loads();
  playFrames(2);
  expect(clipOf(next).texture).toBe(Texture.EMPTY);
});

// The cases sit on both sides of the borders: right runs from -22 up to, but not including, 22.
// Left spans the jump from 180 to -180, so it appears at both ends, and an angle beyond the range
// has no direction.
test.each([
  [-180, Dir.Left],
  [-157, Dir.Left],
  [-156, Dir.TopLeft],
  [-112, Dir.TopLeft],
  [-67, Dir.Top],
  [-66, Dir.TopRight],
  [-22.5, Dir.TopRight],
  [-22, Dir.Right],
  [21.9, Dir.Right],
  [22, Dir.BottomRight],
  [67, Dir.Bottom],
  [112, Dir.BottomLeft],
  [156.9, Dir.BottomLeft],
  [157, Dir.Left],
  [181, null],
])('an angle of %d degrees is direction %s', (angle, dir) => expect(GameUtils.getGameObjDirByAngle(angle)).toBe(dir));

test('the joystick follows one finger within its radius and returns', () => {
  const at = { x: 100, y: 900, width: 80, height: 80 };
  const thumb = { is: 'node', name: 'thumb', at };
  const makePart = (is: string) =>
    is === 'node' ? new UINode() : new UIButton().build({ ...at, kind: 'button', children: [thumb] }, makePart);
  const children = [
    { is: 'node', name: 'joyStickTouchArea', at: { x: 0, y: 600, width: 640, height: 536 } },
    { is: 'node', name: 'joystick_center', at },
    { is: 'button', name: 'btnJoyStick', at },
  ];
  const root = new UIComponent().build({ kind: 'component', width: 640, height: 1136, children }, makePart);
  const joystick = new Joystick(root);
  const knob = root.get('btnJoyStick') as UIButton;
  const touch = (x: number, y: number, pointerId = 7) => ({ pointerId, global: { x, y } }) as FederatedPointerEvent;
  const angles: number[] = [];
  const up = vi.fn();
  joystick.on('JoystickMoving', (angle) => angles.push(angle));
  joystick.on('JoystickUp', up);

  root.get('joyStickTouchArea').emit('pointerdown', touch(300, 800));
  // Another finger's move leaves no angle behind, as the list below shows.
  stage.emit('globalpointermove', touch(300, 700, 8));
  stage.emit('globalpointermove', touch(300, 820));
  expect(knob.position).toMatchObject({ x: 300, y: 820 });
  // The pull is 300 long and is cut to the radius of 150, which puts the knob at 450.
  stage.emit('globalpointermove', touch(600, 800));
  expect(knob.position).toMatchObject({ x: 450, y: 800 });
  expect(angles).toEqual([90, 0]);

  stage.emit('pointerup', touch(600, 800));
  expect(up).toHaveBeenCalledOnce();
  // These 400 ms outlast the return of 300, so the knob is back at the middle of its part, 100 +
  // 40 and 900 + 40.
  playFrames(4, 100);
  expect([knob.x, knob.y, knob.selected]).toEqual([140, 940, false]);
  stage.emit('globalpointermove', touch(0, 0));
  expect(angles).toHaveLength(2);
});
