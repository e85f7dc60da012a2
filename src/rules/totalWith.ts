import type { ItemRecord } from '#model/AccessoryInfo';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { UserInfo } from '#model/UserInfo';

/** The combat power that the player would have if his leader wore the piece. All stays as it is. */
export function totalWith(userInfo: UserInfo, piece: ItemRecord): number {
  const leader = copyOf(userInfo.leader!);
  const tried = { ...userInfo, leader, team: userInfo.team.map(copyOf), actBuffs: {}, propBuffs: {}, debuffV2s: {} };
  leader.resetEquipment(tried, piece);
  return tried.total;
}

/** Stands nowhere on the stage, and shares nothing that a change of gear changes. */
function copyOf(joiner: JoinerInfo): JoinerInfo {
  const equipments = { ...joiner.equipments };
  const skills = joiner.skills.map((skill) => ({ ...skill }));
  return Object.assign(Object.create(Object.getPrototypeOf(joiner)), joiner, { equipments, skills, hpBar: null });
}
