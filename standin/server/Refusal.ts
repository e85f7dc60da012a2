/** Thrown by a route that doesn't do what it was asked for; the player reads the code's text. */
export class Refusal extends Error {
  constructor(
    readonly code: number,
    /** Further fields of the answer, such as those that the text needs. */
    readonly fields: object = {},
  ) {
    super(`refused with code ${code}`);
  }

  get answer(): object {
    return { error: true, code: this.code, ...this.fields };
  }
}
