import { afterAll, beforeAll, expect, test } from 'vitest';
import { enterForm, startApp, type TestApp } from './support/app';
import { pressLock } from './support/pressLock';
import { openSlowLine, type SlowLine } from './support/slowLine';

const MINUTE = 60_000;
const START = Date.parse('2027-02-03T16:00:00Z');
/** A crowded mobile network at the stadium. */
const LINE = { delayMs: 400, kbitPerS: 400 };

let app: TestApp;
let line: SlowLine;
beforeAll(async () => {
  app = await startApp({ startAt: START });
  line = await openSlowLine({ to: app.game.port, ...LINE });
});
afterAll(async () => {
  await app.end();
  line.close();
});

/** Notes every text that would be wrong when everything just takes longer. */
const NOTE_FALSE_WORDS = `falseWords = [];
  const note = () => {
    const said = document.body?.innerText.match(
      /[^\\n]*(no connection|check your connection|cannot reach|could not|went wrong|signed out)[^\\n]*/i);
    if (said && falseWords.at(-1) !== said[0]) falseWords.push(said[0]);
  };
  new MutationObserver(note).observe(document, { childList: true, subtree: true, characterData: true });`;

test('on a slow line: sign in, lock a pick, see a goal, without a false word', async () => {
  const page = await app.open('/terms.html', { proxy: line.proxy });
  await page.addInitScript(NOTE_FALSE_WORDS);
  await page.evaluate(`localStorage.setItem('trovalo:tour:demo', 'skipped');
    localStorage.setItem('zq_results_popup', 'off')`);
  await page.goto(`${app.game.origin}/#/predict`);
  // The strip for quick picks would lie over the cards.
  await page.addStyleTag({ content: '.quick { display: none !important }' });
  await enterForm(page, 'demo', app.game.people[0]!.password);

  const card = (clubs: string) => page.getByRole('article', { name: clubs });
  const open = card('Barcelona vs Valencia');
  await open.getByRole('button', { name: 'Draw' }).click();
  const pressed = Date.now();
  await pressLock(open);
  await open.getByText('🔒 Locked in').waitFor();
  // This takes one second; a busy machine gets some more.
  expect(Date.now() - pressed).toBeLessThan(5000);

  const live = card('Liverpool vs Man United');
  await live.getByText('2–1').waitFor();
  await app.advance(8 * MINUTE);
  await live.getByText('3–1').waitFor();
  expect(await page.evaluate('falseWords')).toEqual([]);
});
