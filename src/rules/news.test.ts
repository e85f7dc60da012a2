/*
 * Checks that answers which arrive out of turn don't undo newer news of the leader and the team.
 * Each answer is marked with its turn first, and then handed over in another order than it was
 * asked for.
 */
import { expect, test } from 'vitest';
import { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { markTurn, nextTurn } from '#net/Freshness';
import { growLeader, noteLeader, takeLeader } from '#rules/leaderNews';
import { takeMember, takeTeam } from '#rules/teamNews';
import { UserinfoUtils } from '#rules/UserinfoUtils';

const leader = { id: 'a', leader: 1, lv: 3, hp: 100, atk: 1000, skills: [{ id: 'old', isFight: 1 }] };
const partner = { id: 'b', isFight: 1, lv: 5, hp: 50 };

/** The answers, as old as their place in the list. */
function inTurn<Answers extends Answer[]>(...answers: Answers): Answers {
  // The trackers of freshness belong to the modules and outlast a test. Fresh turns make each new
  // player's record newer than what earlier tests left there.
  for (const answer of answers) markTurn(answer, nextTurn());
  return answers;
}

function createPlayer(): UserInfo {
  const userInfo = new UserInfo();
  const [fighter] = inTurn({ leader });
  takeLeader(userInfo, fighter);
  return userInfo;
}

test('an older record of the leader takes back neither his level nor his skills', () => {
  const userInfo = createPlayer();
  const [sync, levelUp, skill] = inTurn({ leader: { ...leader, atk: 1010 } }, {}, {});
  growLeader(userInfo, levelUp, { hp: 20, atk: 100 });
  noteLeader(skill);
  UserinfoUtils.refreshSkill(userInfo, [{ id: 'new', isFight: 1 }]);
  // Newer than the last whole record, so it is taken, but older than the level and the skill.
  // Attack is 1010 plus the later 100, health 100 plus 20, and the new skill stays.
  takeLeader(userInfo, sync);
  const { atk, maxHp, skills } = userInfo.leader!;
  expect([atk, maxHp, skills.map(({ id }) => id)]).toEqual([1110, 120, ['new']]);
});

test('a level that a newer record holds already counts once', () => {
  const userInfo = createPlayer();
  const [levelUp, sync] = inTurn({}, { leader: { ...leader, atk: 1100 } });
  takeLeader(userInfo, sync);
  // The record was asked for after the level, so its 1100 already includes the gain; adding it
  // again would give 1200.
  expect([growLeader(userInfo, levelUp, { atk: 100 }), userInfo.leader!.atk]).toEqual([false, 1100]);
});

test('an older list of the team leaves a member his new level', () => {
  const userInfo = createPlayer();
  takeTeam(userInfo, inTurn({ fighters: [partner] })[0]);
  const [list, levelUp] = inTurn(
    { fighters: [partner, { id: 'c', isFight: 1 }] },
    { char: { ...partner, lv: 6, hp: 60 } },
  );
  takeMember(userInfo, levelUp, 'b');
  // Still news for the team, as a single member's answer doesn't mark the team. For `b` it is old,
  // so his own record counts; `c` comes from the list, with defaults for what it lacks.
  takeTeam(userInfo, list);
  expect(userInfo.team.map(({ id, lv, maxHp }) => [id, lv, maxHp])).toEqual([
    ['b', 6, 60],
    ['c', 1, 0],
  ]);
});
