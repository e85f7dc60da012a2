/*
 * Begins timed upgrades on the server and shows their wait in the composite window of the kind.
 * The exported upgrades differ only in route and body and share begin(), which books the mithril
 * that is left and then shows it with the duration. Shortening the wait starts with showSpeedUp;
 * WornGear sends the tickets and uses fusionWin to show the new duration.
 */
import { EntityType } from '#consts/EntityType';
import { PropId } from '#consts/PropId';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import type { CompositeWin } from '#growth/composite/CompositeWin';
import type { ItemRecord } from '#model/AccessoryInfo';
import type { SkillInfo } from '#model/SkillInfo';
import type { Answer } from '#net/Answer';
import { loadResource } from '#rules/balances';
import { toNumber } from '#rules/toNumber';
import type { CommonController } from '#session/common/CommonController';

// Skills and horses are fused on the server for a while. No screen begins it yet.

const windows: Record<string, number> = {
  [EntityType.SKILL]: ViewConst.commonSkillComposite,
  [EntityType.HORSE]: ViewConst.commonHorseComposite,
  [EntityType.AMULET]: ViewConst.commonAmuletComposite,
};

/**
 * Gives nothing while that window isn't shown, hence the optional calls on its result.
 */
export const fusionWin = (kind: string) => App.ViewManager.getShown<CompositeWin>(windows[kind]);

export function skillUpgrade(session: CommonController, { id }: SkillInfo, items: string[]): void {
  // A skill's id travels as sid, a horse's as id.
  begin(session, EntityType.SKILL, 'upgradeSkill', { sid: id, items });
}

export function horseUpgrade(session: CommonController, { id }: ItemRecord, items: string[]): void {
  begin(session, EntityType.HORSE, 'upgradeHorse', { id, items });
}

function begin(session: CommonController, kind: string, route: string, body: object): void {
  const { userInfo } = session;
  // An answer without mithril keeps the present balance.
  const book = ({ mithril }: Answer) => (userInfo.mithril = toNumber(mithril, userInfo.mithril));
  const show = ({ duration }: Answer) => {
    fusionWin(kind)?.showUpgrading(toNumber(duration));
    // Reads userInfo and not the answer, so it relies on book having run before.
    fusionWin(kind)?.showMithril(userInfo.mithril);
  };
  // Without an answer the price may have been paid all the same, so the balance is loaded again.
  const recover = () => loadResource(session, userInfo, PropId.MITHRIL);
  session.ask(`char.charHandler.${route}`, body, { book, show, recover });
}

/** Asks how many tickets the player has for the wait. */
export function showSpeedUp(session: CommonController, id: string, seconds: number, kind: string): void {
  const keys: Record<string, number> = {
    [EntityType.HORSE]: ViewConst.CommonHorseSpeedUp,
    [EntityType.AMULET]: ViewConst.CommonAmuletSpeedUp,
  };
  // Skills have no such window: the server isn't even asked.
  if (!keys[kind]) return;
  const show = ({ val }: Answer) => App.ViewManager.openWin(keys[kind], toNumber(val), seconds, id, kind);
  session.ask('bag.bagHandler.getSpeedUpInfo', {}, { show });
}
