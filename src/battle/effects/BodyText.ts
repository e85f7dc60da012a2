import type { Container, PointData } from 'pixi.js';
import { heightOf } from '#battle/effects/figurePoints';
import { type Box, freePlace, within } from '#battle/effects/freePlace';
import { pinToTop } from '#battle/effects/pins';
import { SpineType } from '#consts/SpineType';
import { platform } from '#engine/platform';
import type { Skeleton } from '#engine/skeleton/Skeleton';
import { ticker } from '#engine/Ticker';
import { Ease, stopTweens, tween } from '#engine/tween';
import type { SpineSprite } from '#model/SpineSprite';
import type { UIComponent } from '#ui/UIComponent';
import type { UIDigits } from '#ui/UIDigits';

const SWELL_MS = 60;
const [SMALL, SWELL] = [0.85, 1.15];
const SHRINK_MS = 110;
/** It shrinks to such a share when it goes: the next one may stand there already. */
const FADE = { ms: 120, forAnotherMs: 35, size: 0.6 };
/** All but the one that counts most of its kind. */
const [MINOR, IN_DARK] = [0.94, 0.8];
/** Of a figure: a number on whoever stands far away is hardly smaller, since its size tells how much it is. */
const [USUAL_SIZE, SMALLER] = [1.5, 0.2];
/** Whoever is so far away has left it behind, and so long it takes to read it. */
const AWAY = { far: 60, readMs: 240 };
/** Around it, also while the player looks on from nearer. */
const GAP = { across: 36, down: 4 };
/** Of a line's height, what its digits take. */
const DIGITS = 0.7;
/** So far out from the middle of the body, as a share of its height. */
const OUTWARDS = 0.1;
/** So many of a kind can be read at a time. What counts nothing has room only beside a few others of any kind. */
const MOST = 2;
const FEW = 3;
const AT_ONCE_MS = 40;
/** The bone that carries a figure's body. */
const TRUNKS = ['chest', 'trunk', 'body', 'coils', 'shell', 'sleeves'];

/** Only their texts count for now; without any, all. */
let lit: readonly SpineSprite[] = [];

/** A text on somebody's own body, and on nobody's face. */
export class BodyText {
  private static shown: BodyText[] = [];
  private readonly field: Container;
  /** How much it counts beside others; without one it stands for itself. */
  weight: number | null = null;
  /** Only texts of one kind are compared. */
  kind: unknown = null;
  /** It goes for no other one. */
  isVital = false;
  private box: Box | null = null;
  private width = 0;
  private size = 1;
  private writtenAt = 0;
  private endsAt = 0;
  /** Where the figure stood. */
  private readonly post: PointData;
  private readonly wasOut: boolean;
  /** Where its trunk was when it died. */
  private death: PointData | null = null;
  private onEnd: (() => void) | undefined;

  /** As shares of the figure's height: how high it stands, and how far outwards from the middle. */
  constructor(
    private readonly view: UIComponent<{ txtVal: UIDigits }>,
    private readonly figure: SpineSprite,
    private level: number,
    private out = OUTWARDS,
  ) {
    // On the field nobody who stands in front covers it, and it outlasts whoever dies of the blow.
    this.field = figure.parent ?? figure;
    view.setAnchor(0.5);
    Object.assign(view, { alpha: 0, label: figure.label });
    this.field.addChild(view);
    pinToTop(this.field, view);
    this.post = { x: figure.x, y: figure.y };
    this.wasOut = figure.isOut;
    BodyText.shown = [...BodyText.shown, this];
    ticker.add(BodyText.followAll);
  }

  private static readonly followAll = (): void => {
    const { shown } = BodyText;
    for (let i = 0; i < shown.length; i++) shown[i].follow();
    BodyText.part();
  };

  /** Where two have come to lie over one another, the one that counts less goes, or the older one. */
  private static part(): void {
    const { shown } = BodyText;
    for (let i = 1; i < shown.length; i++) {
      for (let j = 0; j < i; j++) {
        if (!shown[i].covers(shown[j])) continue;
        shown[outweighs(shown[j], shown[i]) ? i : j].fade();
        return;
      }
    }
  }

