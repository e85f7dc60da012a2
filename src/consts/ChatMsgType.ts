/** Tabs of the chat. */
export const ChatMsgType = {
  GLOBAL: 'global',
  FRIEND: 'friendlist',
  SYSTEM: 'system',
  BLACK: 'blacklist',
  CLAN: 'clan',
} as const;
/**
 * The values are 'friendlist' and 'blacklist', not 'friend' and 'black'.
 */
export type ChatMsgType = (typeof ChatMsgType)[keyof typeof ChatMsgType];
