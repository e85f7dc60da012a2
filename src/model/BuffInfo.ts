/**
 * Pairs a buff's type with its amount; both can be changed.
 */
export class BuffInfo {
  constructor(
    public type: string,
    public val: number,
  ) {}
}