  static isOn(figure: SpineSprite, kind?: unknown): boolean {
    for (const one of BodyText.shown)
      if (one.figure === figure && (kind === undefined || one.kind === kind)) return true;
    return false;
  }

  /** He has been struck after all: no word says anything else. */
  static hush(figure: SpineSprite): void {
    for (const one of BodyText.shown) if (one.figure === figure && one.kind === null && one.weight === 0) one.fade();
  }

  /** A number of another kind goes for one of this kind, unless it has stood for less than the time. */
  static takeTurns(figure: SpineSprite, kind: unknown, ms: number): boolean {
    const other = BodyText.shown.find((one) => one.figure === figure && one.kind !== null && one.kind !== kind);
    if (other && platform.now() - other.writtenAt < ms) return false;
    other?.fade(FADE.forAnotherMs);
    return true;
  }

  /** Whoever has gone takes his numbers along. */
  static leave(figure: SpineSprite): void {
    for (const one of BodyText.shown) if (one.figure === figure) one.fade();
  }

  /** Whether the field has room for one that counts so much. The one that counts least goes for it. */
  static makeRoom({ parent, ske }: SpineSprite, weight: number, kind: unknown = null): boolean {
    // Whom one spell strikes at once are few if they are people: of each one sees what it has done.
    const since = ske?.type === SpineType.MONSTER ? Number.POSITIVE_INFINITY : platform.now() - AT_ONCE_MS;
    let [all, count] = [0, 0];
    let least: BodyText | null = null;
    for (const one of BodyText.shown) {
      if (one.field !== parent || one.writtenAt >= since) continue;
      all++;
      if (one.kind !== kind) continue;
      count++;
      if (!one.isVital && (!least || outweighs(least, one))) least = one;
    }
    if (!weight) return all < FEW;
    if (count < MOST) return true;
    if (!least || (least.weight ?? 1) >= weight) return false;
    least.fade();
    return true;
  }

  /** While some figures stand in the light, only their texts are to be read. */
  static light(...figures: SpineSprite[]): void {
    lit = figures;
    for (const one of BodyText.shown) if (one.field === figures[0]?.parent) one.stand();
  }

  /** Of all on the field the one that counts most. */
  private get leads(): boolean {
    return !this.isInDark && !BodyText.shown.some((one) => this.isLike(one) && !one.isInDark && outweighs(one, this));
  }

  private get isInDark(): boolean {
    return lit[0]?.parent === this.field && !lit.includes(this.figure);
  }

  private isLike({ field, kind }: BodyText): boolean {
    return field === this.field && kind === this.kind;
  }

  /** From the next writing on. Below 0 it lies on the ground before him. */
  standAt(level: number, out = 0): void {
    if (level === this.level) return;
    this.level = level;
    this.out = out;
    this.box = null;
    // He may have moved since the last one.
    this.post.x = this.figure.x;
    this.post.y = this.figure.y;
  }

  /** Writes it, perhaps anew, and calls when it has stood for the time. */
  write(text: string, size: number, ms: number, onEnd?: () => void): void {
    const { view, figure } = this;
    this.onEnd = onEnd;
    const digits = view.get('txtVal');
    digits.text = text;
    const scale = size * USUAL_SIZE * (figure.scale.y / USUAL_SIZE) ** SMALLER;
    const width = digits.textWidth * scale * SWELL + GAP.across;
    // Once there, it stays.
    this.box ??= this.findPlace(width, digits.textHeight * scale + GAP.down);
    this.width = width;
    this.size = scale;
    this.writtenAt = platform.now();
    this.endsAt = this.writtenAt + SWELL_MS + SHRINK_MS + ms;
    this.follow();
    if (!view.alpha && this.isHidden) {
      this.fade();
      return;
    }
    // It is there with the blow, and swells from then on.
    if (!view.alpha) view.scale.set(scale * SMALL);
    view.alpha = 1;
    if (this.leads) for (const one of BodyText.shown) if (one !== this && this.isLike(one)) one.stand();
    this.stand(SWELL);
  }

