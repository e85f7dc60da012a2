/*
 * Presents the result of a break: the level reached, the leader's former abilities with their
 * gains counting up beside them, and a celebration with figure, turning rays and drums. `open`
 * fills the rows only when the user has a leader, then binds the buttons to this call's options
 * and starts the celebration. Tweens started in the window's name, the drums and the figure run on
 * until `close` ends them.
 */
import { SpineType } from '#consts/SpineType';
import { DrumArch } from '#display/DrumArch';
import { FigurePlace } from '#display/FigurePlace';
import { heroFigureOf } from '#display/hero';
import { shortNumber } from '#display/texts';
import { stopTweens, tween } from '#engine/tween';
import { BaseWin } from '#framework/BaseWin';
import { LangResService } from '#framework/LangResService';
import { WindowEffects } from '#framework/WindowEffects';
import type { UserInfo } from '#model/UserInfo';
import { type Abilities, type Ability, getLeaderAbilityValues, mapAbilities } from '#rules/leaderAbilities';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

export interface BreakRstOptions {
  title?: string;
  /**
   * Left undefined, it hides the gain beside the sense; a gain of 0 is still shown.
   */
  senseAdd?: unknown;
  beforeSense?: unknown;
  /** Bolts that the leader has outlived. */
  passCount?: number;
  /** The next break, when there is one. */
  goOn?: () => void;
  closeCallback?: () => void;
  closeCallbackObj?: unknown;
}

/**
 * `satisfies` makes the compiler demand a row for every ability, while `as const` keeps the exact
 * component names that `get` needs.
 */
const rows = {
  total: 'cmpTotal',
  hp: 'cmpHp',
  def: 'cmpDef',
  atk: 'cmpAtk',
  agility: 'cmpAgility',
  fortune: 'cmpFortune',
  wisdom: 'cmpWisdom',
} as const satisfies Record<Ability, string>;

const COUNT_SECONDS = 0.45;
const RAYS_MS = 60_000;
const DRUM_MS = 60;

/** What a break has made of the leader. */
export class BreakRstWin extends BaseWin {
  declare protected _view: ComponentMap['cmpBreakRstWin'];
  private figure!: FigurePlace;
  private drums!: DrumArch;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpBreakRstWin');
    this.figure = new FigurePlace(this._view.get('place'), SpineType.CHAR, 1, 0);
    this.drums = new DrumArch(this._view.get('cmpDrums'), { x: 320, y: 316, width: 262, height: 196 });
    const rays = this._view.get('imgRays');
    // With the origin in the middle the rays turn on the spot instead of swinging round their
    // corner.
    rays.origin.set(rays.width / 2, rays.height / 2);
  }

  override open(
    key: number,
    userInfo: UserInfo,
    toLv = 1,
    gains: Abilities = mapAbilities(() => 0),
    before?: Abilities,
    options: BreakRstOptions = {},
  ): void {
    super.open(key);
    const { _view } = this;
    this.fadeIn();
    _view.get('txtTitle').text = options.title || '突破成功';
    // A level without an entry in the language table is shown as its bare number.
    _view.get('txtCultLv').text = LangResService.getGameObjs<string>('cult')?.[toLv] ?? String(toLv);
    if (userInfo.leader) {
      this.showAbilities(gains, before ?? valuesBefore(userInfo, gains));
      this.showSense(userInfo, options);
    }
    this.bindButtons(options);
    this.celebrate(userInfo, options.passCount);
  }

  override close(...args: unknown[]): void {
    stopTweens(this);
    this.drums.stop();
    this.figure.leave();
    super.close(...args);
  }

  // ---- What was gained

  private showAbilities(gains: Abilities, before: Abilities): void {
    for (const [ability, name] of Object.entries(rows) as [Ability, (typeof rows)[Ability]][]) {
      this.showRow(name, shortNumber(before[ability]), gains[ability]);
    }
  }

  private showSense({ sense }: UserInfo, { senseAdd, beforeSense }: BreakRstOptions): void {
    const gain = toNumber(senseAdd);
    // Without a former value it is worked out backwards: sense 120 with a gain of 20 was 100. A
    // gain larger than the sense gives 0, not a negative number.
    const former = beforeSense === undefined ? Math.max(0, sense - gain) : toNumber(beforeSense);
    this.showRow('cmpSense', shortNumber(senseAdd === undefined ? sense : former), gain);
    this._view.get('cmpAbility').get('cmpSense').get('txtAdd').visible = senseAdd !== undefined;
  }

  private showRow(name: (typeof rows)[Ability] | 'cmpSense', value: string, gain: number): void {
    const row = this._view.get('cmpAbility').get(name);
    const format = (added: number) => ` +(${shortNumber(added)})`;
    row.get('txtVal').text = value;
    const text = row.get('txtAdd');
    // A count left running from an earlier `open` would go on writing its old numbers over the new
    // text.
    stopTweens(text);
    text.text = format(0);
    // The value stays at what it was before, and only the bracket counts, from +(0) up to the
    // gain. Zero or negative gains leave +(0) standing.
    if (gain > 0) WindowEffects.playNum4Text(text, 0, gain, COUNT_SECONDS, format);
  }

  // ---- Around it

  private bindButtons({ goOn, closeCallback, closeCallbackObj }: BreakRstOptions): void {
    const { _view } = this;
    // Whether there is a next break decides the page of buttons. Handlers are set anew on each
    // `open`, so they hold the callbacks of the latest call.
    _view.pages('way').selectedPage = goOn ? 'on' : 'out';
    const leave = () => {
      this.hide();
      closeCallback?.call(closeCallbackObj);
    };
    _view.get('btnExit').onTap = _view.get('btnLater').onTap = leave;
    // Going on does not call `closeCallback`; only the two leaving buttons do. The window hides
    // first, so `goOn` can open it again.
    _view.get('btnNext').onTap = () => {
      this.hide();
      goOn?.();
    };
  }

  private celebrate({ gender }: UserInfo, passCount?: number): void {
    const { _view } = this;
    this.figure.show(heroFigureOf(gender), 'Cute');
    const rays = _view.get('imgRays');
    rays.angle = 0;
    tween(rays, this).to({ angle: 360 }, RAYS_MS).loop();
    // A count of 0 still shows the drums, with none passed; only an undefined count hides them.
    _view.get('cmpDrums').visible = passCount !== undefined;
    this.drums.reset();
    // Bolts follow each other by 60 ms after a start of 200 ms, so bolt 3 is due at 380 ms.
    for (let bolt = 0; bolt < (passCount ?? 0); bolt++) this.drums.passLater(bolt, 200 + DRUM_MS * bolt);
  }
}

/** For whoever doesn't know how the leader was. */
function valuesBefore({ leader }: UserInfo, gains: Abilities): Abilities {
  const now = getLeaderAbilityValues(leader);
  // An ability now at 500 after a gain of 120 was 380; the floor of 0 holds when a gain exceeds
  // the present value.
  return mapAbilities((name) => Math.max(0, now[name] - gains[name]));
}
