import { describe, expect, test } from 'vitest';
import {
  capsFor,
  chooseGfxLevel,
  type DeviceInfo,
  detectGfxLevel,
  GFX_PRESETS,
  type GraphicsLevel,
  type GraphicsMode,
} from './graphicsLevels';

describe('the level that a device starts with', () => {
  test.each<[DeviceInfo, GraphicsLevel]>([
    [{ memory: 8, cores: 8 }, 'high'],
    [{ memory: 8, cores: 4 }, 'medium'], // few cores hold it back
    [{ memory: 16, cores: 2 }, 'low'],
    [{ memory: 4, cores: 8 }, 'medium'],
    [{ memory: 1, cores: 2 }, 'low'],
    [{ cores: 8 }, 'high'],
    [{ cores: 8, touch: true }, 'medium'], // a phone that hides its memory
    [{ cores: 6, touch: true, ios: true }, 'high'],
    [{}, 'medium'],
    [{ memory: 16, cores: 16, saveData: true }, 'low'],
    [{ memory: 16, cores: 16, reducedMotion: true }, 'low'],
  ])('%j starts on %s', (info, level) => {
    expect(detectGfxLevel(info)).toBe(level);
  });
});

test.each<[GraphicsMode, GraphicsLevel | null, GraphicsLevel]>([
  ['low', null, 'low'],
  ['high', 'low', 'high'], // a choice holds against everything
  ['auto', 'medium', 'medium'],
  ['auto', 'high', 'medium'], // a stored level never lifts
])('mode %s with a downgrade to %s gives %s on a medium device', (mode, downgrade, level) => {
  expect(chooseGfxLevel(mode, { memory: 4, cores: 4 }, downgrade)).toBe(level);
});

test.each(['holo', 'particles', 'scene', 'audio'] as const)('%s rises with the level', name => {
  const [low, medium, high] = (['low', 'medium', 'high'] as const).map(
    level => GFX_PRESETS[level][name],
  );
  expect(low).toBeLessThan(medium!);
  expect(medium).toBeLessThan(high!);
});

test('less motion stops movement and keeps the rest', () => {
  const calm = capsFor('high', { reducedMotion: true });
  expect(calm).toMatchObject({ motion: false, particles: 0, scene: 0, tilt: 0 });
  expect(calm).toMatchObject({ glow: 1, blur: 18, audio: 3 });
});
