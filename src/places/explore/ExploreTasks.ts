import { readList } from '#model/readRecord';
import type { ExploreController } from '#places/explore/ExploreController';
import { recount, takeRewards } from '#rules/balances';

/** The task below the field, and its reward. */
export class ExploreTasks {
  constructor(private readonly explore: ExploreController) {}

  refresh(): void {
    this.explore.ask('task.taskHandler.main', {}, { show: ({ task }) => this.explore.view.initTask(task), anew: true });
  }

  showAll(): void {
    const { view } = this.explore;
    this.explore.ask('task.taskHandler.all', {}, { show: ({ tasks }) => view.showTaskBarOp(readList(tasks)) });
  }

  getBonus(id: string): void {
    const { userInfo, view } = this.explore;
    this.explore.ask(
      'task.taskHandler.bonusSpec',
      { id },
      {
        book: (answer) => takeRewards(userInfo, answer),
        recover: () => recount(this.explore, userInfo),
        show: ({ task }) => view.initTask(task),
        refuse: ({ code }) => {
          view.showTipByCode(code);
          // The bar has taken back its mark, and needs it for another try.
          this.refresh();
        },
      },
    );
  }
}
