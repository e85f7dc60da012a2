import type { BaseController } from '#framework/BaseController';
import type { PreviewMessage } from '#framework/chatPreview';

/** Asks for the newest chat message, which many screens show in a line. After silence the line stays as it is. */
export function loadChatLine(owner: BaseController, show: (message: PreviewMessage) => void): void {
  owner.ask('chat.chatHandler.lastMsg', {}, { show: ({ msg }) => show(msg), reload: () => {} });
}
