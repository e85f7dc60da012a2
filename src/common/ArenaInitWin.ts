import { DuelGround } from '#battle/effects/DuelGround';
import { Landscape } from '#battle/effects/Landscape';
import { leads, withLeader } from '#battle/withLeader';
import { Clash, hasStaff, strikesFromAbove } from '#common/Clash';
import { versus } from '#common/versus';
import { ArenaType } from '#consts/ArenaType';
import type { ChallengeType } from '#consts/ChallengeType';
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { GlobalCfg } from '#consts/GlobalCfg';
import { SpineType } from '#consts/SpineType';
import { getEffectivePlayerHead } from '#display/avatar';
import { shortNumber } from '#display/texts';
import { DESIGN_HEIGHT, stage } from '#engine/Stage';
import { after, cancelTimer, type TimerId } from '#engine/timers';
import { App } from '#framework/App';
import { BaseSpriteView } from '#framework/BaseSpriteView';
import { fadeAway } from '#framework/fadeAway';
import { waitForAnswer } from '#framework/waitForAnswer';
import type { CharRecord } from '#model/CharRecord';
import { isAboveGround } from '#model/isAboveGround';
import type { JoinerInfo } from '#model/JoinerInfo';
import { type Id, readList, readText } from '#model/readRecord';
import { lookAlike, rivalDyes } from '#model/rivalDyes';
import { SpineObject } from '#model/SpineObject';
import { SpineSprite } from '#model/SpineSprite';
import type { UserInfo } from '#model/UserInfo';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { loadPicture } from '#ui/pictures';
import { createComponent } from '#ui/screens';
import type { UIComponent } from '#ui/UIComponent';
import { PACKAGE_ADDRESS, type UIImage } from '#ui/UIImage';
import type { UINode } from '#ui/UINode';

type Member = CharRecord | JoinerInfo;

/** Without them neither half shows. */
const PARTS = ['versusTeal', 'versusRed', 'versusEdge', 'versusClash'];
const SLOTS = ['cmpJoiner1', 'cmpJoiner2', 'cmpJoiner3', 'cmpJoiner4'] as const;
type Side = UIComponent<Record<(typeof SLOTS)[number], ComponentMap['versusJoiner']> & { imgPortrait: UIImage }>;

/** By how much the fight is late at the most when the sides don't come. */
const PATIENCE_MS = 1500;
/** Figures that are loaded by then come with their sides. */
const TOGETHER_MS = 250;
/** Nothing behind the two halves needs a shade. */
const NEVER_MS = 1e9;
const LONE_SIZE = 1.36;
/** The player's leader stands above the powers of his team, also when he leans forward. */
const OWN_SIZE = 0.92;
/** What he raises over his head stays below the powers of his team. */
const ABOVE_SIZE = { usual: 0.87, raised: 0.79, staff: 0.73 };
/** A figure's feet stand so far above the lower edge of its place. */
const FLOOR = 24;
/** They lean towards each other. */
const LEAN = 0.05;
/** What a monster lacks to this height, it stands higher by a share of. */
const [TALL, RISE] = [460, 0.5];
/** On a higher screen figures are larger, up to so much. */
const MOST_ROOM = 1.1;
/** How much larger than in a fight one sees them here. */
const nearness = { [SpineType.CHAR]: 3.9, [SpineType.MONSTER]: 4.4, [SpineType.OTHER]: 1 };

/** Both sides of a fight slide in and strike once; then the fight itself begins, and the window goes. */
export class ArenaInitWin extends BaseSpriteView {
  declare protected _view: ComponentMap['panelBossInit'];
  /** The window that it was opened from gives way. */
  protected override readonly secondShade = 0.94;
  protected readonly attackAfterMs: number = 430;
  protected readonly battleAfterMs: number = 1070;
  private _key = 0;
  private _userInfo!: UserInfo;
  private _monsters: CharRecord[] = [];
  private _rightType: ArenaType = ArenaType.BOSS;
  private _targetId: Id | undefined;
  private _targetName = '';
  /** As the player has read it before; 0 where he hasn't. */
  private _targetTotal = 0;
  private _challengeType: ChallengeType | undefined;
  private _boss: CharRecord | undefined;
  private _battleTransitioned = false;
  private _initTimeoutId: TimerId = 0;
  private _toTimeoutId: TimerId = 0;
  private _sidesTimeoutId: TimerId = 0;
  private _fadeTimeoutId: TimerId = 0;
  private _endWait = () => {};
  private clash!: Clash;
  private _leaderSke: SpineSprite | null = null;
  private _bossSke: SpineSprite | null = null;

