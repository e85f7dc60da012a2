import { ChatMsgType } from '#consts/ChatMsgType';
import { GlobalCfg } from '#consts/GlobalCfg';
import { MsgStyle } from '#consts/MsgStyle';
import { App } from '#framework/App';
import { ChatUtils } from '#framework/ChatUtils';
import { LangResService } from '#framework/LangResService';
import type { UIComponent } from '#ui/UIComponent';
import { UIText } from '#ui/UIText';

/** What the one-line preview needs of a chat message. */
export interface PreviewMessage {
  /** The channel, or the server's number for it. */
  type?: ChatMsgType | number;
  /** Missing when nobody has said it. */
  from?: string | null;
  fromId?: number | string;
  msg: string | null;
  style: MsgStyle;
}

const NAME_GAP = 4;

const channelMarks: Record<string, ChatMsgType> = {
  cmpGlobalType: ChatMsgType.GLOBAL,
  cmpClanType: ChatMsgType.CLAN,
  cmpFriendType: ChatMsgType.FRIEND,
  cmpSystemType: ChatMsgType.SYSTEM,
};

/** Fills the line: its channel's mark, the sender, and the text from where the sender's name ends. */
export function showChatPreview(line: UIComponent, { type, from, fromId, msg, style }: PreviewMessage): void {
  const channel = typeof type === 'number' ? ChatUtils.getClientType(type) : type;
  for (const [name, marked] of Object.entries(channelMarks)) {
    const mark = line.find(name);
    if (mark) mark.visible = marked === channel;
  }

  const nameText = line.find('txtName', UIText);
  const msgText = line.find('txtMsg', UIText);
  if (!nameText || !msgText) return;
  const isAdmin = ChatUtils.isAdmin({ from, fromId, type: channel });
  const name = isAdmin ? LangResService.getGameUI('common', 'adminName') : ChatUtils.formatReceived(from);
  const sender = name ? `${name}:` : '';
  const isOwnText = style === MsgStyle.PRESET || style === MsgStyle.ACTION;
  // A text with colour marks could not be cut to the line.
  const text = isOwnText
    ? App.StringUtils.removeBracketsContent(ChatUtils.getPreSetMsg(msg ?? ''))
    : ChatUtils.formatReceived(msg);
  nameText.text = sender;
  msgText.text = text;
  msgText.placement = { ...msgText.placement, x: nameText.x + nameText.width + NAME_GAP };
  msgText.place(line.width, line.height);

  const more = line.find('cmpDot');
  const lengthOf = (shown: string) => App.StringUtils.getStringLength(shown);
  const room = GlobalCfg.GLOBAL_CHAT_MSG_MAX_LEN - lengthOf(sender);
  if (more) more.visible = lengthOf(App.StringUtils.removeBracketsContent(text)) > room;
}
