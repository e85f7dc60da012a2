import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { Pomelo } from '#net/Pomelo';
import type { Hub } from '#session/connection/Hub';

const LOSSES = [Pomelo.EVENT_HEART_BEAT_TIMEOUT, Pomelo.EVENT_IO_ERROR, Pomelo.EVENT_CLOSE];
const KICKED = 701;

/** Notices when the connection is lost, and when another device has taken the player's place. */
export class ConnectionWatch {
  private watched: Pomelo | null = null;

  constructor(private readonly hub: Hub) {}

  /** False between two sessions, when there is no connection to restore. */
  get isOn(): boolean {
    return this.watched !== null;
  }

  /** Watches one client at a time, each of them once. */
  attach(client = App.pomelo!): void {
    if (client === this.watched) return;
    this.watched = client;
    for (const event of LOSSES) client.on(event, () => client === this.watched && this.onLoss());
    client.on(Pomelo.EVENT_KICK, () => client === this.watched && this.onKick());
  }

  stop(): void {
    this.watched = null;
  }

  private onLoss(): void {
    const { reconnection, resumeCheck } = this.hub;
    if (resumeCheck.isPaused) resumeCheck.reconnectLater();
    else if (resumeCheck.isRunning) resumeCheck.giveUp();
    else reconnection.fail();
  }

  /**
   * The session is over, and so is the sign-in: whoever holds a lost phone needs a new code. Nothing of the game goes on
   * behind the notice, where it would ask a server that doesn't listen.
   */
  private onKick(): void {
    const { signOut, view } = this.hub;
    signOut.logout();
    view.showAlertWin(ViewConst.CommonAlert, view.getGameUI('common', 'OK'), view.getGameMsg(KICKED));
  }
}
