/*
 * Guards the handlers of requests: `route` ties a table of checks to a handler and calls it only
 * when the body passes them. The checks are type guards, and the handler's body type is derived
 * from them, so one table serves both the compiler and the running server. `oneOf`, `listOf` and
 * `optional` build new checks out of values or other checks.
 */
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import type { StandInServer } from '#standin/server/StandInServer';

const DAMAGED_REQUEST = 400;

export type Check<Value> = (value: unknown) => value is Value;
type Checks = Record<string, Check<unknown>>;
/**
 * Gives each field the type that its check vouches for: `{ id: text }` becomes `{ id: string }`.
 */
type Body<Fields extends Checks> = { [Name in keyof Fields]: Fields[Name] extends Check<infer Value> ? Value : never };
type Answer = object | undefined;

/** An id or a name. */
export const text: Check<string> = (value): value is string => typeof value === 'string' && value !== '';
/**
 * Lets the empty string through, unlike `text`. TypeScript infers the guard from a lone `typeof`;
 * `text` has to spell it out, because its "no" may also mean an empty string.
 */
export const anyText: Check<string> = (value) => typeof value === 'string';
/** A whole number from 0 on. */
export const whole: Check<number> = (value): value is number => Number.isSafeInteger(value) && Number(value) >= 0;
/**
 * Negative numbers and fractions pass; NaN, the infinities and digits in a string don't.
 */
export const number: Check<number> = (value): value is number => Number.isFinite(value);
export const flag: Check<boolean> = (value) => typeof value === 'boolean';

export function oneOf<Value>(...values: Value[]): Check<Value> {
  return (value): value is Value => values.includes(value as Value);
}

export function listOf<Value>(check: Check<Value>): Check<Value[]> {
  // An empty list passes.
  return (value): value is Value[] => Array.isArray(value) && value.every(check);
}

export function optional<Value>(check: Check<Value>): Check<Value | undefined> {
  // A missing field reads as undefined and passes; null is still left to the inner check.
  return (value): value is Value | undefined => value === undefined || check(value);
}

/** A route that refuses a request with a field too many, too few or of another type, and says in the terminal which. */
export function route<Fields extends Checks>(
  fields: Fields,
  serve: (player: Player, body: Body<Fields>, server: StandInServer) => Answer,
) {
  return (player: Player, body: unknown, server: StandInServer): Answer => {
    // A request without a body counts as one without fields.
    const given = (body ?? {}) as Record<string, unknown>;
    // Names from both sides are checked, each once. A name that finds no check yields undefined
    // and so counts as wrong, and a missing field is handed to its check as undefined.
    const wrong = [...new Set([...Object.keys(fields), ...Object.keys(given)])].filter(
      (name) => !fields[name]?.(given[name]),
    );
    if (wrong.length) {
      console.warn(`A request has no good ${wrong.join(', ')}: ${JSON.stringify(given)}`);
      throw new Refusal(DAMAGED_REQUEST);
    }
    return serve(player, given as Body<Fields>, server);
  };
}
