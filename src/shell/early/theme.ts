import { THEME_KEY } from '../../core/look/themePalettes';

/** Runs inside every page, before anything is painted: dark is what the styles begin with. */
try {
  if (localStorage.getItem(THEME_KEY) === 'light') document.documentElement.dataset.theme = 'light';
} catch {}
