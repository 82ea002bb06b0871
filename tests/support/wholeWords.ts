import type { Page } from 'playwright-core';

/** Runs in the page. */
const findBroken = (): string[] => {
  const range = document.createRange();
  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  const broken: string[] = [];
  for (let text = texts.nextNode() as Text; text; text = texts.nextNode() as Text) {
    const box = text.parentElement!;
    const isShown = box.checkVisibility({ contentVisibilityAuto: true, visibilityProperty: true });
    // What only a screen reader says stands in a box of one pixel.
    if (!isShown || box.offsetWidth < 2 || box.closest('code')) continue;
    // No address and no identifier: those may be longer than a phone is wide.
    for (const { 0: word, index } of text.data.matchAll(/(?<!\S)\p{L}{2,}(?!\S)/gu)) {
      range.setStart(text, index);
      range.setEnd(text, index + word.length);
      const lines = new Set([...range.getClientRects()].map(({ bottom }) => Math.round(bottom)));
      if (lines.size > 1) broken.push(`"${word}" is broken in two`);
    }
  }
  return broken;
};

/** Words that don't fit their place: with larger text, they are the first to suffer. */
export const brokenWords = (page: Page): Promise<string[]> => page.evaluate(findBroken);