  override open(
    key: number,
    userInfo: UserInfo,
    monsters: CharRecord[],
    rightType: ArenaType,
    targetId?: Id,
    total?: unknown,
    targetName = '',
    challengeType?: ChallengeType,
  ): void {
    super.open();
    this.clearTransitionTimeouts();
    versus.isPlaying = true;
    this._battleTransitioned = false;
    Object.assign(this, { _key: key, _userInfo: userInfo, _monsters: monsters, _rightType: rightType });
    Object.assign(this, { _targetId: targetId, _targetName: targetName, _challengeType: challengeType });
    this._boss = withLeader(monsters).find(leads);
    this._targetTotal = toNumber(total);
    this.createUI();
    // Until both sides come it keeps taps away, and no more.
    stage.addChild(this._view);
    this.awaitSides();
  }

  override close(...args: unknown[]): void {
    super.close(...args);
    versus.isPlaying = false;
    this.clearTransitionTimeouts();
    const isShown = this._view.get('cmpLeft').visible;
    if (isShown) this.hideModalPanel();
    if (isShown && this._battleTransitioned) {
      this.clash.part(() => this.reclaimFigures());
      return;
    }
    this._fadeTimeoutId = after(GlobalCfg.TWEEN_TIME, () => this.reclaimFigures());
    fadeAway(this._view);
  }

  /** Also before the panel shows. */
  override get isModal(): boolean {
    return true;
  }

  hide(): void {
    App.ViewManager.close(this._key);
  }

  // ---- Who fights whom

  createUI(): void {
    if (!this._view) {
      this._view = createComponent('panelBossInit');
      this.clash = new Clash(this._view);
    }
    this._view.fillStage();
    this.reclaimFigures();
    const [left, right] = [this._view.get('cmpLeft'), this._view.get('cmpRight')];
    left.get('txtLeader').text = this._userInfo.playerName;
    right.get('txtBoss').text = this.nameOfBoss();
    this.renderLeftTotal(left);
    this.renderRightTotal(right);
    this.compareTotals();
    this.showLeftSkeleton(left);
    this.showRightSkeleton(right);
  }

  private nameOfBoss(): string {
    if (!this._boss) return '';
    if (this._rightType !== ArenaType.BOSS && this._rightType !== ArenaType.ASSAULT) return this._targetName;
    const kind = this._rightType === ArenaType.BOSS ? EntityType.MONSTER : EntityType.PARTNER;
    return this.getGameObj(kind, String(this._boss.itemId)).name ?? '';
  }

  renderLeftTotal(side: Side): void {
    const { leader } = this._userInfo;
    const head = getEffectivePlayerHead(this._userInfo);
    this.renderTotal(side, this.ownTeam, (member) => `avatar${member === leader ? head : member.itemId}`);
  }

  private get ownTeam(): JoinerInfo[] {
    const { leader, team } = this._userInfo;
    return leader ? [leader, ...team] : team;
  }

  renderRightTotal(side: ComponentMap['versusRight']): void {
    const kind = this._rightType === ArenaType.BOSS ? '' : 'avatar';
    this.renderTotal(side, readList(this._monsters), ({ itemId }) => kind + itemId);
    // Whoever comes alone is to be seen anyway, and his power is that of his side.
    if (this.isLone) side.get('cmpJoiner1').visible = false;
  }

  private get isLone(): boolean {
    return readList(this._monsters).length === 1;
  }

  private renderTotal(side: Side, members: Member[], pictureOf: (member: Member) => string): void {
    for (const [i, name] of SLOTS.entries()) {
      const [slot, member] = [side.get(name), members[i]];
      slot.visible = !!member;
      if (!member) continue;
      headOf(side, name).src = this.getPackageRes(pictureOf(member));
      slot.get('txtVal').text = shortNumber(powerOf(member));
    }
  }

  private compareTotals(): void {
    const own = toNumber(this._userInfo.total) || sumOf(this.ownTeam);
    const other = this._targetTotal || sumOf(readList(this._monsters));
    const [left, right] = [this._view.get('cmpLeft'), this._view.get('cmpRight')];
    left.get('cmpTotal').get('txtVal').text = shortNumber(own);
    right.get('cmpTotal').get('txtVal').text = shortNumber(other);
    left.get('cmpStronger').visible = own > other;
    right.pages('team').selectedPage = this.isLone ? 'lone' : 'many';
    right.get('cmpStronger').visible = other > own;
  }

