import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import type { Hub } from '#session/connection/Hub';
import { bringUp } from '#session/features';
import { frameTime, nextFrame, untilShown } from '#tools/bench/stage';
import type { ComponentMap } from '#ui/ComponentMap.gen';

const find = <Name extends keyof ComponentMap>(name: Name) =>
  stage.getChildByLabel(name, true) as unknown as ComponentMap[Name];

export const hub = () => App.ControllerManager.getController<Hub>(ControllerConst.Dispatch)!;

/** Milliseconds from the tap on the button of the sign-in screen to the home map. */
export async function signIn(phone: string, code: string): Promise<number> {
  const form = find('panelLogin').get('cmpTelLogin');
  form.get('txtTel').text = phone;
  form.get('txtCode').text = code;
  const tapped = performance.now();
  form.get('btnLogin').emit('pointertap', {} as never);
  await untilShown('panelHome');
  return performance.now() - tapped;
}

/** Milliseconds from another scene to the home map. */
export async function returnHome(): Promise<number> {
  bringUp('Guild');
  App.SceneManager.runScene(SceneConsts.Guild, hub().userInfo);
  await untilShown('panelGuild');
  const left = performance.now();
  hub().applyFunc(GameConst.DISPATCH_TO_HOME);
  await untilShown('panelHome');
  return performance.now() - left;
}

/** Milliseconds from the return of the network, after it was lost, until the game goes on. */
export async function reconnect(): Promise<number> {
  const online = await new Promise<number>((resolve) => {
    window.addEventListener('online', () => resolve(performance.now()), { once: true });
  });
  while (!App.connected || App.ViewManager.isShow(ViewConst.CommonOffline)) await nextFrame();
  return performance.now() - online;
}

/** To and fro over the whole map. */
export function scrollMap(): Promise<number> {
  const { scroll } = find('panelHome');
  return frameTime((frame) => {
    const share = (angle: number) => (1 + Math.sin(angle)) / 2;
    scroll.moveTo(scroll.maxX * share(frame / 9), scroll.maxY * share(frame / 14));
  });
}
