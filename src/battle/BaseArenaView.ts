import { BaseCombatView } from '#battle/BaseCombatView';
import type { BattleHud } from '#battle/BattleHud';
import { Progress } from '#battle/effects/Progress';
import { Outlook } from '#battle/looks/Outlook';
import { Spotlight } from '#battle/looks/Spotlight';
import { SkipJudge } from '#battle/SkipJudge';
import { leads, withLeader } from '#battle/withLeader';
import { BattlePos } from '#consts/BattlePos';
import { GameConst } from '#consts/GameConst';
import { pictureMemory } from '#engine/pictureMemory';
import { DESIGN_HEIGHT, stage } from '#engine/Stage';
import { Ease, tween } from '#engine/tween';
import type { ActRst } from '#model/ActRst';
import type { CharRecord } from '#model/CharRecord';
import type { JoinerInfo } from '#model/JoinerInfo';
import { readList } from '#model/readRecord';
import { lookAlike, rivalDyes } from '#model/rivalDyes';
import { toNumber } from '#rules/toNumber';
import type { UIButton } from '#ui/UIButton';
import type { UIComponent } from '#ui/UIComponent';
import { UIImage } from '#ui/UIImage';

const SKIP_AFTER = 60;
const TEAM_LIMIT = 3;
const FALLEN = 0x6a7280;
const SETTLE_MS = 900;

/** A duel: the player's side against another team or a boss, with both names above the field and a way to its end. */
export abstract class BaseArenaView extends BaseCombatView {
  protected override readonly panel: string = 'panelArena';
  override readonly outlook: Outlook = Outlook.NEAR;
  /** Whether one looks on from nearer when a blow counts. */
  _enableZoom = true;
  /** By how much the player sees the field from nearer when it opens. */
  protected readonly opensNearer: number = 1;
  /** Seconds until the player may skip the rest. */
  _skipTime = SKIP_AFTER;
  _skipListenerBound = false;
  /** The one that counts, and the one that can be tapped. */
  _btnSkipD: UIButton | null = null;
  _btnSkip: UIButton | null = null;
  readonly skipJudge = new SkipJudge(this);
  override readonly spotlight = new Spotlight(this);

  override initData(): void {
    super.initData();
    this._duration = 120;
    this._skipTime = SKIP_AFTER;
    this._skipListenerBound = false;
    this.skipJudge.reset();
    this.showSkipButtons();
  }

  override initUI(): void {
    super.initUI();
    this._btnSkipD = this._view!.find<UIButton>('btnSkipD');
    this._btnSkip = this._view!.find<UIButton>('btnSkip');
    this.showSkipButtons();
  }

  protected override createHud(): BattleHud | null {
    return null;
  }

  override createBase(): void {
    this.createBg();
    this.createSprite();
    this.settle();
  }

  /** The blow that has opened the field has thrown the player towards it. */
  private settle(): void {
    const { gameObjcetLayer: field, opensNearer } = this;
    if (opensNearer === 1) return;
    const way = new Progress(field, (share) => field.scale.set(opensNearer + share * (1 - opensNearer)));
    field.origin.set(stage.width / 2, DESIGN_HEIGHT / 2);
    way.share = 0;
    pictureMemory.whenSeen(() => tween(way).to({ share: 1 }, SETTLE_MS, Ease.cubicOut));
  }

  // ---- Both sides

  /** The strongest, in the order of their strength. A list within the limit stays as it is. */
  getPvpLimitedJoiners<T extends { id?: unknown; total?: unknown }>(
    list: T[] | null | undefined,
    limit = TEAM_LIMIT,
  ): T[] {
    const all = list ?? [];
    if (all.length <= limit) return all;
    const byPower = (a: T, b: T) => toNumber(b.total) - toNumber(a.total) || String(a.id).localeCompare(String(b.id));
    return [...all].sort(byPower).slice(0, limit);
  }

  /** Whoever leads, and the strongest of the others. */
  getPvpLimitedTeam(given: CharRecord[] | null | undefined, limit = TEAM_LIMIT): CharRecord[] {
    const list = withLeader(given);
    const others = list.filter((record) => !leads(record));
    return [...list.filter(leads), ...this.getPvpLimitedJoiners(others, limit)];
  }

  createLimitedLeft(limit = TEAM_LIMIT): Promise<void> {
    return this.leftSide.enterPartners(this.getPvpLimitedJoiners(this._userInfo.team, limit));
  }

