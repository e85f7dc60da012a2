/*
 * Turns short rows of words into the skill entries of the object table. Each job has its list of
 * rows; a row's place in it gives the skill its id and its level, and the words in its third field
 * decide its kind, reach, side effect and look. `skills` walks the jobs, lets `numbered` count the
 * ids, and hands each row to `skill`, which builds the entry. Nothing is kept between calls, so
 * the same rows give the same table. Since place carries meaning, moving or inserting a row
 * changes the ids, and perhaps the levels, of those after it.
 */
import type { JoinerType } from '#consts/JoinerType';
import { numbered } from '#tools/tables/numbered';

/**
 * `play` tells in words how the skill plays: `all` reaches everyone, `heal` the own side, `fly` sends the common
 * projectile (in a colour; a wizard's is that of the light from his weapon), `own` one of its own, `top` and `bottom` place the strike; the last word is a side effect.
 */
type SkillRow = [name: string, desp: string, play: string];

/**
 * With 24 rows a job, the first 8 skills are of level 1, the next 8 of level 2 and the last 8 of
 * level 3.
 */
const SKILLS_PER_LEVEL = 8;
/**
 * The keys are the words a row may use, the values what the entry carries as `color`.
 */
const COLORS = { blue: 'Blue', green: 'Green', purple: 'Purple', red: 'Red' };
/** The share at which battles show the clips: those of areas are larger, and need fewer pixels a unit. */
const SCALES = { one: 0.7, all: 0.8 };
/**
 * These words go into the entry as they are, as `pos`.
 */
const PLACES = ['top', 'bottom'];
/**
 * A word found here becomes both the entry's `buff` and the type of its `prop`, so each has to be
 * a key of the buff table too; the table tests check that.
 */
const EFFECTS = ['crit', 'dizziness', 'weak', 'exhausted', 'poison', 'blood', 'cure'];

