/*
 * Turns the table of skills into clips, keyed by actor and id. A skill's name picks an effect and
 * an ink, and its range, position and scale decide how far the effect is shifted from the point
 * where the clip is shown. The shift is worked out once, while the module loads; the effect itself
 * runs at each call of `draw` with the share of time that has passed.
 */
import { butterflies, mist, ripples, souls, whirl } from '#tools/figures/clips/air';
import type { Clip } from '#tools/figures/clips/Clip';
import {
  arrowRain,
  blessing,
  flames,
  lotus,
  moonfall,
  petalRain,
  rocks,
  spikes,
  starRain,
  swordRain,
  wave,
} from '#tools/figures/clips/ground';
import { type InkName, inks } from '#tools/figures/clips/paint';
import { flyingArrow } from '#tools/figures/clips/projectiles';
import {
  bonds,
  burst,
  claw,
  cross,
  type Effect,
  fallingSword,
  flurry,
  seal,
  slash,
  thunderbolt,
} from '#tools/figures/clips/strikes';
import { place } from '#tools/pictures/drawing/svg';
import { skills as table } from '#tools/tables/skills';

const DRAWINGS = 10;
/** A body's height in battle. */
const BODY = 116;
/** How high above the feet the game puts the strike on a single target. */
const anchors: Record<string, number> = { top: BODY, middle: BODY / 6, bottom: 0 };
/**
 * Drawn from the feet upwards, so they need no lift. An effect that isn't listed here counts as
 * centred on its origin and is raised by half a body. The lookup compares functions by identity.
 */
const onGround: Effect[] = [
  ...[flames, spikes, rocks, lotus, wave, blessing, moonfall, thunderbolt, fallingSword],
  ...[arrowRain, swordRain, petalRain, starRain],
];

