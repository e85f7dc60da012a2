import { BattlePos } from '#consts/BattlePos';
import type { SpineType } from '#consts/SpineType';
import { Ease, tween } from '#engine/tween';
import type { JoinerInfo } from '#model/JoinerInfo';
import { isInNeed, LifeBar } from '#model/LifeBar';
import { SpineSprite } from '#model/SpineSprite';
import { createComponent } from '#ui/screens';
import type { UIProgressBar } from '#ui/UIProgressBar';

const GAP = 24;
/** Of the dead: it is gone before the record takes it off the stage. Over somebody's head it doesn't fall with him. */
const FADES = { over: { after: 0, ms: 130 }, elsewhere: { after: 230, ms: 240 } };
/** Brings the bone's height, which the figure's scale doesn't change, down to that of a character as battles show it. */
const DIZZY_BONE_OFFSET = 292;

/** What the stage shows of combatants. The records know it only by its type. */
export class JoinerDisplay {
  private readonly lives = new WeakMap<UIProgressBar, LifeBar>();

  constructor(
    /** Takes the clips of the timed debuffs off a figure. */
    readonly clearDebuffs: (spine: SpineSprite) => void,
  ) {}

  createSpine({ id, itemId, charType, quality }: JoinerInfo, scaleX: number, scaleY: number): SpineSprite {
    const spine = new SpineSprite(charType as SpineType, itemId, 0, 0, scaleX, scaleY);
    Object.assign(spine, { data: id, quality, isReady: true });
    return spine;
  }

  /** A full bar above the combatant's figure; by itself when there is none. */
  createHpBar(joiner: JoinerInfo): UIProgressBar {
    const bar = createComponent('progTHp');
    bar.pages('side').selectedPage = joiner.pos === BattlePos.RIGHT ? 'right' : 'left';
    bar.setAnchor(0.5);
    bar.scale.x = 0.6;
    Object.assign(bar, { label: 'ProgHp', min: 0, max: joiner.maxHp, value: joiner.maxHp });
    bar.position.set(0, hpBarY(joiner));
    joiner.spine?.addChild(bar);
    return bar;
  }

  /** The life that is left; at once when a number tells what it was. */
  showLife(joiner: JoinerInfo, life = joiner.hp, isTold = false): void {
    const { spine, hpBar: bar, hp, maxHp } = joiner;
    // Whoever is about to fall bends and breathes hard, whatever he does.
    spine?.bear(isInNeed(hp, maxHp) ? 'Weary' : null);
    if (!bar) return;
    const rest = bar.find('bar');
    if (rest && !life) rest.visible = false;
    const shown = this.lives.get(bar) ?? new LifeBar(bar);
    this.lives.set(bar, shown);
    shown.follow(life, isTold);
  }

  /** The deadly blow has come: nothing of the life is left, before the record feels it. */
  showEnd({ hpBar }: JoinerInfo): void {
    const bar = hpBar?.find('bar');
    if (bar) bar.visible = false;
  }

  hideHpBar({ hpBar, spine }: JoinerInfo): void {
    if (!hpBar) return;
    const { after, ms } = hpBar.parent === spine ? FADES.over : FADES.elsewhere;
    tween(hpBar).wait(after).to({ alpha: 0 }, ms, Ease.sineIn);
  }
}

function hpBarY({ spine, charType }: JoinerInfo): number {
  if (!spine?.ske) return -GAP;
  const { skel, h } = spine.ske;
  const height = h * skel.scale.y;
  if (charType === 'monster') return Math.ceil(-height - GAP);
  const bone = skel.bonePosition('Dizzy') ?? skel.bonePosition('dizzy');
  return Math.ceil(bone ? skel.y - bone.y + DIZZY_BONE_OFFSET : -0.45 * height - GAP);
}