  showLeftSkeleton(side: ComponentMap['versusLeft']): void {
    const { leader } = this._userInfo;
    if (!leader) return;
    this._leaderSke = stand(side, side.get('loadLeader'), SpineType.CHAR, leader.itemId, 0.4);
    this._leaderSke.scale.set(OWN_SIZE * this._leaderSke.scale.x);
  }

  showRightSkeleton(side: ComponentMap['versusRight']): void {
    const [place, portrait] = [side.get('loadBoss'), side.get('imgPortrait')];
    portrait.origin.set(portrait.width / 2, 0);
    portrait.scale.x = -1;
    if (!this._boss) return;
    const id = String(this._boss.itemId);
    this._bossSke =
      this._rightType === ArenaType.BOSS
        ? stand(side, place, SpineType.MONSTER, id, 0.2)
        : stand(side, place, SpineType.CHAR, id, -0.4, 0.4);
    if (lookAlike(id, this._userInfo.leader?.itemId)) this._bossSke.dyes = rivalDyes;
    const raised = hasStaff(this._bossSke) ? 'staff' : 'raised';
    const size = this.isLone ? LONE_SIZE : ABOVE_SIZE[strikesFromAbove(this._bossSke) ? raised : 'usual'];
    this._bossSke.scale.set(size * this._bossSke.scale.x);
  }

  private reclaimFigures(): void {
    cancelTimer(this._fadeTimeoutId);
    this.clash.stop();
    this._leaderSke?.reclaim();
    this._bossSke?.reclaim();
    this._leaderSke = this._bossSke = null;
  }

  // ---- What happens

  /**
   * Neither side comes before its panel and heads are there. The figures come with them, or step in as soon as they are
   * loaded, and strike then. When that takes too long, the fight begins without them.
   */
  private awaitSides(): void {
    const sides: Side[] = [this._view.get('cmpLeft'), this._view.get('cmpRight')];
    this.clash.hide();
    const latest = PATIENCE_MS + this.attackAfterMs + this.battleAfterMs;
    const waiting = after(latest, () => this.toBattle());
    this._initTimeoutId = waiting;
    const endWait = waitForAnswer();
    this._endWait = () => {
      this._endWait = () => {};
      endWait();
    };
    this.prepareLand();
    const heads = sides.flatMap((side) => SLOTS.map((name) => headOf(side, name).src)).filter(Boolean);
    const pictures = Promise.all([...PARTS, ...heads.map((src) => src.replace(PACKAGE_ADDRESS, ''))].map(loadPicture));
    const figures = [this._leaderSke, this._bossSke].map((figure, i) => stepIn(figure, sides[i].get('imgPortrait')));
    // It may have begun, been closed or been opened anew meanwhile.
    const ifStillWaiting = (act: () => void) => () => {
      if (this._initTimeoutId === waiting) act();
    };
    this._sidesTimeoutId = after(TOGETHER_MS, () => void pictures.then(ifStillWaiting(() => this.showSides())));
    void Promise.all([pictures, ...figures]).then(ifStillWaiting(() => this.begin()));
  }

  /**
   * The fight needs everybody a moment later, also the two who still show here. Companions come here first, and are free
   * again by then.
   */
  private gatherTeams(): void {
    const { leader, team } = this._userInfo;
    const monsters = withLeader(this._monsters);
    const isMonster = this._rightType === ArenaType.BOSS;
    const kind = isMonster ? SpineType.MONSTER : SpineType.CHAR;
    const others = monsters.filter((one) => !leads(one)).map(({ itemId }) => readText(itemId));
    const [left, right] = this.clash.retinues;
    const own = team.map(({ itemId }) => itemId);
    const middle = { x: this._view.width / 2, y: this._view.height / 2 };
    const room = roomOf(this._view);
    left.gather(middle, room, SpineType.CHAR, own, 0.4, 0.4);
    right.gather(middle, room, kind, others, isMonster ? 0.2 : -0.4, isMonster ? 0.2 : 0.4);
    if (leader) void SpineObject.prepare(SpineType.CHAR, leader.itemId);
    if (this._boss) void SpineObject.prepare(kind, readText(this._boss.itemId));
  }

  /** A boss is fought where the player is already. */
  private prepareLand(): void {
    const { BOSS, ASSAULT } = ArenaType;
    if (this._rightType === BOSS) return;
    DuelGround.prepare();
    Landscape.prepare(this._rightType === ASSAULT ? readText(this._targetId) : GlobalCfg.DUEL_CITY_ID);
  }

