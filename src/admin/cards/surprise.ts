import { CARD_PRESETS, type CardStyle, normalizeCardStyle } from '../../domain/app/cardStyles';

/** Any style that shows something, in colours that are never dark. */
export const surpriseStyle = (random = Math.random): CardStyle => {
  const below = (count: number): number => Math.floor(random() * count);
  const byte = (): string => (80 + below(175)).toString(16).padStart(2, '0');
  const color = (): string => `#${byte()}${byte()}${byte()}`;
  const presets = CARD_PRESETS.filter(({ id }) => id !== 'clean');
  return normalizeCardStyle({
    preset: presets[below(presets.length)]!.id,
    intensity: 1 + below(3),
    c1: color(),
    c2: color(),
  });
};
