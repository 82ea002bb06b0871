import type { Browser } from 'playwright-core';
import { openPhone, type Visit } from './phone';

const REST_MS = 1500;

/** The addresses of all pictures on each card that has come into sight. */
const PICTURES = `[...document.querySelectorAll('.mcard')].map(card =>
  [card, ...card.querySelectorAll('*')].flatMap(element => [
    element.currentSrc ?? '',
    ...[...(element.getAttribute('style') ?? '').matchAll(/url\\("?(http[^")]+)/g)].map(match => match[1]),
  ]).filter(address => address.startsWith('http')))`;

/** Bytes of the pictures on each card of a list. */
export const picturesOfCards = async (browser: Browser, visit: Visit): Promise<number[]> => {
  const phone = await openPhone(browser, visit);
  const page = await phone.newPage();
  const sizes = new Map<string, number>();
  page.on('requestfinished', async request => {
    const { responseBodySize, responseHeadersSize } = await request.sizes();
    sizes.set(request.url(), responseBodySize + responseHeadersSize);
  });
  await page.goto(visit.address);
  await page.locator(visit.until).first().waitFor();
  await page.waitForLoadState('networkidle');
  await page.waitForTimeout(REST_MS);
  const cards = (await page.evaluate(PICTURES)) as string[][];
  await phone.close();
  return cards.map(addresses =>
    [...new Set(addresses)].reduce((sum, address) => sum + (sizes.get(address) ?? 0), 0),
  );
};
