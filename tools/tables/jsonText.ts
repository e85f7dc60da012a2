/**
 * Writes a value as JSON, keeping each object or array on one line if it fits this width and
 * otherwise breaking it into its members, which are then laid out the same way.
 */
const WIDTH = 120;

/** JSON with one value a line where it fits, so that a changed entry is one changed line. */
export function jsonText(value: unknown): string {
  return `${layOut(value, '', 0)}\n`;
}

/**
 * `before` is the room that the member's label takes on the line.
 */
function layOut(value: unknown, indent: string, before: number): string {
  const line = oneLine(value);
  // Strictly less leaves a column for the comma that may follow. A primitive can't be broken, so
  // it stays whole at any length.
  if (typeof value !== 'object' || value === null || indent.length + before + line.length < WIDTH) {
    return line;
  }
  const inner = `${indent}  `;
  if (Array.isArray(value)) {
    return `[\n${value.map((item) => inner + layOut(item, inner, 0)).join(',\n')}\n${indent}]`;
  }
  const members = Object.entries(value).map(([key, item]) => {
    const label = `${JSON.stringify(key)}: `;
    return inner + label + layOut(item, inner, label.length);
  });
  return `{\n${members.join(',\n')}\n${indent}}`;
}

function oneLine(value: unknown): string {
  if (Array.isArray(value)) {
    return `[${value.map(oneLine).join(', ')}]`;
  }
  if (typeof value === 'object' && value !== null) {
    const members = Object.entries(value).map(([key, item]) => `${JSON.stringify(key)}: ${oneLine(item)}`);
    // Without this case an empty object would come out with two spaces inside.
    return members.length ? `{ ${members.join(', ')} }` : '{}';
  }
  return JSON.stringify(value);
}
