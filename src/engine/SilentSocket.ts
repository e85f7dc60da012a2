import type { BinarySocket } from '#engine/BinarySocket';

/** A socket without a network: the test opens it, feeds it and reads what was sent. */
export class SilentSocket implements BinarySocket {
  onOpen: (() => void) | null = null;
  onMessage: ((data: Uint8Array) => void) | null = null;
  onError: ((event: unknown) => void) | null = null;
  onClose: ((event: unknown) => void) | null = null;
  connected = false;
  readonly sent: Uint8Array[] = [];

  open(): void {
    this.connected = true;
    this.onOpen?.();
  }

  send(data: Uint8Array): void {
    this.sent.push(data);
  }

  close(): void {
    this.connected = false;
  }
}
