import type { BaseCombatView } from '#battle/BaseCombatView';
import { BattlePos } from '#consts/BattlePos';
import { JoinerStatus } from '#consts/JoinerStatus';
import { ticker } from '#engine/Ticker';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { UIComponent } from '#ui/UIComponent';
import type { UIProgressBar } from '#ui/UIProgressBar';

/** What has been lost stays in sight for so long, and then runs out within some of this time. */
const LOST = { staysMs: 380, runsOutMs: 130 };
/** Of the trough around the bar. */
const RIM = 3;

/** All of a side's life together, as the bars over its heads tell of it. */
export class TeamLife {
  private joiners: JoinerInfo[] = [];
  private bar: UIProgressBar | null = null;
  /** What is still seen of what was lost ends there. */
  private until = 0;
  private runsOutFrom = 0;
  private last = 0;

  constructor(
    private readonly battle: BaseCombatView,
    private readonly pos: BattlePos,
  ) {}

  /** Both sides have come. Where only one of them can be struck, his life alone counts. */
  open(panel: UIComponent | null, joiners = this.battle.ranks.of(this.pos)): void {
    const isLeft = this.pos === BattlePos.LEFT;
    const bar = panel?.find<UIProgressBar>(isLeft ? 'progLifeL' : 'progLifeR');
    if (!panel || !bar) return;
    bar.pages('side').selectedPage = isLeft ? 'left' : 'right';
    // Each loses at the end that points to the other.
    bar.setAnchor(0.5);
    bar.place(panel.width, panel.height);
    bar.scale.x = isLeft ? 1 : -1;
    this.joiners = joiners;
    const max = joiners.reduce((sum, { maxHp }) => sum + maxHp, 0);
    Object.assign(bar, { max, value: max, visible: max > 0 });
    this.bar = bar;
    this.until = max;
    const lost = bar.find('imgLost');
    if (lost) lost.width = 0;
    ticker.add(this.follow);
  }

  close(): void {
    ticker.remove(this.follow);
    this.joiners = [];
    if (this.bar) this.bar.visible = false;
    this.bar = null;
  }

  /** In each frame: no garbage. */
  private readonly follow = (now: number): void => {
    const { bar, joiners } = this;
    if (!bar) return;
    let life = 0;
    for (let i = 0; i < joiners.length; i++) life += shownLife(joiners[i]);
    const ms = now - this.last;
    this.last = now;
    if (life === bar.value && life === this.until) return;
    if (this.until <= bar.value) this.runsOutFrom = now + LOST.staysMs;
    if (life !== bar.value) bar.value = life;
    if (now > this.runsOutFrom) this.until -= (this.until - life) * Math.min(1, ms / LOST.runsOutMs);
    if (this.until - life < bar.max / bar.width) this.until = life;
    const lost = bar.find('imgLost');
    if (!lost) return;
    const unit = (bar.width - 2 * RIM) / bar.max;
    // It begins below the round end of what is left.
    lost.x = Math.max(2 * RIM, RIM + life * unit - RIM);
    lost.width = this.until > life ? Math.max(0, RIM + this.until * unit - lost.x - 1) : 0;
  };
}

const shownLife = ({ status, hpBar, hp }: JoinerInfo): number =>
  status === JoinerStatus.DEAD ? 0 : (hpBar?.value ?? hp);
