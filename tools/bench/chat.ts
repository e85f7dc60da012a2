/*
 * Fills the chat window with made-up messages and times its frames. Messages enter through the
 * same controller call, one at a time with a running id, first as a long backlog and then spread
 * over the frames of a burst. The window must be shown before its list can be fetched, and it is
 * closed at the end.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { MsgStyle } from '#consts/MsgStyle';
import { App } from '#framework/App';
import type { ServerChatMsg } from '#model/ChatMsgInfo';
import type { ChatController } from '#social/chat/ChatController';
import { frameTime, frameTimes, untilShown } from '#tools/bench/stage';
import type { ComponentMap } from '#ui/ComponentMap.gen';

const MESSAGES = 2000;
const BURST = 200;
const FRAMES_A_SECOND = 60;
const FAR_FUTURE = 20_990_101_000_000;

/** The script of a frame while somebody scrolls a long channel, and of the longest one while many speak at once. */
export async function chat(): Promise<{ scrolling: number; burst: number }> {
  const controller = App.ControllerManager.getController<ChatController>(ControllerConst.Chat)!;
  controller.applyFunc(GameConst.CHAT_SHOW);
  await untilShown('cmpChat');
  let count = 0;
  const hear = () => controller.applyFunc(GameConst.CHAT_GET_MSG, say(++count));
  while (count < MESSAGES) hear();
  const panel = controller.view.getRootUI() as ComponentMap['cmpChat'];
  const { scroll } = panel.get('cmpChatMsg').get('listMsg');
  await frameTimes(30, () => {});
  // Each of the 140 steps goes 24 up from where the last one ended, 3360 in all if nothing stops
  // it.
  const scrolling = await frameTime(() => scroll.moveTo(0, scroll.y - 24));
  scroll.moveTo(0, Number.POSITIVE_INFINITY);
  const times = await frameTimes(FRAMES_A_SECOND, () => {
    // The bound is 200 / 60 ≈ 3.33, so `index` runs from 0 to 3 and a frame hears four messages.
    for (let index = 0; index < BURST / FRAMES_A_SECOND; index++) hear();
  });
  panel.get('btnClose').onTap!(null as never);
  return { scrolling, burst: Math.max(...times) };
}

/**
 * Id 7 gives three repeats, sender `bench-7` and head 102804.
 */
function say(id: number): ServerChatMsg {
  const msg = '今晚试炼谁来？'.repeat(1 + (id % 5));
  const sendDate = String(FAR_FUTURE + id);
  const from = { from: '闻笛', fromId: `bench-${id % 20}`, head: 102801 + (id % 4), lv: 12 };
  return { id: 1e9 + id, msg, sendDate, type: 0, style: MsgStyle.RAW, ...from };
}
