/*
 * Serves skills, amulets and horses: listing, wearing, levelling and refining them. Amulets and
 * horses share one set of routes, generated per kind, while refining and its pending choice exist
 * for amulets alone. Handlers that change something act first and then describe the whole list, so
 * the client can replace its own. Levelling skills also promotes the STRENGTHSKILL task.
 */
import { TaskType } from '#consts/TaskType';
import { createSkill } from '#standin/server/game/fighters';
import {
  decide,
  describeGear,
  findGear,
  levelUpAllGear,
  levelUpGear,
  pendingChoice,
  refine,
  takeOff,
  wear,
  wearBest,
} from '#standin/server/game/gear';
import { partnersOf } from '#standin/server/game/partners';
import {
  equip,
  equipBest,
  findSkill,
  levelUpSkill,
  levelUpSkills,
  skillsOf,
  unequip,
} from '#standin/server/game/skills';
import { promote } from '#standin/server/game/tasks';
import type { WornKind } from '#standin/server/game/treasures';
import type { Player } from '#standin/server/Player';
import { listOf, route, text } from '#standin/server/route';
import type { Routes } from '#standin/server/routes';

/**
 * The check for routes that need nothing but an id.
 */
const one = { id: text };

/** Does something with a skill; the answer lists them all as they are then. */
const changeSkills = (act: (player: Player, id: string) => void) =>
  route(one, (player, { id }) => {
    // Whatever the action returns is dropped; the list below is read after it.
    act(player, id);
    return { skills: skillsOf(player) };
  });

/**
 * `kind` and `Kind` are the same word in two spellings, as route names need both: 'amulet' and
 * 'Amulet' give `amuletFight` and `lvUpAmulet`. The lower-case one is also the key of the piece in
 * the answers.
 */
const gearRoutes = (kind: WornKind, Kind: string): Routes => {
  // The action is evaluated before describeGear, so the description already shows the piece as
  // worn or levelled.
  const changed = (act: (player: Player, id: string) => object) =>
    route(one, (player, { id }) => ({ [kind]: act(player, id), ...describeGear(player, kind) }));
  return {
    [`char.charHandler.get${Kind}s`]: route({}, (player) => describeGear(player, kind)),
    [`char.charHandler.get${Kind}Info`]: route(one, (player, { id }) => ({ [kind]: findGear(player, kind, id) })),
    [`char.charHandler.${kind}Fight`]: changed((player, id) => wear(player, kind, id)),
    [`char.charHandler.lvUp${Kind}`]: changed((player, id) => levelUpGear(player, kind, id)),
    [`char.charHandler.${kind}AutoFight`]: route({}, (player) => ({
      hasSwitch: wearBest(player, kind) ? 1 : 0,
      ...describeGear(player, kind),
    })),
    [`char.charHandler.lvUpAll${Kind}`]: route({}, (player) => ({
      upgrade: levelUpAllGear(player, kind),
      ...describeGear(player, kind),
    })),
  };
};

/**
 * Both answers to a pending refinement differ only in this flag: true from keepAmuletUpgrade,
 * false from cancelAmuletUpgrade. The gear is described once the choice has been settled.
 */
const decided = (takesNew: boolean) =>
  route(one, (player, { id }) => {
    decide(player, id, takesNew);
    return describeGear(player, 'amulet');
  });

/**
 * The generated routes are spread into the same object, so a route written after them under the
 * same name would replace the generated one.
 */
export const routes: Routes = {
  // ---- Skills
  'char.charHandler.getAllSkill': route({}, (player) => ({ skills: skillsOf(player) })),
  'char.charHandler.getSkillDesp': route({ sid: text }, (player, { sid }) => ({
    skill: findSkill(player, sid),
    isUpgraded: 0,
    duration: 0,
  })),
  // Of anybody: whom the player doesn't know has it on the first level.
  'char.charHandler.getSkillInfo': route({ cid: text, sid: text }, (player, { cid, sid }) => {
    // Two cases end in a fresh skill on level 1: no partner has this `cid`, or the partner lacks
    // the skill. The skill is matched by `itemId`, not by its own id.
    const owner = partnersOf(player).find(({ id }) => id === cid);
    return { skill: owner?.skills?.find(({ itemId }) => itemId === sid) ?? createSkill(sid, 1) };
  }),
  'char.charHandler.useSkill': changeSkills(equip),
  'char.charHandler.unuseSkill': changeSkills(unequip),
  'char.charHandler.skillLvUp': route(one, (player, { id }, server) => {
    // The levelled skill is returned beside the full list, which is read after the change.
    const skill = levelUpSkill(player, id);
    promote(player, TaskType.STRENGTHSKILL, server);
    return { skill, skills: skillsOf(player) };
  }),
  'char.charHandler.skillAutoFight': route({}, (player) => {
    equipBest(player);
    return { skills: skillsOf(player) };
  }),
  'char.charHandler.skillAutoLvUp': route({}, (player, _, server) => {
    // The task advances by the length of the list: four entries promote it by 4.
    const upgrade = levelUpSkills(player);
    promote(player, TaskType.STRENGTHSKILL, server, upgrade.length);
    return { upgrade, skills: skillsOf(player) };
  }),

  // ---- Amulets and horses
  ...gearRoutes('amulet', 'Amulet'),
  ...gearRoutes('horse', 'Horse'),
  'char.charHandler.amuletUnFight': route({}, (player) => ({
    amulet: takeOff(player, 'amulet'),
    ...describeGear(player, 'amulet'),
  })),
  'char.charHandler.getAmuletVal': route({}, ({ spare }) => ({ val: spare.amulet.length })),
  'char.charHandler.upgradeAmulet': route({ id: text, items: listOf(text) }, (player, { id, items }) => ({
    amulet: refine(player, id, items),
  })),
  'char.charHandler.keepAmuletUpgrade': decided(true),
  'char.charHandler.cancelAmuletUpgrade': decided(false),
  'char.charHandler.chkAmuletUpgrade': route({}, pendingChoice),
};
