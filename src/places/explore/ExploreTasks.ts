import { readList } from '#model/readRecord';
import type { Answer } from '#net/Answer';
import type { ExploreController } from '#places/explore/ExploreController';
import { UserinfoUtils } from '#rules/UserinfoUtils';

/** The task below the field, and its reward. */
export class ExploreTasks {
  constructor(private readonly explore: ExploreController) {}

  refresh(): void {
    this.explore.inquire('task.taskHandler.main', {}, ({ task }) => this.explore.view.initTask(task));
  }

  showAll(): void {
    this.explore.inquire('task.taskHandler.all', {}, ({ tasks }) => this.explore.view.showTaskBarOp(readList(tasks)));
  }

  getBonus(id: string): void {
    const { userInfo, view } = this.explore;
    const take = ({ bonus, task }: Answer) => {
      for (const { itemId, val } of readList<{ itemId: string; val: number }>(bonus)) {
        UserinfoUtils.refreshBonus(userInfo, itemId, val);
      }
      view.initTask(task);
    };
    // The bar has taken back its mark, and needs it for another try.
    this.explore.inquire('task.taskHandler.bonusSpec', { id }, take, () => this.refresh());
  }
}
