/** Counted from the start of a touch, and again from its end: by then the answer is on the screen. */
const REST_MS = 300;

/** Endless movement on a card. What answers a touch has an end, and plays on. */
const isCardLight = ({ effect, playState }: Animation): boolean =>
  playState === 'running' &&
  effect?.getTiming().iterations === Number.POSITIVE_INFINITY &&
  Boolean((effect as KeyframeEffect).target?.closest('.mcard'));

/**
 * The light of the cards stands still while a touch is answered. Whatever moves is styled again at each step of a
 * touch, and drawn before the answer. It is stopped by its playback rate: a change of style would cost as much as it
 * saves, and a paused animation would no longer follow the style sheet.
 */
export const restUnderFinger = (doc: Document = document): void => {
  let resting: Animation[] = [];
  let timer: ReturnType<typeof setTimeout> | undefined;
  const setRate = (rate: number): void => {
    for (const light of resting) light.updatePlaybackRate(rate);
  };
  const goOn = (): void => {
    setRate(1);
    resting = [];
  };
  const rest = ({ pointerType }: PointerEvent): void => {
    if (pointerType !== 'touch') return;
    clearTimeout(timer);
    timer = setTimeout(goOn, REST_MS);
    if (resting.length) return;
    resting = doc.getAnimations().filter(isCardLight);
    setRate(0);
  };
  for (const event of ['pointerdown', 'pointerup'] as const) {
    doc.addEventListener(event, rest, { capture: true, passive: true });
  }
};
