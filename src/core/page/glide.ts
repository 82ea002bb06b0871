/** How a script scrolls: browsers heed the wish for less motion in style sheets alone. */
export const glide = (): ScrollBehavior =>
  globalThis.matchMedia?.('(prefers-reduced-motion: reduce)').matches ? 'instant' : 'smooth';
