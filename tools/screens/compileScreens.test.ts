/*
 * Checks the screen compiler from XML text to result, with `parseXml` in front of it, so that the
 * places in the messages are tested too. The first part feeds it one mistake at a time beside a
 * correct shared file and looks for the message. The rest checks that faults are gathered in one
 * run, how a component takes over and changes what it extends, and how children differ by page.
 */
import { expect, test } from 'vitest';
import { compileScreens } from '#tools/screens/compileScreens';
import { parseXml } from '#tools/screens/xml';

/**
 * Stands in for the catalogue: the compiler asks only whether a name is in this list.
 */
const pictures = ['btnPlain', 'btnPlainDown', 'flame0', 'flame1', 'flame2', 'paper'];
const compile = (...files: string[]) =>
  compileScreens(
    files.map((source, index) => parseXml(`${'ab'[index]}.xml`, `<screens>\n${source}\n</screens>`)),
    (name) => pictures.includes(name),
  );

/**
 * Its line count matters: `window` is on the sixth line here, and the test for a taken name
 * expects a.xml:7.
 */
const shared = `<look name="body" font="sans" weight="500" size="24" color="#665852"/>
<button name="btnPlain" width="200" height="72" states="up down">
  <image src="btnPlain" src.down="btnPlainDown" fill="0"/>
  <text name="title" look="body" x="20" right="20" y="0" y.down="4" bottom="0"/>
</button>
<component name="window" width="576" height="340"><image src="paper" fill="0"/><text name="txtTitle"/></component>`;
/**
 * Puts the child on the second line of its source, hence b.xml:3 in most cases below. A fault of
 * the component itself is told at b.xml:2.
 */
const inWindow = (child: string) => `<component name="cmpNote" width="9" height="9">\n  ${child}\n</component>`;

test.each([
  ['an element', inWindow('<imgae src="paper"/>'), 'b.xml:3: no element <imgae>; did you mean image?'],
  ['a component', inWindow('<btnPlian/>'), 'b.xml:3: no element <btnPlian>; did you mean btnPlain?'],
  ['a kind', '<buton name="btnNote"/>', 'b.xml:2: <buton> is no kind of component; did you mean button?'],
  ['an attribute', inWindow('<text allign="left"/>'), 'b.xml:3: <text> has no attribute allign; did you mean align?'],
  ['a placement', inWindow('<text botom="4"/>'), 'b.xml:3: <text> has no attribute botom; did you mean bottom?'],
  ['a word', inWindow('<text align="centre"/>'), 'b.xml:3: align="centre": one of left, center, right'],
  ['a number', inWindow('<text width="12px"/>'), 'b.xml:3: width="12px": a number is needed'],
  ['a colour', inWindow('<text color="red"/>'), 'b.xml:3: color="red": a colour is written #RRGGBB'],
  ['a look', inWindow('<text look="boddy"/>'), 'b.xml:3: look="boddy": no such look; did you mean body?'],
  ['a picture', inWindow('<image src="papr"/>'), 'b.xml:3: src="papr": no such picture; did you mean paper?'],
  ['a clip', inWindow('<clip frames="smoke"/>'), 'b.xml:3: frames="smoke": no picture smoke0, the first of the clip'],
  ['a row', inWindow('<list item="btnPlane"/>'), 'b.xml:3: item="btnPlane": no such component; did you mean btnPlain?'],
  [
    'a page',
    inWindow('<pages name="tab" of="all gear"/><text x.gaer="1"/>'),
    'b.xml:3: no page gaer; did you mean gear?',
  ],
  ['a text that chooses', inWindow('<text selects="up"/>'), 'b.xml:3: only a button can choose a page'],
  ['a page to choose', inWindow('<btnPlain selects="up"/>'), 'b.xml:3: no page up'],
  ['a base', '<component name="cmpNote" extends="windwo"/>', 'b.xml:2: no component windwo; did you mean window?'],
  ['a title', inWindow('<window>提示</window>'), 'b.xml:3: window has no child title to show it'],
  ['a name that is taken', '<button name="window"/>', 'b.xml:2: window stands at a.xml:7 too'],
  ['a name twice', inWindow('<text name="a"/><image name="a"/>'), 'b.xml:3: cmpNote has two children a'],
  ['a component in itself', inWindow('<cmpNote/>'), 'b.xml:2: cmpNote contains or extends itself'],
])('%s that is wrong is told with its place', (_, source, fault) => {
  // A string given to `toThrow` only has to occur in the message, so a case may cause further
  // faults. The unknown base, for one, also leaves `cmpNote` without a size.
  expect(() => compile(shared, source)).toThrow(fault);
});

// `look` comes before `wrap` because attributes are read in the order of the table in
// attributes.ts. As `.` doesn't match a line break, each fault must have its own line.
test('one run tells every fault', () => {
  expect(() => compile(shared, inWindow('<text look="x" wrap="yes"/>\n<image src="y"/>'))).toThrow(
    /b\.xml:3: look.*\nb\.xml:3: wrap.*\nb\.xml:4: src/,
  );
});

test('a component that extends another has its size, children and pages, and changes what it names', () => {
  const { components, pictures } = compile(
    shared,
    `<button name="btnWide" extends="btnPlain" width="320"><text name="title" y="2">开始</text><image src="paper"/></button>`,
  );
  // Each picture is listed once, in the order of first use, although `btnWide` shows all three
  // again.
  expect(pictures).toEqual(['btnPlain', 'btnPlainDown', 'paper']);
  expect(components.btnWide).toMatchObject({
    kind: 'button',
    width: 320,
    height: 72,
    pages: { state: ['up', 'down'] },
  });
  // The named text merges with the inherited title and keeps its place in the list; the nameless
  // image is added at the end. Its new `y` of 2 leaves `y.down` at 4, and the page's `at` repeats
  // the unchanged sides.
  expect(components.btnWide.children).toEqual([
    components.btnPlain.children[0],
    {
      is: 'text',
      name: 'title',
      at: { x: 20, right: 20, y: 2, bottom: 0 },
      props: { text: '开始', look: 'body' },
      pages: { state: { down: { props: {}, at: { x: 20, right: 20, y: 4, bottom: 0 } } } },
    },
    { is: 'image', at: {}, props: { src: 'paper' } },
  ]);
});

test('a child may show on some pages only, and differ between them', () => {
  const { components, pictures } = compile(
    `<component name="cmpTabs" width="9" height="9">
      <pages name="tab" of="all gear pill"/>
      <clip name="mcFlame" frames="flame" on="gear pill" alpha.pill="0.5"/>
    </component>`,
  );
  // The clip is followed from flame0 until a number has no picture, here flame3.
  expect(pictures).toEqual(['flame0', 'flame1', 'flame2']);
  // `on` hides the child at first and shows it on both pages; `alpha.pill` joins the entry that
  // pill already has.
  expect(components.cmpTabs.children[0]).toMatchObject({
    props: { frames: 'flame', visible: false },
    pages: { tab: { gear: { props: { visible: true } }, pill: { props: { visible: true, alpha: 0.5 } } } },
  });
});
