import { type Player, readyPlayers } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { loadRoutes } from '#standin/server/routes';
import { StandInServer } from '#standin/server/StandInServer';

// biome-ignore lint/suspicious/noExplicitAny: each answer has fields of its own
type Answer = any;

const { routes, entryRoutes } = await loadRoutes();

/** A client of the stand-in server's routes, without a network between them. */
export class ServerClient {
  readonly server = new StandInServer({ root: '' }, routes, entryRoutes, async () => {});
  readonly player: Player;

  constructor(account = readyPlayers.newcomer.account) {
    this.player = this.server.players.get(account)!;
  }

  /** The answer, also that of a refusal. The route is given without its "Handler." and what stands before it. */
  ask(route: string, body: object = {}): Answer {
    const [kind, name] = route.split('.');
    try {
      return routes[`${kind}.${kind}Handler.${name}`](this.player, structuredClone(body), this.server) ?? {};
    } catch (error) {
      if (error instanceof Refusal) return error.answer;
      throw error;
    }
  }

  /** The answer to a request that mustn't be refused. */
  get(route: string, body: object = {}): Answer {
    const answer = this.ask(route, body);
    if (answer.error) throw new Error(`${route} is refused: ${JSON.stringify(answer)}`);
    return answer;
  }

  createLeader(type = 'warrior'): void {
    this.get('char.setLeader', { type, gender: 'male', onboardingV2: true });
  }
}
