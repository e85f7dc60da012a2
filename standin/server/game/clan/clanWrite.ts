import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { type Check, route, text } from '#standin/server/route';
import type { StandInServer } from '#standin/server/StandInServer';
import { stateOf } from '#standin/server/stateOf';

const OTHER_CONTENT = 39010;

/** What was done for each request id: a request that comes again gets the first result. */
const resultsOf = stateOf(() => new Map<string, { content: string; answer: object }>());

/** A route that carries out each request id once. The id begins with the name of the operation. */
export function clanWrite<Fields extends Record<string, Check<unknown>>>(
  label: string,
  fields: Fields,
  serve: (
    player: Player,
    body: { [Name in keyof Fields]: Fields[Name] extends Check<infer Value> ? Value : never },
    server: StandInServer,
  ) => object,
) {
  const isIdOfThis: Check<string> = (value): value is string =>
    text(value) && new RegExp(`^clan-(${label})-\\d{13}-\\d{1,9}$`).test(value);
  return route({ ...fields, requestId: isIdOfThis }, (player, given, server) => {
    const { requestId, ...body } = given as Record<string, unknown> & { requestId: string };
    const content = `${label} ${JSON.stringify(body)}`;
    const known = resultsOf(player).get(requestId);
    if (known && known.content !== content) throw new Refusal(OTHER_CONTENT);
    if (known) return known.answer;
    const answer = carryOut(() => ({ data: serve(player, body as never, server) }));
    resultsOf(player).set(requestId, { content, answer });
    return answer;
  });
}

function carryOut(serve: () => object): object {
  try {
    return serve();
  } catch (error) {
    if (error instanceof Refusal) return error.answer;
    throw error;
  }
}
