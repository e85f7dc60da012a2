/*
 * Lists the unions with their figures and a word for how they stand to the player's. open stores
 * the records and the player's own total and then sets the list's count, and the render callback
 * draws the rows from those fields. The word comes from gradeOf, which turns a numeric score into
 * a relationship.
 */
import { EntityType } from '#consts/EntityType';
import { GlobalCfg } from '#consts/GlobalCfg';
import { Relationship } from '#consts/Relationship';
import { nameOf, shortNumber } from '#display/texts';
import { BaseWin } from '#framework/BaseWin';
import { type Id, readList, readText } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

interface Union {
  unionId?: Id;
  charsVal?: NumberLike;
  city?: NumberLike;
  total?: NumberLike;
  relationship?: NumberLike;
}

const { ALLY, FRIENDLY, NEUTRAL, STRAINED, BAD, ENEMY } = Relationship;
/** From which score on. */
const grades: [from: number, grade: Relationship][] = [
  [160, ALLY],
  [120, FRIENDLY],
  [100, NEUTRAL],
  [80, STRAINED],
  [60, BAD],
];

export function gradeOf(score: number): Relationship {
  // The first match wins, so grades must run from the highest threshold down. A score of 130 fails
  // 160 and passes 120, which gives FRIENDLY. Below 60, and also for NaN, nothing matches and
  // ENEMY remains.
  return grades.find(([from]) => score >= from)?.[1] ?? ENEMY;
}

/** The unions, how strong they are and how they stand to the player's. */
export class UnionWin extends BaseWin {
  declare protected _view: ComponentMap['cmpUnion'];
  private unions: Union[] = [];
  private total = 0;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpUnion');
    this._view.get('btnClose').onTap = () => this.hide();
    const list = this._view.get('listUnion');
    list.itemFor = (index) => (index % 2 ? 'cmpUnionItemL2' : 'cmpUnionItemL');
    // Both row components are treated as one type here, so they need children of the same names.
    list.render = (index, row) => this.renderUnion(row as ComponentMap['cmpUnionItemL'], this.unions[index]);
  }

  override open(key: number, userInfo: UserInfo, unions: Union[]): void {
    super.open(key);
    // Set before the count, since rendering reads this.unions. Object.assign does not check these
    // types against the fields.
    Object.assign(this, { unions: readList(unions), total: userInfo.total });
    this._view.get('listUnion').count = this.unions.length;
    this.showWin(true);
  }

  private renderUnion(row: ComponentMap['cmpUnionItemL'], union: Union): void {
    const id = readText(union.unionId);
    const relationship = this.getGameObj<string>(EntityType.RELATIONSHIP, gradeOf(toNumber(union.relationship)));
    row.get('loadIcon').src = id;
    row.get('txtName').text = nameOf(EntityType.UNION, id);
    row.get('txtChar').text = toNumber(union.charsVal);
    row.get('txtCity').text = toNumber(union.city);
    row.get('txtRelationship').text = `[${relationship}]`;
    // The player's own union shows the total from the profile given to open, not the one in its
    // record.
    row.get('cmpTotal').get('txtTotal').text = shortNumber(id === GlobalCfg.PLAYER_UNION_ID ? this.total : union.total);
  }
}
