import { mkdir, readFile, writeFile } from 'node:fs/promises';

/** The oldest web view that the game runs in. */
export const WEB_VIEW = 'chrome93';

const PAGE_TYPES = `node_modules/@typescript/typescript-${process.platform}-${process.arch}/lib/lib.dom.d.ts`;

/** Functions of a page that it lacks, as far as it takes to tell their declarations from all others. */
const page = [
  'structuredClone',
  'AbortSignal.any(signals',
  'AbortSignal.timeout(',
  'AbortSignal.prototype.throwIfAborted(',
  'Blob.prototype.bytes(',
  'CanvasRenderingContext2D.prototype.createConicGradient(',
  'CanvasRenderingContext2D.prototype.roundRect(',
  'Document.parseHTMLUnsafe(',
  'Document.prototype.caretPositionFromPoint(',
  'Document.prototype.startViewTransition(',
  'Element.prototype.checkVisibility(',
  'Element.prototype.getHTML(',
  'Element.prototype.moveBefore(',
  'Element.prototype.setHTMLUnsafe(',
  'HTMLDialogElement.prototype.requestClose(',
  'HTMLElement.prototype.hidePopover(',
  'HTMLElement.prototype.showPopover(',
  'HTMLElement.prototype.togglePopover(',
  'HTMLInputElement.prototype.showPicker(',
  'Headers.prototype.getSetCookie(',
  'Response.json(data',
  'Selection.prototype.getComposedRanges(',
  'StorageManager.prototype.getDirectory(',
  'URL.canParse(',
  'URL.parse(url',
  'reportError(',
];

/** The type check lets it pass: a form's is declared alike. */
const reset = 'CanvasRenderingContext2D.prototype.reset';

/** Functions of the language that it lacks; the type check leaves them out by their year. */
const language = [
  'Array.fromAsync',
  ...['findLast', 'findLastIndex', 'toReversed', 'toSorted', 'toSpliced', 'with'].map(
    (name) => `Array.prototype.${name}`,
  ),
  'Intl.supportedValuesOf',
  'Map.groupBy',
  'Object.groupBy',
  'Promise.try',
  'Promise.withResolvers',
  'RegExp.escape',
  ...['difference', 'intersection', 'isSubsetOf', 'isSupersetOf', 'union'].map((name) => `Set.prototype.${name}`),
  'String.prototype.isWellFormed',
  'String.prototype.toWellFormed',
];

/** By their way from the global object. */
export const missingFunctions = [...page, reset, ...language].map((name) => name.replace(/\(.*/, ''));

/** Writes the types of a page as that web view has it. The game's own code is checked by them. */
export async function writePageTypes(): Promise<void> {
  let types = await readFile(PAGE_TYPES, 'utf8');
  for (const path of page) {
    const declaration = path.slice(path.lastIndexOf('.') + 1).replace('(', '\\(');
    const lines = new RegExp(`^(declare function | {4})${declaration}.*;$`, 'gm');
    if (!lines.test(types)) throw new Error(`${PAGE_TYPES} doesn't declare ${path}`);
    types = types.replace(lines, '');
  }
  await mkdir('.cache/types', { recursive: true });
  await writeFile('.cache/types/page.d.ts', types);
}