  private begin(): void {
    this.clearTransitionTimeouts();
    this._initTimeoutId = after(this.attackAfterMs, () => this.showAtkAction());
    this.showSides();
    this.clash.strike([this._leaderSke, this._bossSke], this.attackAfterMs);
    this.gatherTeams();
  }

  private showSides(): void {
    if (this._view.get('cmpLeft').visible) return;
    this._endWait();
    this.showModalPanel(NEVER_MS);
    stage.addChild(this._view);
    this.effe();
  }

  effe(): void {
    this.clash.come([this._leaderSke, this._bossSke]);
  }

  showAtkAction(): void {
    this._toTimeoutId = after(this.battleAfterMs, () => this.toBattle());
  }

  /** Once for each opening. */
  toBattle(): void {
    if (this._battleTransitioned) return;
    this._battleTransitioned = true;
    this.clearTransitionTimeouts();
    this.startBattle();
    // Whoever took over may have opened it again already.
    if (this._battleTransitioned) this.hide();
  }

  protected startBattle(): void {
    const { _monsters, _targetId, _targetName, _challengeType } = this;
    const { Explore, Home, Dispatch } = ControllerConst;
    switch (this._rightType) {
      case ArenaType.BOSS:
        this.applyControllerFunc(Explore, GameConst.EXPLORE_TO_BOSS, _monsters);
        break;
      case ArenaType.ASSAULT:
        this.applyControllerFunc(Home, GameConst.HOME_TO_ASSAULT, readText(_targetId), _monsters);
        break;
      case ArenaType.ARENA:
        this.applyControllerFunc(Dispatch, GameConst.DISPATCH_TO_AREAN, _targetId, _monsters, _targetName);
        break;
      case ArenaType.CHALLENGE: {
        const kind: [ChallengeType?] = _challengeType ? [_challengeType] : [];
        this.applyControllerFunc(Dispatch, GameConst.DISPATCH_TO_CHALLENGE, _targetId, _monsters, _targetName, ...kind);
      }
    }
  }

  clearTransitionTimeouts(): void {
    cancelTimer(this._initTimeoutId);
    cancelTimer(this._toTimeoutId);
    cancelTimer(this._sidesTimeoutId);
    this._initTimeoutId = this._toTimeoutId = 0;
    this._endWait();
  }
}

const powerOf = (member: Member): number => toNumber(member.total) || AccessoryUtils.calTotal(member);

const sumOf = (members: Member[]): number =>
  members.slice(0, SLOTS.length).reduce((sum, member) => sum + powerOf(member), 0);

const headOf = (side: Side, slot: (typeof SLOTS)[number]) => side.get(slot).get('cmpAvatar').get('loadAvatar');

const roomOf = ({ height }: UINode): number => Math.min(MOST_ROOM, height / DESIGN_HEIGHT);

/** Puts a figure into the place; it shows as soon as it is loaded. */
function stand(side: Side, place: UINode, type: SpineType, id: string, scaleX: number, scaleY = scaleX): SpineSprite {
  const figure = new SpineSprite(type, id, 0, 0, scaleX, scaleY);
  const room = roomOf(side);
  const [middleX, middleY] = [side.width / 2, side.height / 2];
  const [x, y] = [place.x + place.width / 2, place.y + place.height - FLOOR];
  figure.scale.set(room * nearness[type]);
  figure.rotation = x < middleX ? LEAN : -LEAN;
  figure.position.set(middleX + room * (x - middleX), middleY + room * (y - middleY));
  side.addChildAt(figure, side.getChildIndex(place) + 1);
  void figure.playAction('idle');
  return figure;
}

/** Until the figure is whole, its portrait stands for it. */
async function stepIn(figure: SpineSprite | null, portrait: UIImage): Promise<void> {
  portrait.src = '';
  if (!figure) return;
  figure.visible = false;
  void loadPicture(figure.spineId).then((picture) => {
    if (picture && figure.parent && !figure.visible) portrait.src = figure.spineId;
  });
  if (!(await figure.createSpine())) return;
  const { skel, type, h } = figure.ske!;
  skel.shows = isAboveGround;
  // Else the sign would cover the face of a low one.
  if (type === SpineType.MONSTER) figure.y -= Math.max(0, TALL - h) * RISE * skel.scale.y * figure.scale.y;
  portrait.src = '';
  figure.visible = true;
}
