/*
 * Lists the characters that can be recruited, shows one of them and recruits by id, leaving the
 * rules to the game module.
 */
import { findRecruit, ODDS, recruit, recruitsOf } from '#standin/server/game/recruits';
import { route, text, whole } from '#standin/server/route';
import type { Routes } from '#standin/server/routes';

export const routes: Routes = {
  'char.charHandler.freeChars': route({}, (player) => {
    // Every character carries the same ODDS as its `cfg`, and `tried` goes out under the name
    // `val`.
    const { chars, tried } = recruitsOf(player);
    return { chars: chars.map((char) => ({ char, cfg: ODDS })), val: tried };
  }),
  'char.charHandler.getChar': route({ cid: text }, (player, { cid }) => ({ char: findRecruit(player, cid) })),
  'char.charHandler.recruit': route({ cid: text, val: whole }, (player, { cid, val }) => recruit(player, cid, val)),
};
