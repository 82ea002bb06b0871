import type { GraphicsLevel, GraphicsMode } from './graphicsLevels';

export const GFX_LABELS: Readonly<Record<GraphicsMode, string>> = {
  auto: 'Auto',
  high: 'High',
  medium: 'Medium',
  low: 'Low',
};

export const GFX_DESCRIPTIONS: Readonly<Record<GraphicsLevel, string>> = {
  high: 'Everything on: holographic shine on every card, glow, particles, the full lock-in show and layered sound. Best on a recent phone.',
  medium:
    'Cards still shine and glow, with a lighter lock-in scene and fewer particles. A good balance.',
  low: 'Clean flat cards, no particles or ambient movement. Quickest, and kindest to the battery on an older phone.',
};
