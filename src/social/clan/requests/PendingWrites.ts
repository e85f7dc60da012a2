import { createRequestId } from '#net/createRequestId';
import { type LoadName, routeOf, type WriteName } from '#social/clan/requests/clanRoutes';

interface Pending {
  id: string;
  /** When it was lost: nobody knows whether the server has carried it out. */
  lostAt?: number;
  /** Runs once a load has shown what became of it. */
  reveal?: () => void;
}

/**
 * The server carries out each id once. So what may have reached it goes out again under the same id, as long as it is the
 * same content and nothing has shown what became of it.
 */
export class PendingWrites {
  private readonly pending = new Map<WriteName, Map<string, Pending>>();

  idOf(name: WriteName, body: object): string {
    const { label = name, keepsOne } = routeOf(name);
    const content = JSON.stringify(body);
    const ids = this.pending.get(name) ?? new Map<string, Pending>();
    const id = ids.get(content)?.id ?? createRequestId(`clan-${label}`);
    if (keepsOne) ids.clear();
    this.pending.set(name, ids.set(content, { id }));
    return id;
  }

  /** The answer to a request was lost. */
  lose(name: WriteName, body: object, lostAt: number, reveal?: () => void): void {
    const pending = this.pending.get(name)?.get(JSON.stringify(body));
    if (pending) Object.assign(pending, { lostAt, reveal });
  }

  /** The server has answered. */
  settle(name: WriteName, body: object, id: string): void {
    const ids = this.pending.get(name);
    const content = JSON.stringify(body);
    if (ids?.get(content)?.id === id) ids.delete(content);
  }

  /** What this load was asked after a loss shows what became of it. */
  clearShownBy(load: LoadName, askedAt: number): void {
    for (const [name, ids] of this.pending) {
      if (!routeOf(name).shownBy?.includes(load)) continue;
      for (const [content, { lostAt, reveal }] of ids) {
        if (lostAt === undefined || lostAt >= askedAt) continue;
        ids.delete(content);
        reveal?.();
      }
    }
  }

  forget(...names: WriteName[]): void {
    for (const name of names) this.pending.delete(name);
  }

  forgetAll(): void {
    this.pending.clear();
  }
}