  private findPlace(width: number, height: number): Box {
    const { figure, field, level, out } = this;
    const others = BodyText.shown.flatMap((one) => (one.box && one.field === field ? one.box : []));
    return freePlace(figure, field, { width, height }, level, out, others);
  }

  /** Nothing is written beneath what counts more. */
  private get isHidden(): boolean {
    return BodyText.shown.some((one) => one !== this && one.covers(this) && outweighs(one, this));
  }

  private covers({ view, field, width, box }: BodyText): boolean {
    if (field !== this.field || !box || !this.box) return false;
    const across = (width + this.width) / 2 - GAP.across;
    const down = (DIGITS * (box.height + this.box.height)) / 2;
    return Math.abs(view.x - this.view.x) < across && Math.abs(view.y - this.view.y) < down;
  }

  /** Large or small, until its time is over. */
  private stand(swell = 1): void {
    const { view, leads, endsAt } = this;
    const scale = this.size * (leads ? 1 : this.isInDark ? IN_DARK : MINOR);
    stopTweens(view);
    tween(view)
      .to({ scale: scale * swell }, SWELL_MS, Ease.sineOut)
      .to({ scale }, SHRINK_MS, Ease.sineOut)
      .wait(endsAt - platform.now() - SWELL_MS - SHRINK_MS)
      .call(() => this.fade());
  }

  /** It goes along with the body, but not with whoever leaps away: once it has been read, it goes then. */
  private follow(): void {
    const { view, figure, field, post, box, width, level } = this;
    const skel = figure.ske?.skel;
    if (!box || !skel || view.destroyed) return;
    // In each frame: plain values leave no garbage.
    // Over the head of whoever dies it stays: thrown up with him it would count as another one's.
    const staysOver = figure.isDead && level > 1;
    let x = box.x + (staysOver ? 0 : (skel.x + skel.rotation * level * heightOf(figure)) * figure.scale.x);
    let { y } = box;
    if (!figure.isOut || figure.isDead || this.wasOut) {
      x += figure.x - post.x;
      y += figure.y - post.y;
    } else if (Math.abs(figure.x - post.x) > AWAY.far && platform.now() - this.writtenAt > AWAY.readMs) {
      this.fade();
      return;
    }
    if (level < 0) {
      view.position.set(within(x, width, field), y);
      return;
    }
    if (figure.isDead && !staysOver) {
      const trunk = trunkOf(skel);
      this.death ??= { ...trunk };
      x += (trunk.x - this.death.x) * skel.scale.x * figure.scale.x;
      y -= (trunk.y - this.death.y) * skel.scale.y * figure.scale.y;
    }
    // Whoever lies at the lower edge would take half of it out of sight.
    const ground = field === figure ? 0 : figure.y;
    view.position.set(within(x, width, field), Math.min(y, ground - box.height / 2));
  }

  fade(ms = FADE.ms): void {
    const { view, onEnd } = this;
    BodyText.shown = BodyText.shown.filter((one) => one !== this);
    if (!BodyText.shown.length) ticker.remove(BodyText.followAll);
    stopTweens(view);
    tween(view)
      .to({ alpha: 0, scale: FADE.size * view.scale.x }, ms)
      .call(() => view.destroy({ children: true }));
    onEnd?.();
  }
}

const trunkNow = { x: 0, y: 0 };

/** Until it is asked again. */
function trunkOf(skel: Skeleton): PointData {
  for (const name of TRUNKS) if (skel.bonePosition(name, trunkNow)) return trunkNow;
  trunkNow.x = trunkNow.y = 0;
  return trunkNow;
}

function outweighs(one: BodyText, other: BodyText): boolean {
  if (one.isVital !== other.isVital) return one.isVital;
  return one.weight !== null && other.weight !== null && one.weight > other.weight;
}
