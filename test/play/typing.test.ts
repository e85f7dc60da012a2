import { afterEach, expect, test } from 'vitest';
import { Visitor } from './Visitor';

let visitor: Visitor;
afterEach(() => visitor.leave());

test('a field takes Chinese that is composed, also when a tap elsewhere ends it', async () => {
  visitor = await Visitor.arrive();
  await visitor.open();
  await visitor.tap('cmpTelLogin.txtCode');
  const keyboard = await visitor.page.context().newCDPSession(visitor.page);
  const compose = (text: string) =>
    keyboard.send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length });
  await compose('yunzhongke');
  await keyboard.send('Input.insertText', { text: '云中客' });
  expect(await visitor.read('cmpTelLogin.txtCode')).toBe('云中客');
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
  await visitor.until('the field stays covered', async () => (await bottom()) <= height / 2 + 1);
  const beside = await page.evaluate(() => document.elementFromPoint(2, innerHeight - 2)?.tagName);
  expect(beside).toBe('CANVAS');
});
