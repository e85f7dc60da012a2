/*
 * Answers the requests for mails and for the daily signing in. Each handler builds its answer in
 * one object, whose properties are evaluated in the order they are written.
 */
import { calendar, canSign, sign } from '#standin/server/game/calendar';
import { emptyAllMails, emptyMail, fullMails, mailsOf, unreadMails } from '#standin/server/game/mails';
import { route, text } from '#standin/server/route';
import type { Routes } from '#standin/server/routes';

/**
 * That order matters: fetchMailAttachment empties the mail before counting the full ones, allFetch
 * empties before listing, and sign runs before the calendar is read.
 */
export const routes: Routes = {
  'mail.mailHandler.unreadMail': route({}, (player) => ({ val: unreadMails(player) })),
  'mail.mailHandler.mail': route({}, (player) => ({ mails: mailsOf(player) })),
  'mail.mailHandler.fetchMailAttachment': route({ id: text }, (player, { id }) => ({
    bonus: emptyMail(player, id),
    val: fullMails(player),
  })),
  'mail.mailHandler.allFetch': route({}, (player) => ({ bonus: emptyAllMails(player), mails: mailsOf(player) })),

  'player.playerHandler.chkSignin': route({}, (player) => ({ signin: canSign(player) })),
  'player.playerHandler.reqSignin': route({}, (player) => ({ bonus: calendar(player) })),
  'player.playerHandler.sign': route({}, (player) => ({ error: false, items: sign(player), list: calendar(player) })),
};
