import { stage } from '#engine/Stage';
import { after, cancelTimer, type TimerId } from '#engine/timers';
import { stopTweens } from '#engine/tween';
import { App } from '#framework/App';
import { spin } from '#framework/spin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const PATIENCE_MS = 700;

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
    if (!sign) return;
    stopTweens(sign.get('imgSpinner'));
    sign.removeFromParent();
  };
}

function showSign(): void {
  if (App.EasyLoading.isShown) return;
  sign ??= createComponent('cmpWait');
  sign.centreOnStage();
  stage.addChild(sign);
  spin(sign.get('imgSpinner'));
}
