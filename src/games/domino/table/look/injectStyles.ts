import fonts from './fonts.css?inline';
import look from './look.css?inline';

const SHEETS = { 'dm-css': look, 'dm-fonts': fonts };

export const addSheet = (id: string, css: string): void => {
  if (document.getElementById(id)) return;
  const sheet = document.createElement('style');
  sheet.id = id;
  sheet.textContent = css;
  document.head.append(sheet);
};

/** The game brings its own styles, whatever the page looks like, and only once for all games on it. */
export const injectStyles = (): void => {
  for (const [id, css] of Object.entries(SHEETS)) addSheet(id, css);
};
