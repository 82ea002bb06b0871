import type { ToastLook } from './tableState';

const SHOWN_MS = 2_600;
const GAP = 8;

const toastsOf = (root: HTMLElement): HTMLElement => {
  const standing = root.querySelector<HTMLElement>(':scope > .dm-toasts');
  if (standing) return standing;
  const toasts = document.createElement('div');
  toasts.className = 'dm-toasts';
  root.append(toasts);
  return toasts;
};

/** A line of news at the foot of game or table, above the player's own tiles. There may be several at once. */
export const showToast = (
  root: HTMLElement,
  text: string,
  { isAchievement = false, ms = SHOWN_MS }: ToastLook = {},
): void => {
  const toast = document.createElement('p');
  toast.className = isAchievement ? 'dm-toast ach' : 'dm-toast';
  toast.role = 'status';
  toast.textContent = text;
  const toasts = toastsOf(root);
  const hand = root.querySelector('.dm-chips') ?? root.querySelector('.dm-foot');
  const foot = hand && root.getBoundingClientRect().bottom - hand.getBoundingClientRect().top;
  toasts.style.bottom = foot ? `${foot + GAP}px` : '';
  toasts.append(toast);
  setTimeout(() => toast.remove(), ms);
};
