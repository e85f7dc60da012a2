export type NameAndText = [name: string, desp: string];

/** The rows as entries under ids that count up from the first one. */
export function numbered<Row, Entry>(
  firstId: number,
  rows: Row[],
  entry: (row: Row, id: string, index: number) => Entry,
) {
  return Object.fromEntries(
    rows.map((row, index) => {
      const id = String(firstId + index);
      return [id, entry(row, id, index)];
    }),
  );
}

/** Entries of the common form: id, name, desp. */
export function named(firstId: number, rows: NameAndText[]) {
  return numbered(firstId, rows, ([name, desp], id) => ({ id, name, desp }));
}
