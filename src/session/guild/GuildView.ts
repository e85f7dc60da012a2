/*
 * Pages through four jobs by arrow or button, switches the gender, and shows the matching figure.
 * Each choice runs through showJob, which sets the job page and starts loading a figure; job and
 * gender are read back from the component's pages and have no copy here. Loading is asynchronous,
 * so chosen decides whether a figure that arrives late is still wanted. finish lets the chosen
 * figure cheer and then sends GUILD_LEADER_SEL.
 */
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { Gender } from '#consts/Gender';
import { JoinerType } from '#consts/JoinerType';
import { LeaderManId } from '#consts/LeaderManId';
import { LeaderWomanId } from '#consts/LeaderWomanId';
import { SpineType } from '#consts/SpineType';
import { BasePanel } from '#framework/BasePanel';
import { SpineSprite } from '#model/SpineSprite';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const { WARRIOR, ARCHER, WIZARD, ENCHANTER } = JoinerType;

/** As the right arrow goes through them. */
const buttons = {
  [WARRIOR]: 'btnWarrior',
  [ARCHER]: 'btnArcher',
  [WIZARD]: 'btnWizard',
  [ENCHANTER]: 'btnEnchanter',
} as const;
/**
 * Object.keys keeps the written order only for keys that don't look like integers, so the arrows
 * depend on what the values of JoinerType are.
 */
const jobs = Object.keys(buttons) as JoinerType[];

const FIGURE_SCALE = 1.2;

/** Lets a new player choose the job and the gender of the leader. */
export class GuildView extends BasePanel {
  declare protected _view: ComponentMap['panelGuild'];
  protected override background = 'initial_bg';
  /** The figure of the last choice, and the one that shows until it is loaded. */
  private chosen: SpineSprite | null = null;
  private shown: SpineSprite | null = null;
  private isCheering = false;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('panelGuild');
    this._view.get('btnDone').onTap = () => this.finish();
    this._view.get('btnLeft').onTap = () => this.turn(-1);
    this._view.get('btnRight').onTap = () => this.turn(1);
    for (const job of jobs) this._view.get('cmpJob').get(buttons[job]).onTap = () => this.showJob(job);
    for (const option of ['optMale', 'optFemale'] as const) {
      // A change of gender goes back to the warrior, whatever job was selected before.
      this._view.get('cmpGender').get(option).onTap = () => this.showJob(WARRIOR);
    }
  }

  override open(...args: unknown[]): void {
    super.open(...args);
    this.showJob(WARRIOR);
    this.applyFunc(GameConst.GUILD_INITED);
  }

  override onReconnect(): void {
    this.applyFunc(GameConst.GUILD_INITED);
  }

  override close(...args: unknown[]): void {
    super.close(...args);
    // With chosen empty, a figure that is still loading reclaims itself when it arrives, and a
    // cheer that is still running creates no leader.
    this.chosen = null;
    this.shown?.reclaim();
    this.shown = null;
  }

  private get job(): JoinerType {
    return this._view.get('cmpJob').pages('ctlJob').selectedPage as JoinerType;
  }

  private get gender(): Gender {
    return this._view.get('cmpGender').pages('ctrlGender').selectedPage as Gender;
  }

  private turn(step: number): void {
    // The remainder wraps to the right and at() wraps to the left: from the last job (3 + 1) % 4
    // is 0, and from the first (0 - 1) % 4 is -1, which at() reads as the last.
    this.showJob(jobs.at((jobs.indexOf(this.job) + step) % jobs.length)!);
  }

  private showJob(job: JoinerType): void {
    this._view.get('cmpJob').pages('ctlJob').selectedPage = job;
    this._view.get('cmpMsg').get('txtMsg').text = this.getGameObj(EntityType.JOB, job).desp ?? '未知职业';
    void this.createSpine(job);
  }

  /**
   * Quick taps can have several loads under way. The former figure stays until the new one is
   * ready, and a figure that was overtaken in the meantime is reclaimed instead of shown.
   */
  private async createSpine(job: JoinerType): Promise<void> {
    const place = this._view.get('imgPos');
    const ids = this.gender === Gender.FEMALE ? LeaderWomanId : LeaderManId;
    const figure = new SpineSprite(SpineType.CHAR, ids[job], place.width / 2, place.height, FIGURE_SCALE, FIGURE_SCALE);
    // What opens waits for the figures that are in their place.
    this.chosen = place.addChild(figure);
    this.isCheering = false;
    await figure.createSpine();
    if (figure !== this.chosen) {
      figure.reclaim();
      return;
    }
    this.shown?.reclaim();
    this.shown = figure;
    void figure.playAction('idle');
  }

  /** The figure is glad to be chosen if it is there, then the leader is created. */
  private finish(): void {
    const figure = this.chosen;
    // A second tap during the cheer is ignored; a new choice clears the flag through createSpine.
    if (this.isCheering || !figure) return;
    this.isCheering = true;
    const create = () => {
      if (figure !== this.chosen) return;
      this.isCheering = false;
      void figure.playAction('idle');
      this.applyFunc(GameConst.GUILD_LEADER_SEL, this.job, this.gender);
    };
    // Without a skeleton there is nothing to animate, so the leader is created at once.
    if (figure.ske) void figure.playAction('Joy', 1, create);
    else create();
  }
}
