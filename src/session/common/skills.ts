/*
 * Shows the leader's skills and those of others, and carries out what the player does with his
 * own: use, take off, raise one or all, and follow an upgrade that runs on the server. Requests
 * that alter skills go through change, which reads the whole list again after silence. Their
 * answers meet in take, which drops outdated ones, writes the profile and then refreshes the
 * scene, the profile window and the list. The card of a single skill is found by windowOf when an
 * answer is handled, since it may have closed or changed by then.
 */
import type { LevelUp } from '#common/AccessoryUpgradedWin';
import { EntityStatus } from '#consts/EntityStatus';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import type { Change, Showing } from '#framework/Questions';
import { sendApplyFunc } from '#framework/sceneRouter';
import type { SkillUpgradeWin } from '#growth/skill/SkillUpgradeWin';
import type { SkillWin } from '#growth/skill/SkillWin';
import { type Id, readList, readText } from '#model/readRecord';
import type { SkillInfo } from '#model/SkillInfo';
import type { Answer } from '#net/Answer';
import { Freshness } from '#net/Freshness';
import { grow } from '#rules/grow';
import { noteLeader } from '#rules/leaderNews';
import { toNumber } from '#rules/toNumber';
import { isUsed, readSkills } from '#rules/treasures';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import type { CommonController } from '#session/common/CommonController';
import { fusionWin } from '#session/common/fusion';
import { profileWin, refreshLeaderTip } from '#session/common/profile';
import { loadPicture } from '#ui/pictures';

// The leader's skills, and those of others to look at.

const NO_FREE_SLOT = 9013;
const { CommonSkills, CommonSkillUpgrade, commonSkillUpgrading, commonSkillInfo, commonSkillDesp } = ViewConst;

/** What the server has told of the skills. */
const told = new Freshness();

const listWin = () => App.ViewManager.getShown<SkillWin>(CommonSkills);

/** The window of the skill, if it is that one which it shows. */
function windowOf(id: string): SkillUpgradeWin | undefined {
  // A skill can show in the plain card or in the one for a running upgrade. Both are asked, the
  // plain one first, and a card that shows another skill doesn't count.
  const windows = [CommonSkillUpgrade, commonSkillUpgrading].map((key) =>
    App.ViewManager.getShown<SkillUpgradeWin>(key),
  );
  return windows.find((window) => window?.shows(id)) ?? undefined;
}

// ---- To look at

export function showSkills(session: CommonController): void {
  const { userInfo } = session;
  const isWanted = App.ViewManager.want(CommonSkills);
  // Read while the server thinks. All skills of a kind share a sheet.
  for (const { itemId } of userInfo.leader?.skills ?? []) {
    void loadPicture(readText(itemId));
    void loadPicture(`skillSign${itemId}`);
  }
  const show = ({ skills }: Answer) => {
    // If the player has turned elsewhere, the list stays shut, and the menu is told to set its
    // bottom entry, as after a refusal.
    if (isWanted()) App.ViewManager.openWin(CommonSkills, userInfo, readSkills(userInfo.leader, skills));
    else sendApplyFunc(GameConst.COMMON_SET_BOTTOM_ENTRY);
  };
  session.ask('char.charHandler.getAllSkill', {}, { show, refuse: (answer) => refuseList(session, answer) });
}

/** The menu has marked the button of the list that doesn't open. */
export function refuseList({ view }: CommonController, { code }: Answer): void {
  view.showTipByCode(code);
  sendApplyFunc(GameConst.COMMON_SET_BOTTOM_ENTRY);
}

export function showSkillUpgrade(session: CommonController, { id }: SkillInfo): void {
  const { userInfo } = session;
  const isWanted = App.ViewManager.want(CommonSkillUpgrade);
  const show = ({ skill, isUpgraded, duration }: Answer) => {
    if (!skill || !isWanted()) return;
    // The status chooses the window. One that isn't COMPOSITING opens the plain card; COMPOSITING
    // with isUpgraded 0 and duration 3 opens the countdown with 3. COMPOSITING with isUpgraded 1
    // opens neither.
    if (toNumber(skill.status) !== EntityStatus.COMPOSITING) {
      App.ViewManager.openWin(CommonSkillUpgrade, userInfo, skill, EntityType.SKILL);
    } else if (!toNumber(isUpgraded)) {
      App.ViewManager.openWin(commonSkillUpgrading, userInfo, skill, EntityType.SKILL, toNumber(duration));
    }
  };
  session.ask('char.charHandler.getSkillDesp', { sid: id }, { show });
}

