import type { ToastLook } from './tableState';

const SHOWN_MS = 2_600;

const toastsOf = (root: HTMLElement): Element => {
  const standing = root.querySelector(':scope > .dm-toasts');
  if (standing) return standing;
  const toasts = document.createElement('div');
  toasts.className = 'dm-toasts';
  root.append(toasts);
  return toasts;
};

/** A line of news at the foot of the game. Several may stand there at once. */
export const showToast = (
  root: HTMLElement,
  text: string,
  { isAchievement = false, ms = SHOWN_MS }: ToastLook = {},
): void => {
  const toast = document.createElement('p');
  toast.className = isAchievement ? 'dm-toast ach' : 'dm-toast';
  toast.role = 'status';
  toast.textContent = text;
  toastsOf(root).append(toast);
  setTimeout(() => toast.remove(), ms);
};
