import { deviceStorage, type KeyValueStore, readText, writeText } from '../device/deviceStorage';
import { THEME_KEY, THEME_PALETTES, THEMES, type ThemeName } from './themePalettes';

export { THEMES } from './themePalettes';

const knownTheme = (name: unknown): ThemeName => THEMES.find(theme => theme === name) ?? 'dark';

export const loadTheme = (storage?: KeyValueStore | null): ThemeName =>
  knownTheme(readText(THEME_KEY, storage));

/** Applies the theme to the page and remembers the choice on this device. */
export const applyTheme = (
  name: string,
  root: HTMLElement = document.documentElement,
  storage: KeyValueStore | null = deviceStorage(),
): void => {
  const theme = knownTheme(name);
  const palette = THEME_PALETTES[theme];
  for (const [variable, color] of Object.entries(palette)) {
    root.style.setProperty(`--${variable}`, color);
  }
  root.dataset.theme = theme;
  // Phones give the bar above an installed app this colour.
  root.querySelector('meta[name="theme-color"]')?.setAttribute('content', palette.bg);
  writeText(THEME_KEY, theme, storage);
};
