// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  capsFor,
  GFX_PRESETS,
  type GraphicsCaps,
  graphics,
  refreshGraphics,
} from '../../effects/graphics';
import {
  burstCount,
  makeBurstParticles,
  playBurst,
  playSeal,
  SEAL_ATTR,
  stepBurst,
} from './lockBurst';

/**
 * The pick's middle is at (75, 150) of a 300 x 200 card, which is where the 25% and 75% in the
 * seal test come from.
 */
const createCard = (): HTMLElement => {
  const card = document.createElement('article');
  card.innerHTML = '<button class="pick" aria-pressed="true"></button>';
  // Answers a function, because it replaces a method that is called anew for each measurement.
  const box = (left: number, top: number, width: number, height: number) => () =>
    ({ left, top, width, height }) as DOMRect;
  card.getBoundingClientRect = box(0, 0, 300, 200);
  card.querySelector('button')!.getBoundingClientRect = box(50, 130, 50, 40);
  return card;
};

const calm = capsFor('high', { reducedMotion: true });
// The last two columns are the expected mark, null when no seal is drawn, and the number of bursts
// started. The low level keeps the mark but has no burst.
test.each<[string, GraphicsCaps, boolean, string | null, number]>([
  ['high', GFX_PRESETS.high, true, 'D', 1],
  ['medium', GFX_PRESETS.medium, true, 'D', 1],
  ['low', GFX_PRESETS.low, true, 'D', 0],
  ['less motion', calm, true, null, 0],
  ['effects off', GFX_PRESETS.high, false, null, 0],
])('the seal with %s', (_, caps, visuals, mark, bursts) => {
  const card = createCard();
  const burst = vi.fn(() => null);
  const sound = vi.fn();
  playSeal(card, { choice: 'D', caps, visuals, burst, sound, haptic: () => {} });
  expect(card.getAttribute(SEAL_ATTR)).toBe(mark);
  expect(burst).toHaveBeenCalledTimes(bursts);
  expect(sound).toHaveBeenCalledTimes(1); // a lock is heard even when nothing is drawn
});

// The low level keeps the burst out, so only the attribute and the two properties have to be
// undone.
test('the seal starts from the pressed pick and can be taken back', () => {
  const card = createCard();
  const seal = playSeal(card, { caps: GFX_PRESETS.low, sound: () => {}, haptic: () => {} });
  expect(card.style.getPropertyValue('--sx')).toBe('25.0%');
  expect(card.style.getPropertyValue('--sy')).toBe('75.0%');
  seal?.cancel();
  expect(card.hasAttribute(SEAL_ATTR)).toBe(false);
  expect(card.style.getPropertyValue('--sx')).toBe('');
});

test('sparks fall, embers rise, and all of them die', () => {
  // An `rng` of 0 takes the lower end of each range and angle 0, so all fly to the right. Sparks
  // live 0.35 seconds and embers 0.7.
  const particles = makeBurstParticles({ count: 8, rng: () => 0 });
  expect(particles.filter(({ ember }) => ember)).toHaveLength(2);
  // After 0.1 seconds a spark has fallen 2.6 px (260 * 0.1 * 0.1), while an ember has climbed
  // about 3 px.
  expect(stepBurst(particles, 0.1)).toBe(8);
  const [spark, , , ember] = particles;
  expect(spark!.y).toBeGreaterThan(0);
  expect(ember!.y).toBeLessThan(0);
  // Every age is now 1.3 seconds, beyond the longest of those lives.
  expect(stepBurst(particles, 1.2)).toBe(0);
  expect(burstCount(130, GFX_PRESETS.medium)).toBe(65);
});

/** A burst on a page whose frames come when the test says so. */
const startBurst = () => {
  const frames: FrameRequestCallback[] = [];
  const win = {
    devicePixelRatio: 1,
    // `push` answers the new length, which serves as a frame handle. Cancelling removes nothing
    // from the queue, so a cancelled frame can still be run by a test.
    requestAnimationFrame: (frame: FrameRequestCallback) => frames.push(frame),
    cancelAnimationFrame: () => {},
  } as unknown as Window;
  const card = createCard();
  // playBurst refuses an element that isn't connected to a document.
  document.body.append(card);
  const burst = playBurst(card, { caps: GFX_PRESETS.high, win });
  const runFrame = (now: number) => frames.shift()?.(now);
  return { burst, card, runFrame };
};

/**
 * Any method can be called and any property set, both without effect, so the drawing code runs
 * without a real canvas context.
 */
const context = new Proxy({}, { get: () => () => {}, set: () => true });
beforeEach(() => {
  refreshGraphics({ memory: 16, cores: 16 });
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockImplementation(function (
    this: HTMLCanvasElement,
  ) {
    // The burst removes its canvas through `context.canvas`, so this one name has to lead to the
    // real element.
    return new Proxy(context, {
      get: (target, name) => (name === 'canvas' ? this : Reflect.get(target, name)),
    }) as never;
  });
});
afterEach(() => {
  vi.restoreAllMocks();
  document.body.innerHTML = '';
});

test('a burst runs its time, tells its frame rate and leaves nothing behind', async () => {
  const { burst, card, runFrame } = startBurst();
  // 71 frames span about 1.17 seconds, just over the longest burst. Starting at 5000 shows that
  // time counts from the first frame. That frame is counted too, so the rate comes out near 61,
  // within the tolerance of 5.
  for (let frame = 0; frame <= 70; frame++) runFrame(5000 + frame * (1000 / 60));
  const { played, fps } = await burst;
  expect(played).toBe(true);
  expect(fps).toBeCloseTo(60, -1);
  expect(card.querySelector('canvas')).toBeNull();
});

test('a page that was left says nothing about the device', async () => {
  for (let time = 0; time < 2; time++) {
    const { burst, runFrame } = startBurst();
    runFrame(0);
    const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
    document.dispatchEvent(new Event('visibilitychange'));
    // The page is visible again before the next frame; the burst has to remember that it was
    // hidden and not count the gap up to 9000 ms.
    hidden.mockReturnValue(false);
    runFrame(9000);
    expect(await burst).toMatchObject({ played: false, fps: undefined });
  }
  expect(graphics().preset).toBe('high');
});