export function skillInfo(session: CommonController, id: Id | undefined): void {
  const isWanted = App.ViewManager.want(commonSkillInfo);
  const show = ({ skill }: Answer) => {
    if (skill && isWanted()) App.ViewManager.openWin(commonSkillInfo, session.userInfo, skill);
  };
  session.ask('char.charHandler.getSkillDesp', { sid: id }, { show });
}

export function skillDesp(session: CommonController, owner: string, kind: Id | undefined, attack: number): void {
  const isWanted = App.ViewManager.want(commonSkillDesp);
  const show = ({ skill }: Answer) => {
    if (skill && isWanted()) showClientSkillDesp(session, skill, attack);
  };
  session.ask('char.charHandler.getSkillInfo', { cid: owner, sid: kind }, { show });
}

/**
 * Opens the description from a skill at hand, without a request. skillDesp ends here too, once the
 * server has sent the skill.
 */
export function showClientSkillDesp({ userInfo }: CommonController, skill: SkillInfo, attack: number): void {
  App.ViewManager.openWin(commonSkillDesp, userInfo, skill, attack);
}

/** An open list tells again what the leader has. */
export function reloadSkills(session: CommonController): void {
  // With the list closed nothing is asked.
  if (listWin()) loadSkills(session);
}

function loadSkills(session: CommonController): void {
  const book = (answer: Answer) => {
    take(session, answer);
    // Cards are refreshed apart from the list: a skill whose card is open gets its new data, and
    // for the others windowOf gives undefined.
    for (const skill of readList<SkillInfo>(answer.skills)) windowOf(readText(skill.id))?.info(skill);
  };
  // The empty reload leaves a failed reading at that. This request is itself what change falls
  // back on, so it has no further fallback.
  grow(session, 'char.charHandler.getAllSkill', {}, { book, reload: () => {}, anew: true });
}

/** Asks for a change. After silence it may have been done: the player sees how things stand. */
function change(session: CommonController, route: string, body: object, reply: Showing & Pick<Change, 'book'>): void {
  // Standing after the spread, this recover wins over one that reply might bring.
  grow(session, route, body, { ...reply, recover: () => loadSkills(session) });
}

// ---- To use and to raise

/** Brings the skills of an answer into the profile, and all that shows them up to date. */
function take({ userInfo }: CommonController, answer: Answer, isListed = true): void {
  // An answer without a list of skills changes nothing and returns before told is asked. One with
  // a list must also be newer than what was taken before, or a late answer would put a skill back
  // that has since been taken off.
  if (!Array.isArray(answer.skills) || !told.takes(EntityType.SKILL, answer)) return;
  noteLeader(answer);
  const skills = readSkills(userInfo.leader, answer.skills);
  // The profile is written before the message and the windows below, because setInfo is handed
  // this same userInfo.
  UserinfoUtils.refreshSkill(userInfo, skills);
  sendApplyFunc(GameConst.COMMON_REFRESH_SKILL);
  profileWin()?.setInfo(userInfo);
  if (isListed) listWin()?.refreshList(skills);
}

export function skillLvUp(session: CommonController, id: string): void {
  const book = (answer: Answer) => {
    // The list waits for the end of an upgrade that runs.
    take(session, answer, !App.ViewManager.isShow(commonSkillUpgrading));
    refreshLeaderTip(session);
  };
  // The new data go in before the effect plays. An answer without a skill still plays it, on the
  // card as it stands.
  const show = ({ skill }: Answer) => {
    if (skill) windowOf(id)?.info(skill);
    windowOf(id)?.playLvUpEffe();
  };
  // At the end of the request the card is told once more, without new data.
  const end = () => windowOf(id)?.info();
  change(session, 'char.charHandler.skillLvUp', { id }, { book, show, end });
}

