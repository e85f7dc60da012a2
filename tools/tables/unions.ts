type UnionRow = [id: string, name: string, leader: string, color: string];

/** The factions of the world map; the first one is the player's own. */
const UNIONS: UnionRow[] = [
  ['300001', '青云盟', '云不归', '#6DD5C9'],
  ['300002', '落霞宗', '霍东篱', '#DA9564'],
  ['300003', '黄沙会', '沙万里', '#DACA64'],
  ['300004', '沧浪阁', '江沉舟', '#6D8DC9'],
  ['300005', '赤焰门', '祝长明', '#DA6A64'],
  ['300006', '紫霄宫', '紫虚真人', '#DA6AC9'],
  ['300007', '万木谷', '木婆婆', '#6DD564'],
  ['300008', '玄铁堡', '铁无言', '#6D6A64'],
];

export function unions() {
  return Object.fromEntries(UNIONS.map(([id, name, leader, color]) => [id, { name, leader, color }]));
}
