/*
 * Serves the equipment lottery: drawing a piece, using or selling it, and raising or speeding up
 * the lottery itself. Most handlers hand the player straight to a game function and return its
 * answer. Only the draw does more, as it also moves the LOTTERY task on by what the draw has cost.
 */
import { TaskType } from '#consts/TaskType';
import {
  drawPiece,
  lotteryLevel,
  lotteryRates,
  raiseLottery,
  sellPiece,
  speedUpLottery,
  usePiece,
} from '#standin/server/game/lottery';
import { promote } from '#standin/server/game/tasks';
import { Refusal } from '#standin/server/Refusal';
import { route, text, whole } from '#standin/server/route';
import type { Routes } from '#standin/server/routes';

const NOT_OPEN = 702;

/** The equipment lottery. */
export const routes: Routes = {
  'bag.bagHandler.lottery': route({}, (player, _, server) => {
    // Read before the draw, because the cost is the difference between the count before and the
    // count in the answer: 10 before and 9 after promote the task by 1. If drawPiece throws, the
    // task isn't promoted.
    const { lottery } = player.resources;
    const answer = drawPiece(player, server.take('draw'));
    promote(player, TaskType.LOTTERY, server, lottery - answer.lottery);
    return answer;
  }),
  'bag.bagHandler.useLottery': route({ id: text }, (player, { id }) => usePiece(player, id)),
  'bag.bagHandler.sellLottery': route({ id: text }, (player, { id }) => sellPiece(player, id)),

  'bag.bagHandler.upgradeLotteryLv': route({}, lotteryLevel),
  'bag.bagHandler.lotteryRate': route({}, lotteryRates),
  'bag.bagHandler.buyLotteryLv': route({}, raiseLottery),
  'bag.bagHandler.getSpeedUpInfo': route({}, ({ resources }) => ({ val: resources.speedUp })),
  'bag.bagHandler.lotterySpeedUp': route({ val: whole }, (player, { val }) => speedUpLottery(player, val)),
  // No adverts are shown.
  'bag.bagHandler.lotterySpeedUp4AD': route({}, () => {
    throw new Refusal(NOT_OPEN);
  }),
};