/** By the skill's name. */
const effects: Record<string, [Effect, InkName]> = {
  惑心扇: [ripples, 'violet'],
  缠丝咒: [bonds, 'violet'],
  迷蝶舞: [butterflies, 'violet'],
  噬心蛊: [mist, 'venom'],
  镜花术: [petalRain, 'rose'],
  汲灵诀: [souls, 'jade'],
  百鬼啼: [souls, 'shadow'],
  灵珠击: [burst, 'water'],
  落花咒: [petalRain, 'rose'],
  离魂引: [souls, 'violet'],
  蛛网结: [bonds, 'steel'],
  断念: [seal, 'indigo'],
  朱砂符: [seal, 'blood'],
  幻月: [moonfall, 'violet'],
  养魂术: [souls, 'leaf'],
  七情乱: [ripples, 'rose'],
  红莲咒: [lotus, 'blood'],
  牵魂线: [bonds, 'rose'],
  千面: [souls, 'indigo'],
  黄粱一梦: [mist, 'gold'],
  蚀骨香: [mist, 'violet'],
  咫尺天涯: [whirl, 'water'],
  万蝶归心: [butterflies, 'rose'],
  浮生若梦: [lotus, 'violet'],

  凝光诀: [burst, 'moon'],
  春霖术: [blessing, 'jade'],
  离火诀: [flames, 'fire'],
  寒冰刺: [spikes, 'ice'],
  缚地藤: [bonds, 'leaf'],
  掌心雷: [thunderbolt, 'water'],
  风刃: [cross, 'jade'],
  回春阵: [blessing, 'leaf'],
  流沙陷: [rocks, 'earth'],
  冰封千里: [spikes, 'ice'],
  甘露咒: [blessing, 'water'],
  九星连珠: [starRain, 'gold'],
  烈焰轮: [flames, 'fire'],
  玄水缚: [bonds, 'water'],
  惊雷引: [thunderbolt, 'indigo'],
  瘴雾: [mist, 'venom'],
  陨星术: [starRain, 'fire'],
  太阴寒光: [moonfall, 'ice'],
  雷池: [thunderbolt, 'water'],
  万木逢春: [blessing, 'gold'],
  焚天诀: [flames, 'blood'],
  引潮: [wave, 'water'],
  日月同辉: [moonfall, 'gold'],
  九天雷动: [thunderbolt, 'violet'],

  破风斩: [slash, 'steel'],
  断岳劈: [fallingSword, 'gold'],
  回风扫: [whirl, 'steel'],
  铁壁撞: [burst, 'gold'],
  裂甲击: [cross, 'gold'],
  饮血式: [slash, 'blood'],
  掷剑式: [cross, 'steel'],
  震地踏: [rocks, 'earth'],
  赤焰斩: [slash, 'fire'],
  沧浪剑: [wave, 'water'],
  青龙探爪: [claw, 'jade'],
  怒血狂斩: [flurry, 'blood'],
  千钧压顶: [fallingSword, 'steel'],
  断筋刺: [claw, 'steel'],
  归鞘: [flurry, 'moon'],
  燎原势: [flames, 'fire'],
  紫电贯虹: [cross, 'violet'],
  山河一剑: [slash, 'jade'],
  血战八方: [flurry, 'blood'],
  镇岳: [fallingSword, 'earth'],
  斩龙诀: [cross, 'fire'],
  先登: [slash, 'gold'],
  不动如山: [seal, 'gold'],
  天地无锋: [swordRain, 'steel'],

  穿云箭: [flyingArrow, 'ice'],
  连珠箭: [burst, 'gold'],
  追魂矢: [flyingArrow, 'violet'],
  流星箭: [flyingArrow, 'fire'],
  淬毒箭: [mist, 'venom'],
  回旋羽: [flyingArrow, 'jade'],
  箭雨: [arrowRain, 'gold'],
  缚足箭: [bonds, 'leaf'],
  寒霜箭: [spikes, 'ice'],
  双飞燕: [cross, 'steel'],
  惊弦: [ripples, 'gold'],
  贯日: [flyingArrow, 'gold'],
  落雁式: [arrowRain, 'steel'],
  百步穿杨: [burst, 'leaf'],
  飞蝗阵: [arrowRain, 'earth'],
  碎星矢: [burst, 'venom'],
  青鸾引: [ripples, 'jade'],
  破甲锥: [burst, 'steel'],
  噬血羽: [burst, 'blood'],
  星落长河: [starRain, 'moon'],
  无影箭: [cross, 'shadow'],
  逐月: [moonfall, 'moon'],
  千羽归林: [arrowRain, 'leaf'],
  射落九天: [starRain, 'fire'],
};

type Skill = ReturnType<typeof table>[string];

/**
 * Runs while the module loads, so the constants above must come before it; the two functions below
 * are hoisted and may follow.
 */
export const skills: Record<string, Clip> = Object.fromEntries(
  Object.entries(table()).map(([id, skill]) => [`${skill.actor}/${id}`, clipOf(skill)]),
);

function clipOf(skill: Skill): Clip {
  // A name without an entry still gets a clip: a golden burst.
  const [effect, ink] = effects[skill.name] ?? [burst, 'gold'];
  // Divided by the scale so that the shift comes out in battle units once the clip is enlarged: 58
  // at a scale of 2 becomes 29 here. A skill with `obj` set is drawn unshifted.
  const y = skill.obj ? 0 : anchorAbove(skill, effect) / skill.scale;
  return { drawings: DRAWINGS, draw: (share) => place(effect(share, inks[ink]), { y }) };
}

/** How far the effect's place on the body lies below the point at which the game shows the clip. */
function anchorAbove({ range, pos = 'middle' }: Skill, effect: Effect): number {
  // With range `all` the position is ignored and the anchor is at the feet. Otherwise `pos` must
  // be a key of `anchors`, or the shift becomes NaN.
  const anchor = range === 'all' ? 0 : anchors[pos];
  // Positive moves down. For `top`, a ground effect goes 116 down to the feet and a centred one 58
  // down to mid-body; for `bottom`, a centred one goes 58 up.
  return anchor - (onGround.includes(effect) ? 0 : BODY / 2);
}
