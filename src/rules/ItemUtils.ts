import { EntityType } from '#consts/EntityType';
import { LangResService } from '#framework/LangResService';

/** A stat that a stone raises. */
interface StoneProp {
  type: string;
  val: number;
  unit: string;
}

/** Questions to the object table. */
export class ItemUtils {
  /** A field of the entry; none when the table lacks it. */
  static getVal<T = unknown>(kind: string, id: string | number, field: string): T | undefined {
    return LangResService.getGameObj<Record<string, T> | undefined>(kind, id)?.[field];
  }

  static getSvrType(kind: string, id: string | number): string | undefined {
    return ItemUtils.getVal(kind, id, 'sType');
  }

  static getClientType(kind: string, id: string | number): string | undefined {
    return ItemUtils.getVal(kind, id, 'type');
  }

  static getProps(props: StoneProp[]): string {
    return props.map(ItemUtils.getStoneParams).join('');
  }

  static getStoneParams({ type, val, unit }: StoneProp): string {
    return `${LangResService.getGameObj<string>(EntityType.STONE, type)}提升${val}${unit === 'percent' ? '%' : '点'}\n`;
  }

  /** The amount in a pack of coins or diamonds; none for other items. */
  static getGoldOrDiamondVal(itemId: string | number): number | undefined {
    const section = String(itemId).slice(0, 3);
    if (section === '701') return ItemUtils.getVal(EntityType.GOLD, itemId, 'val');
    if (section === '702') return ItemUtils.getVal(EntityType.DIAMOND, itemId, 'val');
    return undefined;
  }
}
