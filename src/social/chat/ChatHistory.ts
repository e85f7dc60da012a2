import { ChatMsgType } from '#consts/ChatMsgType';
import type { ChatMsgInfo } from '#model/ChatMsgInfo';
import { MessageList } from '#social/chat/MessageList';

const { GLOBAL, CLAN, SYSTEM } = ChatMsgType;
export const publicChannels: string[] = [GLOBAL, CLAN, SYSTEM];

/** What was said while the player is signed in, by channel. The talk with a friend has his id for its channel. */
export class ChatHistory {
  private readonly channels = new Map<string, MessageList>();

  of(channel: string): MessageList {
    const messages = this.channels.get(channel) ?? new MessageList();
    this.channels.set(channel, messages);
    return messages;
  }

  /** Keeps a message in its channel, or in the talk with the friend. */
  keep(record: ChatMsgInfo, friend: string): void {
    const { type } = record;
    this.of(type && publicChannels.includes(type) ? type : friend).add([record]);
  }

  find(id: number | string | undefined): ChatMsgInfo | undefined {
    if (id === undefined) return undefined;
    for (const messages of this.channels.values()) {
      const record = messages.find(id);
      if (record) return record;
    }
    return undefined;
  }

  clear(): void {
    this.channels.clear();
  }
}
