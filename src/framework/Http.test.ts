/*
 * Posts a form through a faked platform that answers at once and records what it was sent: the
 * server's address and the path are joined as they stand.
 */
import { expect, test } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { Http } from '#framework/Http';

test('a form goes to the account server', async () => {
  const [machine, restore] = ManualPlatform.install();
  machine.answerForm = () => '{"code":200}';
  const http = Http.getSingtonInstance();
  http.initServer('https://account.test');
  expect(await http.post('/account/login', 't=1', 5000)).toBe('{"code":200}');
  expect(machine.forms).toEqual([{ url: 'https://account.test/account/login', form: 't=1' }]);
  restore();
});
