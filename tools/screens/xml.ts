/*
 * Builds a tree of elements from the parser's events, with `open` as the stack of elements not yet
 * closed. A new element joins the children of the last one before it goes onto the stack. The
 * nameless root at the bottom gives the outermost element a parent too.
 */
import { SaxesParser } from 'saxes';

export interface XmlElement {
  tag: string;
  attributes: Record<string, string>;
  text: string;
  children: XmlElement[];
  /** "file:line", for messages. */
  at: string;
}

/** Reads a file's elements; throws with the place when it isn't well formed. */
export function parseXml(file: string, source: string): XmlElement {
  const parser = new SaxesParser({ fileName: file, xmlns: false as const });
  const root: XmlElement = { tag: '', attributes: {}, text: '', children: [], at: file };
  const open = [root];
  parser.on('error', (error) => {
    throw new Error(error.message);
  });
  parser.on('opentag', ({ name, attributes }) => {
    const element: XmlElement = { tag: name, attributes, text: '', children: [], at: `${file}:${parser.line}` };
    open.at(-1)!.children.push(element);
    open.push(element);
  });
  parser.on('text', (text) => void (open.at(-1)!.text += text));
  parser.on('closetag', () => {
    const element = open.pop()!;
    // Trimming waits for the closing tag, since text can arrive in pieces around child elements.
    element.text = element.text.trim().replace(/\s*\n\s*/g, '\n');
  });
  parser.write(source).close();
  return root.children[0];
}
