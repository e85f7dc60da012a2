import { Message } from '#net/Message';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import { hub } from '#tools/bench/visit';

/** How often it runs in a second. */
function rate(run: () => void): number {
  const started = performance.now();
  let count = 0;
  while (performance.now() - started < 500) for (let i = 0; i < 100; i++, count++) run();
  return (count * 1000) / (performance.now() - started);
}

/** Messages encoded and decoded again. */
export function messages(): number {
  const body = { account: 'player', items: [1, 2, 3], name: '云中客', gold: 86_400 };
  return rate(() => Message.decode(Message.encode(7, 'player.playerHandler.chk', body)));
}

/** All that follows a change of gear: what skills, horse and amulet add to the team, and its combat power. */
export function power(): number {
  const { userInfo } = hub();
  return rate(() => {
    UserinfoUtils.refreshAllProp(userInfo);
    UserinfoUtils.calTotal(userInfo);
  });
}
