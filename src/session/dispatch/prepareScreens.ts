import { EntityType } from '#consts/EntityType';
import { SpineType } from '#consts/SpineType';
import { ViewConst } from '#consts/ViewConst';
import { heroFigureOf } from '#display/hero';
import { chores } from '#engine/chores';
import { resources } from '#engine/ResourceStore';
import { App } from '#framework/App';
import { SpineObject } from '#model/SpineObject';
import type { UserInfo } from '#model/UserInfo';
import { bringUp, isCurrent } from '#session/features';
import { loadPicture, preparePictures } from '#ui/pictures';

/** One picture of each sheet from which the screens behind the menu, the map and its windows are put together. */
const PARTS = [
  ...['iconSortDefault', 'partnerCard101', 'btnpartner1', 'skillLv1', 'skillHalo', 'cityIcon000'],
  ...['valley1', 'valley2', 'valley3', 'valley4', 'townhall'],
  ...[
    'shopEave',
    'shopFloor',
    'clan_bg',
    'clanHall',
    'sheetTop',
    'versusEdge',
    'versusTeal',
    'versusClash',
    'resultGround',
  ],
];

/** To ask for one takes a while, too. */
const PICTURES_A_FRAME = 3;

const { Partner, Leader, CommonSkills, CommonAmulets } = ViewConst;

let isPrepared = false;

/** Nobody should wait for what players look at most: it is made on the first quiet screen, with its pictures. */
export function prepareScreens({ team, gender }: UserInfo): void {
  if (isPrepared || !team.length || !isCurrent('Home', 'Explore')) return;
  isPrepared = true;
  bringUp('Partner');
  bringUp('Leader');
  const names = resources.get<Record<string, object>>('gameObj') ?? {};
  const { PARTNER, SKILL, AMULET, HERB, PILL } = EntityType;
  const kinds = [PARTNER, SKILL, AMULET, HERB, PILL];
  const [partners, skills, ...things] = kinds.map((kind) => Object.keys(names[kind] ?? {}));
  // Those of a kind share a sheet.
  const samples = things.map(([first]) => first);
  App.ViewManager.prepare(Partner, Leader, CommonSkills, CommonAmulets);
  const pictures = [...PARTS, ...partners, ...skills, `skillSign${skills[0]}`, ...samples];
  while (pictures.length) {
    const some = pictures.splice(0, PICTURES_A_FRAME);
    void chores.add(() => preparePictures(() => some.map(loadPicture)));
  }
  void SpineObject.prepare(SpineType.CHAR, heroFigureOf(gender));
}
