/** From a touch on, and again from its end: by then the answer stands. */
const REST_MS = 300;

/** Moves on a card without an end: what answers a touch itself plays on. */
const isCardLight = ({ effect, playState }: Animation): boolean =>
  playState === 'running' &&
  effect?.getTiming().iterations === Number.POSITIVE_INFINITY &&
  Boolean((effect as KeyframeEffect).target?.closest('.mcard'));

/**
 * The light of the cards stands still while a touch is answered. Whatever moves is styled anew at each step of a
 * touch, and its next picture is drawn before the answer's. It stops by its rate: a change of style would cost
 * what it saves, and a pause would take the light out of the style sheet's hands.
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
