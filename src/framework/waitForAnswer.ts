import { stage } from '#engine/Stage';
import { after, cancelTimer, type TimerId } from '#engine/timers';
import { stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const PATIENCE_MS = 700;
const TURN_MS = 1200;

let waits = 0;
let timer: TimerId = 0;
let sign: ComponentMap['cmpWait'] | null = null;

/**
 * The player waits for what he has tapped. When that takes long, a sign turns until the returned function is called.
 * Unlike the busy indicator it keeps no tap away.
 */
export function waitForAnswer(): () => void {
  if (!waits++) timer = after(PATIENCE_MS, showSign);
  return () => {
    if (--waits) return;
    cancelTimer(timer);
    stopTweens(sign);
    sign?.removeFromParent();
  };
}

function showSign(): void {
  if (App.EasyLoading.isShown) return;
  sign ??= createComponent('cmpWait');
  sign.centreOnStage();
  stage.addChild(sign);
  const spinner = sign.get('imgSpinner');
  spinner.origin.set(spinner.width / 2, spinner.height / 2);
  tween(spinner, sign).to({ angle: 0 }, 0).to({ angle: 360 }, TURN_MS).loop();
}
