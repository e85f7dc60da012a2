import { GameConst } from '#consts/GameConst';
import type { FeatureName } from '#session/features';

/** Features that go on by themselves, with windows or a scene of their own, once they get their message. */
export const popups: [message: number, feature: FeatureName, start: number][] = [
  [GameConst.DISPATCH_SHOW_MAIL, 'Mail', GameConst.MAIL_INIT],
  [GameConst.DISPATCH_SHOW_SIGNIN, 'Signin', GameConst.SIGNIN_INIT],
  [GameConst.DISPATCH_SHOW_TASK, 'Task', GameConst.TASK_INIT],
  [GameConst.DISPATCH_SHOW_SETTING, 'Setting', GameConst.SETTING_INIT],
  [GameConst.DISPATCH_TO_CLAN, 'Clan', GameConst.CLAN_ENTRY],
  [GameConst.DISPATCH_TO_RESUME, 'Resume', GameConst.RESUME_INIT],
  [GameConst.DISPATCH_TO_BROKEN, 'Broken', GameConst.BROKEN_INIT],
];
