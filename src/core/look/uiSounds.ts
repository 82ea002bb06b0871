export type UiSound = 'pick' | 'tab' | 'tap';

/** The first rule that matches an ancestor decides, however close the others are. */
export const UI_SOUND_RULES: readonly (readonly [selector: string, sound: UiSound])[] = [
  ['.pick', 'pick'],
  ['.bn-item, .nav-item, .subtab, .tab, .seg-btn, .chip-btn', 'tab'],
  ['.btn', 'tap'],
];

/** Areas that have sounds of their own. */
export const NO_UI_SOUND = '[data-no-ui-sound], .mcard-foot, .games-page, .domino-full';

const isDisabled = (element: Element): boolean =>
  (element as HTMLButtonElement).disabled === true ||
  element.getAttribute('aria-disabled') === 'true';

/** The sound of a click on this element. */
export const uiSoundFor = (element: unknown): UiSound | null => {
  try {
    const clicked = element as Element;
    if (clicked.closest(NO_UI_SOUND)) return null;
    for (const [selector, sound] of UI_SOUND_RULES) {
      const control = clicked.closest(selector);
      if (control) return isDisabled(control) ? null : sound;
    }
    return null;
  } catch {
    return null;
  }
};

/** Returns the way to stop. */
export const installUiSounds = (
  doc: Pick<Document, 'addEventListener' | 'removeEventListener'> | undefined,
  play: (sound: UiSound) => unknown,
): (() => void) => {
  if (!doc?.addEventListener) return () => {};
  const onClick = ({ target }: Event): void => {
    const sound = uiSoundFor(target);
    if (!sound) return;
    try {
      play(sound);
    } catch {}
  };
  doc.addEventListener('click', onClick, { passive: true });
  return () => doc.removeEventListener('click', onClick);
};
