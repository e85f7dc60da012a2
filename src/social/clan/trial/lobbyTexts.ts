import { App } from '#framework/App';
import { LangResService } from '#framework/LangResService';
import { readList } from '#model/readRecord';
import { toNumber } from '#rules/toNumber';
import type { LobbyRecord } from '#social/clan/trial/records';

/** The title of the closed button, and what a tap on it tells: a text, or the code of a message. */
const reasons: Record<string, [title: string, tip: string | number]> = {
  BOUND_TO_OTHER_CLAN: ['查看绑定', 39063],
  NOT_ELIGIBLE: ['本期不可参与', 39057],
  ATTEMPT_ACTIVE: ['试炼进行中', 39059],
  TICKET_NOT_ENOUGH: ['通行卷不足', 39058],
  WRITE_DISABLED: ['暂不可用', 39056],
  CLAN_CLOSING: ['暂不可用', '宗门当前不可进行试炼。'],
  CYCLE_ENDED: ['暂不可用', '本周期已经结束，请刷新试炼大厅。'],
};

/** Why the player can't begin a trial. */
export function whyClosed({ startDisabledReason, bindingEndAt }: LobbyRecord): { title: string; tip: string } {
  const reason = startDisabledReason ?? '';
  const [title, tip] = reasons[reason] ?? ['暂不可用', '当前暂不能开始宗门试炼。'];
  const end = format(bindingEndAt, 'yyyy年MM月dd日 hh:mm');
  if (reason === 'BOUND_TO_OTHER_CLAN' && toNumber(bindingEndAt) > 0 && end) {
    return { title, tip: `已绑定原宗门本周期试炼，${end}后可参加当前宗门试炼。` };
  }
  return { title, tip: typeof tip === 'number' ? LangResService.getGameMsg(tip) : tip };
}

/** The current milestone's number, counted from 1. */
export function placeOf({ rewardTiers, currentMilestone }: LobbyRecord): number {
  return (
    Math.max(
      0,
      readList(rewardTiers).findIndex(({ key }) => key === currentMilestone?.key),
    ) + 1
  );
}

/** The rules of the cycle, a line each. */
export function describeCycle(lobby: LobbyRecord): string {
  const { startAt, endAt, eligibilityCutoffAt, rewardTiers, ticketCost } = lobby;
  const day = (at: unknown) => format(at, 'yyyyMMdd') || '--';
  const lines = [
    `1、当前结算周期为${day(startAt)}-${day(endAt)}。`,
    `2、${day(eligibilityCutoffAt)}前加入宗门的门人可参与本周期试炼。`,
    `3、宗门试炼有${Math.max(1, readList(rewardTiers).length)}个里程碑，当前处于第${placeOf(lobby)}个。`,
  ];
  if (lobby.isFinalMilestone !== true) {
    lines.push(`4、每次试炼消耗${toNumber(ticketCost) || 1}张通行卷，单场最多坚持60秒。`);
  }
  return lines.join('\n');
}

/** Empty for what is no moment. */
function format(at: unknown, pattern: string): string {
  const date = new Date(toNumber(at));
  return Number.isNaN(date.getTime()) ? '' : App.DateUtils.format(date, pattern);
}
