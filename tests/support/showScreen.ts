import type { BrowserContextOptions, Page } from 'playwright-core';
import type { TestApp } from './app';
import type { Screen } from './screens';

const isAtRest = (): boolean =>
  document.fonts.status === 'loaded' &&
  !document.querySelector('[aria-busy=true]') &&
  [...document.images].every(({ complete, loading }) => complete || loading === 'lazy');

/** Waits until the page has stopped loading, but not for ever: some things never come. */
export const atRest = async (page: Page, patienceMs = 5000): Promise<void> => {
  await page.waitForFunction(isAtRest, undefined, { timeout: patienceMs }).catch(() => {});
};

/** Opens a screen the way a person gets there. */
export const showScreen = async (
  app: TestApp,
  { at, as, open, options }: Screen,
  more?: BrowserContextOptions,
): Promise<Page> => {
  const storageState = as ? await app.deviceOf(as) : undefined;
  const page = await app.open(at, { storageState, ...options, ...more });
  await page
    .locator(as ? '#page h1' : 'h1')
    .first()
    .waitFor();
  await open?.(page);
  await atRest(page);
  return page;
};

/** A colour that fades can set off the next one, on what takes its colour from there. */
const endFades = (): void => {
  for (let round = 0; round < 5; round++) {
    const fades = document.getAnimations().filter(moving => moving instanceof CSSTransition);
    if (!fades.length) return;
    for (const fade of fades) fade.finish();
  }
};

/** Changes the colours without starting the page anew, and is done when none of them fades any more. */
export const wearTheme = async (page: Page, theme: 'dark' | 'light'): Promise<void> => {
  await page.evaluate(name => {
    const { dataset, style } = document.documentElement;
    // Whatever floats has noted there how much room it takes.
    const colors = [...style].filter(property => !property.endsWith('-space'));
    for (const property of colors) style.removeProperty(property);
    dataset.theme = name;
  }, theme);
  await page.evaluate(endFades);
};
