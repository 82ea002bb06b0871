/** By this, a link or a button is found again on a page that was rebuilt. */
export interface FocusMark {
  says: string;
  /** Its place among those that say the same. */
  place: number;
}

const said = (control: Element): string =>
  control.getAttribute('href') ?? control.getAttribute('aria-label') ?? control.textContent ?? '';

const controlsThatSay = (page: Element, says: string): HTMLElement[] =>
  [...page.querySelectorAll<HTMLElement>('a, button')].filter(control => said(control) === says);

export const markOf = (page: Element, control: Element): FocusMark | null => {
  if (!control.matches('a, button')) return null;
  const says = said(control);
  return { says, place: controlsThatSay(page, says).indexOf(control as HTMLElement) };
};

export const findMarked = (page: Element, { says, place }: FocusMark): HTMLElement | undefined =>
  controlsThatSay(page, says)[place];
