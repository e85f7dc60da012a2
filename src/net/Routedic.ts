/** The server's short codes for routes, shared by all clients. */
export class Routedic {
  private static codes = new Map<string, number>();
  /** Never emptied: a code of an earlier handshake stays readable. */
  private static readonly names = new Map<number, string>();

  static init(dict?: Record<string, number>): void {
    this.codes = new Map(Object.entries(dict ?? {}));
    for (const [name, code] of this.codes) this.names.set(code, name);
  }

  static getID(name: string): number | undefined {
    return this.codes.get(name);
  }

  static getName(code: number): string | undefined {
    return this.names.get(code);
  }
}