/** The first skill of each job is its default attack. */
const SKILLS: Record<JoinerType, SkillRow[]> = {
  enchanter: [
    ['惑心扇', '折扇轻摇，乱人心神。', 'fly'],
    ['缠丝咒', '无形丝线缠住手脚，令敌人力竭。', 'fly exhausted'],
    ['迷蝶舞', '紫蝶绕身而飞，看久了天旋地转。', 'fly purple dizziness'],
    ['噬心蛊', '蛊虫入体，片刻毒发。', 'poison'],
    ['镜花术', '敌人砍中的只是花影，自己却露了破绽。', 'weak'],
    ['汲灵诀', '取敌之气，补己之身。', 'fly green blood'],
    ['百鬼啼', '咒声如百鬼夜啼，众敌手足发软。', 'all exhausted'],
    ['灵珠击', '两枚浮珠绕身飞出，一前一后。', 'fly blue'],
    ['落花咒', '花瓣沾身即化，化作剧毒。', 'all poison'],
    ['离魂引', '引其魂魄离体片刻，任人宰割。', 'fly purple dizziness'],
    ['蛛网结', '地上结满蛛网，越挣越紧。', 'all bottom exhausted'],
    ['断念', '断其战意，护身之气随之而散。', 'weak'],
    ['朱砂符', '一点朱砂化符，破空而去，常中要害。', 'fly crit'],
    ['幻月', '头顶升起一轮假月，众敌仰头失神。', 'all top dizziness'],
    ['养魂术', '以敌之惊惧养己之魂。', 'fly green cure'],
    ['七情乱', '喜怒哀惧一时俱来，阵脚大乱。', 'all weak'],
    ['红莲咒', '脚下开出红莲，莲开即火起。', 'all bottom crit'],
    ['牵魂线', '一线牵两魂，彼消则此长。', 'fly purple blood'],
    ['千面', '在敌人眼中化作千张面孔。', 'dizziness'],
    ['黄粱一梦', '一梦百年，醒来仍在阵中。', 'all dizziness'],
    ['蚀骨香', '香气极淡，入骨极深。', 'all poison'],
    ['咫尺天涯', '一步之遥，敌人走了很久也没走到。', 'fly blue weak'],
    ['万蝶归心', '万蝶扑向敌阵，衔回点点生机。', 'all blood'],
    ['浮生若梦', '一扇扇开一场大梦，梦里刀剑皆真。', 'all top crit'],
  ],
  wizard: [
    ['凝光诀', '聚一点灵光，击于一处。', ''],
    ['春霖术', '细雨无声，为同伴疗伤。', 'all heal green'],
    ['离火诀', '指尖一点火，落地便燎原。', 'crit red'],
    ['寒冰刺', '冰锥自地下刺出，冻住护身之气。', 'bottom weak blue'],
    ['缚地藤', '藤蔓缠足，越缠越乏。', 'bottom exhausted green'],
    ['掌心雷', '一掌推出，雷声后至。', 'dizziness purple'],
    ['风刃', '无形之刃，专取要害。', 'crit green'],
    ['回春阵', '阵起草生，同伴伤势渐愈。', 'all heal green'],
    ['流沙陷', '大地化作流沙，众敌下陷难支。', 'all bottom weak'],
    ['冰封千里', '寒气漫过战场，众敌手足僵冷。', 'all exhausted blue'],
    ['甘露咒', '甘露自天而降，滴滴入伤。', 'all heal green'],
    ['九星连珠', '九点星光连成一线，落于一人。', 'top crit'],
    ['烈焰轮', '火轮滚过敌阵，留下一道焦痕。', 'all red'],
    ['玄水缚', '水索缠身，甲胄如无物。', 'weak blue'],
    ['惊雷引', '引天雷入阵，震得众敌站立不稳。', 'all top dizziness purple'],
    ['瘴雾', '绿雾弥漫，吸一口便中毒。', 'all poison green'],
    ['陨星术', '唤来一颗小星，砸向一人。', 'top crit red'],
    ['太阴寒光', '月华如霜，照得敌人抬不起手。', 'top exhausted blue'],
    ['雷池', '脚下电光流窜，一步也越不得。', 'all bottom dizziness purple'],
    ['万木逢春', '枯木发芽，倒下的人也站了起来。', 'all heal green'],
    ['焚天诀', '天边烧成一片，战场亮如白昼。', 'all top crit red'],
    ['引潮', '无水之地，忽闻潮声。', 'all weak blue'],
    ['日月同辉', '日月并出，伤敌亦养己。', 'all cure'],
    ['九天雷动', '九重天上同时雷动，无处可避。', 'all top crit purple'],
  ],
  warrior: [
    ['破风斩', '最朴实的一剑，练到极处也最难躲。', ''],
    ['断岳劈', '举剑过顶，一劈如山崩。', 'top'],
    ['回风扫', '旋身横扫，逼退身前众敌。', 'all'],
    ['铁壁撞', '以肩作盾撞入敌阵，令其头晕目眩。', 'dizziness'],
    ['裂甲击', '专攻甲缝，一击之后甲如纸薄。', 'weak'],
    ['饮血式', '伤敌一分，养己一分。', 'blood'],
    ['掷剑式', '长剑脱手而出，去而复返。', 'fly'],
    ['震地踏', '一脚踏碎地面，碎石四溅。', 'all bottom'],
    ['赤焰斩', '剑身燃起赤焰，隔空斩落。', 'fly crit'],
    ['沧浪剑', '剑气如浪，一叠高过一叠。', 'fly blue'],
    ['青龙探爪', '剑气化作青龙，探爪而下。', 'fly green weak'],
    ['怒血狂斩', '越战越怒，常有惊人一击。', 'crit'],
    ['千钧压顶', '自半空压下，以重剑叩敌头顶。', 'top dizziness'],
    ['断筋刺', '刺其腕脉，令敌人挥不动兵刃。', 'exhausted'],
    ['归鞘', '收剑的一瞬，四周剑光齐至。', 'all crit'],
    ['燎原势', '剑过之处，烈火成线。', 'all bottom'],
    ['紫电贯虹', '紫电随剑而走，直贯敌身。', 'fly purple crit'],
    ['山河一剑', '剑中有山河之重，无人能接其锋。', 'weak'],
    ['血战八方', '以寡敌众，愈战愈勇。', 'all blood'],
    ['镇岳', '以剑镇山，山下众敌俯首。', 'all top dizziness'],
    ['斩龙诀', '传说斩过恶龙的剑诀，只有一式。', 'crit'],
    ['先登', '一骑当先，直破中军。', 'fly weak'],
    ['不动如山', '任他刀剑加身，我自岿然。', 'cure'],
    ['天地无锋', '无锋之剑，天地皆可斩。', 'all crit'],
  ],
  archer: [
    ['穿云箭', '一箭破云，箭啸先于箭至。', 'own'],
    ['连珠箭', '三箭首尾相接，如珠落盘。', 'fly'],
    ['追魂矢', '箭随敌转，避无可避。', 'own crit'],
    ['流星箭', '箭尾拖火，如流星坠地。', 'own'],
    ['淬毒箭', '箭头淬了蛇毒，入肉即发。', 'fly poison'],
    ['回旋羽', '绕过盾牌，从背后而来。', 'own weak'],
    ['箭雨', '仰天一射，箭落如雨。', 'all top'],
    ['缚足箭', '箭带藤索，缠住双腿。', 'fly exhausted'],
    ['寒霜箭', '箭过处霜花满地，甲叶脆如薄冰。', 'fly weak'],
    ['双飞燕', '两箭分飞，又在敌身后相会。', 'fly crit'],
    ['惊弦', '只闻弦响，敌已失神。', 'dizziness'],
    ['贯日', '白虹贯日，一箭穿心。', 'own crit'],
    ['落雁式', '专射飞鸟的手法，用来对付人也一样。', 'fly top'],
    ['百步穿杨', '百步之外，箭中柳叶。', 'fly crit'],
    ['飞蝗阵', '箭多如蝗，遮天蔽日。', 'all'],
    ['碎星矢', '箭头炸开，毒砂四溅。', 'all poison'],
    ['青鸾引', '箭声如鸾鸣，听者忘了举盾。', 'fly weak'],
    ['破甲锥', '三棱箭头，专破重甲。', 'fly weak'],
    ['噬血羽', '箭羽饮血则红，射手随之精神一振。', 'fly blood'],
    ['星落长河', '满天星子，一齐落下。', 'all top crit'],
    ['无影箭', '有声无影，中箭者四顾茫然。', 'fly dizziness'],
    ['逐月', '追着月亮射出的一箭，至今没有落地。', 'fly crit'],
    ['千羽归林', '千羽齐发，如倦鸟归林。', 'all bottom exhausted'],
    ['射落九天', '相传能将天上的日头射落。', 'all top crit'],
  ],
};

