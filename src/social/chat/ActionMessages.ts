import { ChallengeType } from '#consts/ChallengeType';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { JobStatus } from '#consts/JobStatus';
import { App } from '#framework/App';
import { ChatUtils } from '#framework/ChatUtils';
import { parseRecord } from '#framework/parseRecord';
import { readText } from '#model/readRecord';
import type { ChatController } from '#social/chat/ChatController';
import { FRIEND_ASKS, isFight, PARTNER_OFFERED } from '#social/chat/deeds';
import type { Deed } from '#social/chat/messages';

const [FRIEND_ACCEPTED, PARTNER_HAS_COME] = [5006, 5055];
/** He is a friend already, there is no such wish or offer any more, or it was answered: another try changes nothing. */
const OVER = [5001, 5005, 5006, 5007, 29021, 29022, 29025, 29030];

/** Does what the button of a message offers. The message is done once the server has agreed. */
export class ActionMessages {
  constructor(private readonly chat: ChatController) {}

  go({ id: message, data }: { id?: number | string; data: Deed }): void {
    const { id, name, charId } = data;
    const code = Number(data.code);
    if (isFight(code)) this.fightBack(message, readText(id), readText(name));
    else if (code === FRIEND_ASKS) this.confirm(message, 'social.socialHandler.friendConfirm', { id }, FRIEND_ACCEPTED);
    else if (code === PARTNER_OFFERED) {
      this.confirm(message, 'char.charHandler.assignConfirm', { id, char: charId }, PARTNER_HAS_COME);
    } else this.finish(message, true);
  }

  private fightBack(message: number | string | undefined, id: string, name: string): void {
    const { Dispatch } = ControllerConst;
    const hear = (isOpen: boolean) => this.finish(message, isOpen);
    this.chat.applyControllerFunc(
      Dispatch,
      GameConst.DISPATCH_SHOW_CHALLENGE_INIT,
      id,
      name,
      ChallengeType.FIGHTBACK,
      hear,
    );
  }

  private confirm(message: number | string | undefined, route: string, body: object, thanks: number): void {
    const { view } = this.chat;
    // The message names who and what it is about.
    const { param } = parseRecord(String(view.history.find(message)?.msg));
    this.chat.ask(route, body, {
      book: () => this.finish(message, true),
      recover: () => this.finish(message, false),
      show: () => view.showTip(ChatUtils.getPreSetMsg(JSON.stringify({ code: thanks, param }))),
      refuse: ({ code, name }) => {
        this.chat.tell(code, readText(name));
        this.finish(message, OVER.includes(Number(code)));
      },
    });
  }

  /** Otherwise the button can be tapped again. */
  private finish(message: number | string | undefined, isDone: boolean): void {
    const { view } = this.chat;
    if (isDone) {
      App.pomelo!.notify('chat.chatHandler.done', { id: message });
      const record = view.history.find(message);
      if (record) record.status = JobStatus.DONE;
    }
    view.redraw();
  }
}
