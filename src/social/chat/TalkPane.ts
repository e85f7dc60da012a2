import { MsgStyle } from '#consts/MsgStyle';
import { SysBool } from '#consts/SysBool';
import { ticker } from '#engine/Ticker';
import { ChatUtils } from '#framework/ChatUtils';
import type { ChatMsgInfo } from '#model/ChatMsgInfo';
import { MessageList } from '#social/chat/MessageList';
import { type Row, rowFor, showMessage } from '#social/chat/messageRows';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIButton } from '#ui/UIButton';
import type { UIComponent } from '#ui/UIComponent';
import type { UIList } from '#ui/UIList';
import type { UITextInput } from '#ui/UITextInput';

/** Who has read up to here sees a new message at once; who reads further up isn't torn away. */
const NEAR_END = 240;

interface Actions {
  send: (text: string) => void;
  /** Asks for older messages. */
  pull: () => void;
  /** A tap on somebody else. */
  meet: (record: ChatMsgInfo) => void;
  go: (record: ChatMsgInfo) => void;
}

/** A talk and the field to take part in it. However many messages come, it is drawn once a frame. */
export class TalkPane {
  private messages = new MessageList();
  private willDraw = false;
  private willEnd = false;

  constructor(
    private readonly parts: UIComponent<{ listMsg: UIList; txtMsg: UITextInput; btnSend: UIButton }>,
    private readonly actions: Actions,
  ) {
    const list = parts.get('listMsg');
    list.itemFor = (index) => rowFor(this.messages.at(index)!);
    list.render = (index, row) => this.renderMsgItem(index, row as Row);
    list.scroll.onPull = (end) => end === 'start' && actions.pull();
    const field = parts.get('txtMsg');
    field.staysOpen = true;
    field.onSubmit = () => this.send();
    parts.get('btnSend').onTap = () => this.send();
  }

  /** Empty while nobody writes. */
  get text(): string {
    return this.parts.get('txtMsg').text;
  }
  set text(text: string) {
    this.parts.get('txtMsg').text = text;
  }

  /** Keeps the next line back while one is under way. */
  get isSending(): boolean {
    return !this.parts.get('btnSend').enabled;
  }
  set isSending(isSending: boolean) {
    this.parts.get('btnSend').enabled = !isSending;
  }

  blur(): void {
    this.parts.get('txtMsg').blur();
  }

  /** Draws the messages anew; another talk is shown from its end. */
  draw(messages: MessageList, toEnd: boolean): void {
    const { scroll, count } = this.parts.get('listMsg');
    const isOther = messages !== this.messages;
    this.messages = messages;
    this.willEnd ||= toEnd || isOther || scroll.maxY - scroll.y < NEAR_END;
    if (isOther || messages.length < count) this.drawNow(false);
    else if (!this.willDraw) {
      this.willDraw = true;
      ticker.callLater(() => this.willDraw && this.drawNow(true));
    }
  }

  redraw(): void {
    this.parts.get('listMsg').refresh();
  }

  /** Draws a talk that has grown by older messages. What is being read stays in place. */
  drawOlder(grow: () => void): void {
    if (this.willDraw) this.drawNow(false);
    const list = this.parts.get('listMsg');
    const { index } = list.topRow;
    const top = this.messages.at(index);
    grow();
    const place = top ? this.messages.indexOf(top) : -1;
    if (place >= 0) list.insertAbove(place - index, this.messages.length);
    else this.drawNow(false);
  }

  private drawNow(animated: boolean): void {
    const list = this.parts.get('listMsg');
    list.count = this.messages.length;
    // When many speak at once nobody could follow the rows on their way.
    const isNear = list.scroll.maxY - list.scroll.y < list.height / 2;
    if (this.willEnd) list.scrollToEnd(animated && isNear);
    this.willDraw = this.willEnd = false;
  }

  private send(): void {
    if (!this.isSending) this.actions.send(this.text);
  }

  private renderMsgItem(index: number, row: Row): void {
    const record = this.messages.at(index)!;
    showMessage(row, record, this.messages.at(index - 1));
    const isStranger = record.isMe !== SysBool.TRUE && !ChatUtils.isAdmin(record);
    row.onTap = isStranger ? () => this.actions.meet(record) : null;
    if (record.style !== MsgStyle.ACTION || record.isMe === SysBool.TRUE) return;
    const button = (row as UIComponent as ComponentMap['cmpChatAct']).get('btnGo');
    button.onTap = () => {
      button.enabled = false;
      button.onTap = null;
      this.actions.go(record);
    };
  }
}