  override createLeader(): Promise<void> {
    this.setArenaAvatarL(this.avatarOf(this._userInfo.leader));
    return this.leftSide.enterLeader();
  }

  override createRight(monsters: CharRecord[]): Promise<void> {
    const boss = readList(monsters).find(leads);
    if (boss) this.setArenaAvatarR(this.getPackageRes(String(boss.itemId)));
    return super.createRight(monsters);
  }

  /** Another player's team in place of monsters. */
  protected createOpponents(records: CharRecord[]): Promise<void> {
    const leader = readList(records).find(leads);
    if (leader) this.setArenaAvatarR(this.avatarOf(leader), true);
    const entering = this.rightSide.enterTeam(records);
    const rival = this.ranks.rightLeader;
    if (rival?.spine && lookAlike(rival.itemId, this._userInfo.leader?.itemId)) rival.spine.dyes = rivalDyes;
    return entering;
  }

  /** A story may begin when the enemies' leader stands at his post. */
  override rightPreBattle(joiner: JoinerInfo): void {
    super.rightPreBattle(joiner);
    if (joiner.leader === 1) this.applyFunc(GameConst.COMMON_PLAY_START_DRAMA);
  }

  // ---- Names and heads

  getArenaAvatarLoader(avatar: UIComponent | null): UIImage | null {
    return avatar?.find('loadAvatar', UIImage) ?? null;
  }

  setArenaAvatar(avatar: UIComponent | null, address: string, mirrored = false): void {
    const image = this.getArenaAvatarLoader(avatar);
    if (!avatar || !image) return;
    image.setAnchor(0.5);
    image.place(avatar.width, avatar.height);
    image.scale.x = mirrored ? -1 : 1;
    image.src = address;
    image.tint = 0xffffff;
  }

  /** A leader's head above the field pales when he falls. */
  override death(hit: ActRst): void {
    const { leader, pos } = hit.target;
    super.death(hit);
    const avatar = leader === 1 && this._view?.find(pos === BattlePos.LEFT ? 'cmpAvatarL' : 'cmpAvatarR');
    const image = avatar && this.getArenaAvatarLoader(avatar as UIComponent);
    if (image) image.tint = FALLEN;
  }

  setArenaAvatarL(address: string): void {
    this.setArenaAvatar(this._view?.find('cmpAvatarL') ?? null, address);
  }

  setArenaAvatarR(address: string, mirrored = false): void {
    this.setArenaAvatar(this._view?.find('cmpAvatarR') ?? null, address, mirrored);
  }

  setTeamNames(left?: string | null, right?: string | null): void {
    for (const [name, text] of [
      ['txtNameL', left],
      ['txtNameR', right],
    ] as const) {
      Object.assign(this._view?.find(name) ?? {}, { text: text ?? '' });
    }
  }

  private avatarOf(character: { itemId?: unknown } | null): string {
    return character ? this.getPackageRes(`avatar${character.itemId}`) : '';
  }

  // ---- Clock and skip

  override startJoinerAutoAtkNow(): void {
    this.skipJudge.reset();
    super.startJoinerAutoAtkNow();
    this.skipJudge.record();
  }

  override refreshCostTime(): void {
    this._duration--;
    this._skipTime--;
    this.updateAtkRampByTime();
    this.skipJudge.record();
    this.clock.show();
    this.showSkipButtons();
    if (this._duration > 0) return;
    if (this._timeUpNoAutoLose) this.clock.stop();
    else this.clock.runOut();
  }

  skip(): void {
    if (this._isEnd) return;
    this.finale.skip();
    if (this.skipJudge.leftWins) this.rightFail();
    else this.leftFail();
  }

  /** Where nothing follows there is nothing to skip then. */
  override setEnd(flag: boolean): void {
    super.setEnd(flag);
    this.showSkipButtons();
  }

  protected showSkipButtons(): void {
    const { _btnSkip, _btnSkipD, _skipTime } = this;
    const isOpen = _skipTime <= 0;
    const isOver = this._isEnd && !this._marchesOn;
    if (_btnSkipD) {
      _btnSkipD.visible = !isOpen && !isOver;
      _btnSkipD.title = `${this.getGameUI('common', 'skip')}(${Math.max(0, _skipTime)})`;
    }
    if (!_btnSkip) return;
    _btnSkip.visible = isOpen && !isOver;
    if (!isOpen || this._skipListenerBound) return;
    this._skipListenerBound = true;
    _btnSkip.onTap = () => this.skip();
  }
}
