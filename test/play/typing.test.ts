/*
 * Tests the typing into fields that are drawn on the canvas while an input element of the page
 * takes the keys. The tests therefore look at two sides: at the text that the component shows,
 * through read(), and at the place of the input element, through scripts in the page. They cover
 * composed text, a page that gets lower, and a window that is still growing or gets covered.
 */
import { afterEach, expect, test } from 'vitest';
import { Visitor } from './Visitor';

let visitor: Visitor;
afterEach(() => visitor.leave());

test('a field takes Chinese that is composed, also when a tap elsewhere ends it', async () => {
  visitor = await Visitor.arrive();
  await visitor.open();
  await visitor.tap('cmpTelLogin.txtCode');
  // Key presses alone can't leave a composition open, so the steps of an input method are sent
  // over the DevTools protocol, which needs a Chromium browser.
  const keyboard = await visitor.page.context().newCDPSession(visitor.page);
  const compose = (text: string) =>
    keyboard.send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length });
  await compose('yunzhongke');
  // The finished word takes the place of the open composition; none of the Latin letters may
  // remain.
  await keyboard.send('Input.insertText', { text: '云中客' });
  expect(await visitor.read('cmpTelLogin.txtCode')).toBe('云中客');
  // This composition is still open when the tap on the other field comes. Its text must be kept,
  // so 云中客 and 上 make 云中客上.
  await compose('上');
  await visitor.tap('cmpTelLogin.txtTel');
  expect(await visitor.read('cmpTelLogin.txtCode')).toBe('云中客上');
  await visitor.type('cmpTelLogin.txtTel', '138');
  expect(await visitor.read('cmpTelLogin.txtTel')).toBe('138');
});

test('a keyboard that makes the page lower moves the screen up, and leaves it there to be seen', async () => {
  visitor = await Visitor.arrive();
  const { page } = visitor;
  await visitor.open();
  await visitor.tap('cmpTelLogin.txtCode');
  const { width, height } = page.viewportSize()!;
  await page.setViewportSize({ width, height: height / 2 });
  const bottom = () => page.evaluate(() => document.querySelector('input')!.getBoundingClientRect().bottom);
  // One pixel is allowed for rounding: with a page 800 high the lower edge of the field may lie at
  // 401 at most.
  await visitor.until('the field stays covered', async () => (await bottom()) <= height / 2 + 1);
  // A point just inside the lower left corner must still hit the canvas, so the raised screen
  // leaves no empty strip there.
  const beside = await page.evaluate(() => document.elementFromPoint(2, innerHeight - 2)?.tagName);
  expect(beside).toBe('CANVAS');
});

test('a field that is tapped while its window springs open lies in its place; whatever opens over it ends the typing', async () => {
  visitor = await Visitor.atHome();
  const { page, server } = visitor;
  await visitor.tap('panelHome.cmpAvatar');
  await visitor.see('panelLeader.cmpAvatar');
  // Not awaited here, since it ends only with the click of the next tap. Awaiting it before that
  // tap would wait for ever.
  const typing = page.evaluate(focusAtOnce, 'txtName');
  await visitor.tap('panelLeader.cmpAvatar');
  const smallest = await typing;
  const { y, height } = await visitor.see('cmpChangeName.txtName');
  const field = () => page.evaluate(() => document.querySelector('input')?.getBoundingClientRect().toJSON());
  // Less than half the final height shows that the field really got the focus while the window was
  // small. Only then does the next check prove that the input element has followed the growth.
  expect(smallest).toBeLessThan(height / 2);
  expect(await field()).toMatchObject({ y: expect.closeTo(y, 0), height: expect.closeTo(height, 0) });
  await page.keyboard.press('Control+A');
  await page.keyboard.type('云海行者');
  server.faults.away = true;
  server.dropLinks();
  // field() gives undefined as soon as the input element has left the document.
  await visitor.until('the keyboard stays', async () => !(await field()));
  expect(await visitor.read('cmpChangeName.txtName')).toBe('云海行者');
});

/** Runs in the page: taps the field of that name as soon as the next tap has opened its window. Gives its height then. */
async function focusAtOnce(name: string): Promise<number> {
  type Node = { label: string; children: Node[]; focus?(): void };
  const { stage } = (globalThis as unknown as { __PIXI_DEVTOOLS__: { stage: Node } }).__PIXI_DEVTOOLS__;
  // Goes depth first and gives the first node that has both the label and a focus method. A node
  // with the same label but no such method is passed over, and the search goes on among its
  // children.
  const find = (node: Node): Node | undefined =>
    node.focus && node.label === name ? node : node.children.map(find).find(Boolean);
  // Until then the tap takes the focus away.
  await new Promise((resolve) => addEventListener('click', resolve, { once: true }));
  find(stage)!.focus!();
  return document.querySelector('input')!.getBoundingClientRect().height;
}