/**
 * Ids count up by one from here: the wizard's second row is 302002. The numbers are a thousand
 * apart, so a job's list can grow at its end without running into the next job's ids.
 */
const FIRST_IDS: Record<JoinerType, number> = { enchanter: 301001, wizard: 302001, warrior: 303001, archer: 304001 };

/**
 * Puts the entries of the four jobs into one flat object keyed by id. The job is no level of its
 * own there; it remains in each entry as `actor`.
 */
export function skills() {
  // `Object.keys` is typed as plain strings, so the cast is needed to look up `FIRST_IDS` and
  // `SKILLS` by job.
  const jobs = Object.keys(SKILLS) as JoinerType[];
  return Object.fromEntries(
    jobs.flatMap((job) =>
      Object.entries(numbered(FIRST_IDS[job], SKILLS[job], (row, id, index) => ({ id, ...skill(job, row, index) }))),
    ),
  );
}

/**
 * Reads the words of `play` wherever they stand, so 'crit red' works as well as 'fly crit'; a word
 * that no list knows changes nothing. The enchanter's third row, 'fly purple dizziness' at index
 * 2, becomes an attack of level 1 on one target, with `flight` true, colour Purple, scale 0.7 and
 * a dizziness `prop` of 4.
 */
function skill(actor: JoinerType, [name, desp, play]: SkillRow, index: number) {
  const words = play.split(' ');
  // Index 7 still gives level 1, index 8 gives level 2. The level also sets the strength of the
  // side effect: 2 + 2 * lv is 4, 6 and 8 for levels 1 to 3.
  const lv = Math.floor(index / SKILLS_PER_LEVEL) + 1;
  const isHeal = words.includes('heal');
  const isForAll = words.includes('all');
  const isOwnClip = words.includes('own');
  // The order of `EFFECTS` decides, not that of the row: were a row to name two effects, the one
  // listed first there would win and the other be dropped.
  const effect = EFFECTS.find((id) => words.includes(id));
  const color = Object.entries(COLORS).find(([word]) => words.includes(word))?.[1];
  const pos = PLACES.find((place) => words.includes(place));
  // `pos`, `prop` and `color` are spread in only when found, so an entry without them lacks the
  // key altogether. Healing sets `type` to 'def' and `buff` to 'hp' ahead of any effect: 'all heal
  // green' gives range 'all', colour Green and no `prop`. An `own` clip also counts as flying,
  // though its row doesn't say `fly`.
  return {
    name,
    desp,
    lv,
    type: isHeal ? 'def' : 'atk',
    actor,
    obj: isOwnClip,
    ...(pos && { pos }),
    range: isForAll ? 'all' : 'point',
    ...(effect && { prop: { type: effect, val: 2 + 2 * lv } }),
    buff: isHeal ? 'hp' : (effect ?? 'none'),
    ...(color && { color }),
    flight: isOwnClip || words.includes('fly'),
    once: true,
    scale: isForAll ? SCALES.all : SCALES.one,
  };
}