export function skillUse(session: CommonController, id: string): void {
  const { userInfo, view } = session;
  const book = (answer: Answer) => {
    take(session, answer);
    refreshLeaderTip(session);
  };
  const refuse = ({ code }: Answer) => {
    // The code alone doesn't bring the hint to take a skill off: the leader must have all his
    // skills as well. In other cases the tip that belongs to the code shows.
    const isFull = userInfo.leader && UserinfoUtils.hasAllSkills(userInfo.leader.skills);
    if (code === NO_FREE_SLOT && isFull) view.showTip('请先卸下一个技能');
    else view.showTipByCode(code);
  };
  change(session, 'char.charHandler.useSkill', { id }, { book, refuse });
}

export function skillUnuse(session: CommonController, id: string): void {
  // Unlike skillUse, this doesn't ask the server for the badges: taking a skill off settles the
  // answer, so flag and badge are set at once.
  const book = (answer: Answer) => {
    take(session, answer);
    // A free slot is something to do.
    session.userInfo.skillUpdate = 1;
    sendApplyFunc(GameConst.COMMON_REFRESH_AVATAR_TIP, true);
  };
  change(session, 'char.charHandler.unuseSkill', { id }, { book });
}

/** Whether an upgrade on the server is over; its window gives way to that of the new skill. */
export function skillUpgradeRst(session: CommonController, id: string): void {
  const { userInfo } = session;
  // Both signs must agree: isUpgraded 1 while the status is still COMPOSITING isn't over yet, and
  // neither is another status with isUpgraded 0.
  const isOver = ({ skill, isUpgraded }: Answer) =>
    toNumber(isUpgraded) === 1 && toNumber(skill?.status) !== EntityStatus.COMPOSITING;
  // book and show are handed over separately, so each tests isOver for itself; an upgrade still
  // running changes neither profile nor windows.
  const book = (answer: Answer) => {
    if (isOver(answer)) take(session, answer);
  };
  const show = (answer: Answer) => {
    if (!isOver(answer)) return;
    // The fusion window's countdown is set to 0 even if the upgrade's own window is closed. Only
    // an open upgrade window gives way to the plain card; otherwise nothing new pops up.
    fusionWin(EntityType.SKILL)?.refreshDuration(0);
    if (!App.ViewManager.isShow(commonSkillUpgrading)) return;
    App.ViewManager.close(commonSkillUpgrading);
    App.ViewManager.openWin(CommonSkillUpgrade, userInfo, answer.skill, EntityType.SKILL);
  };
  grow(session, 'char.charHandler.getSkillDesp', { sid: id }, { book, show, anew: false });
}

export function skillAutoFight(session: CommonController): void {
  const { userInfo, view } = session;
  // The ids are copied before the request, because book replaces the leader's skills. Reading them
  // afterwards would make a newly used skill look like an old one.
  const former = userInfo.leader?.skills.map(({ id }) => id) ?? [];
  const book = (answer: Answer) => {
    take(session, answer);
    refreshLeaderTip(session);
  };
  const show = ({ skills }: Answer) => {
    // With former holding skill-1 and skill-2, an answer in which skill-1, skill-2 and skill-3 are
    // used has skill-3 as new, so no tip shows. If only the first two are used, the player hears
    // that there was nothing to put in.
    const isNew = readList<SkillInfo>(skills).some((skill) => isUsed(skill) && !former.includes(skill.id));
    if (!isNew) view.showTip('没有可以装备的技能');
  };
  change(session, 'char.charHandler.skillAutoFight', {}, { book, show, end: wakeList });
}

export function skillAutoLvUp(session: CommonController): void {
  const book = (answer: Answer) => {
    take(session, answer);
    refreshLeaderTip(session);
  };
  change(session, 'char.charHandler.skillAutoLvUp', {}, { book, show: showLevelUps, end: wakeList });
}

/**
 * Wakes the list's buttons when a change for all skills ends, also after silence; a closed list
 * needs nothing.
 */
const wakeList = () => listWin()?.wakeButtons();

export function showLevelUps({ upgrade }: Answer): void {
  // An upgrade that holds no entries opens no window.
  const levelUps = readList<LevelUp>(upgrade);
  if (levelUps.length) App.ViewManager.openWin(ViewConst.CommonAccessoryUpgraded, levelUps);
}
