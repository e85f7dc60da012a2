import type { ChallengeType } from '#consts/ChallengeType';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';
import type { OfflineBonus } from '#model/OfflineBonus';
import type { Id } from '#model/readRecord';
import type { Answer } from '#net/Answer';
import type { SceneName } from '#session/features';

export type ServerRequest = [route: string, body?: object];

/** A scene change, as a message asks for it. */
export interface Visit {
  scene: SceneName;
  /** Fetches what the scene starts with. */
  request?: ServerRequest;
  /** What the scene gets after the profile. */
  args?: (answer: Answer) => unknown[];
  /** Without it the music that plays goes on. */
  music?: string;
  /** Doesn't enter the scene anew while it runs. */
  stays?: boolean;
  /** Offline rewards, shown on arrival. */
  bonus?: OfflineBonus;
  /** The scene shows the rewards itself when it is entered. */
  showsBonus?: boolean;
  /** Code of the message that says why the player can't go there. */
  refusal?: number | false;
  /** A list of the answer that mustn't be empty, and the code of the message when it is. */
  needs?: [list: string, otherwise: number];
}

const { DIAMOND, UNSEAL } = EntityType;

/** The way to each scene by message, whose arguments the row takes. */
export const sceneRoutes = {
  [GameConst.DISPATCH_TO_HOME]: (bonus?: OfflineBonus, force = false): Visit => ({
    scene: 'Home',
    request: ['city.cityHandler.getInfo'],
    args: ({ cities, pos, charUpdate, skillUpdate, amuletUpdate }) => [
      cities,
      pos,
      charUpdate,
      skillUpdate,
      amuletUpdate,
      bonus,
    ],
    music: 'home',
    stays: !force,
    bonus,
    showsBonus: true,
  }),
  [GameConst.DISPATCH_TO_PARTNER]: (force = false, bonus?: OfflineBonus): Visit => ({
    scene: 'Partner',
    request: ['char.charHandler.getNotLeaderByPage', { page: 0, pageSize: 20, sortBy: 'total', order: 'DESC' }],
    needs: ['chars', 29003],
    args: ({ chars, fighters, hasFight, hasLvUp }) => [chars, listOf(fighters), hasFight, hasLvUp],
    music: 'partner',
    stays: !force,
    bonus,
  }),
  [GameConst.DISPATCH_TO_HOMELAND]: (force = false, bonus?: OfflineBonus): Visit => ({
    scene: 'Homeland',
    request: ['city.cityHandler.getBuilding'],
    args: ({ building, jobless, people }) => [listOf(building), jobless, people],
    music: 'homeland',
    stays: !force,
    bonus,
  }),
  [GameConst.DISPATCH_TO_SHOP]: (tab: string = UNSEAL, bonus?: OfflineBonus, itemId?: string): Visit => ({
    scene: 'Shop',
    refusal: tab === DIAMOND && App.GlobalData.pay === 'TapTap' && 8017,
    args: () => [tab, itemId],
    music: 'shop',
    bonus,
  }),
  [GameConst.DISPATCH_TO_BUY_ITEM]: (type: string): Visit => ({
    scene: 'Shop',
    request: ['shop.shopHandler.getShopItems', { type }],
    args: () => [type],
  }),
  [GameConst.DISPATCH_TO_CITY]: (city: string): Visit => ({
    scene: 'City',
    request: ['city.cityHandler.getDetail', { city }],
    args: (answer) => [city, answer.city, listOf(answer.cities)],
    music: 'home',
  }),
  [GameConst.DISPATCH_TO_ASSAULT]: (city: string, enemies: object[], battleId = ''): Visit => ({
    scene: 'Assault',
    args: () => [city, enemies, battleId],
  }),
  [GameConst.DISPATCH_TO_CRUSADE]: (bosses: object[]): Visit => ({ scene: 'Crusade', args: () => [bosses] }),
  [GameConst.DISPATCH_TO_STEAL]: (id: string, _cities?: unknown): Visit => ({
    scene: 'Steal',
    request: ['city.cityHandler.stealInfo', { id }],
    args: ({ target, cities, map }) => [target, listOf(cities), listOf(map)],
    music: 'home',
  }),
  [GameConst.DISPATCH_TO_ROB]: (id: string, city: string): Visit => ({
    scene: 'Rob',
    request: ['city.cityHandler.robInfo', { id }],
    args: ({ target, map }) => [target, city, listOf(map)],
    music: 'home',
  }),
  [GameConst.DISPATCH_TO_REALM]: (): Visit => ({ scene: 'Realm' }),
  [GameConst.DISPATCH_TO_AREAN]: (id: Id | undefined, opponents: object[], name: string): Visit => ({
    scene: 'Arean',
    args: () => [opponents, id, name],
    music: 'arena',
    stays: true,
  }),
  [GameConst.DISPATCH_TO_CHALLENGE]: (
    id: Id | undefined,
    opponents: object[],
    name: string,
    type?: ChallengeType,
  ): Visit => ({
    scene: 'Challenge',
    args: () => [opponents, id, name, type],
    music: 'arena',
    stays: true,
  }),
  [GameConst.DISPATCH_TO_UPDATE]: (): Visit => ({ scene: 'Update' }),
  [GameConst.DISPATCH_TO_SCENE]: (
    scene: SceneName,
    args: unknown[] = [],
    music?: string,
    request?: ServerRequest,
  ): Visit => ({
    scene,
    request,
    args: () => args,
    music,
  }),
};

/** The list that an answer should hold; an empty one when it doesn't. */
export function listOf<T = unknown>(value: unknown): T[] {
  return Array.isArray(value) ? value : [];
}
