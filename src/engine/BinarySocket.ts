/** One connection that carries whole binary messages. The handlers are set before the connection can open. */
export interface BinarySocket {
  onOpen: (() => void) | null;
  onMessage: ((data: Uint8Array) => void) | null;
  onError: ((event: unknown) => void) | null;
  onClose: ((event: unknown) => void) | null;
  readonly connected: boolean;
  send(data: Uint8Array): void;
  close(): void;
}
