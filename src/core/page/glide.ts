/** How scripts should scroll: browsers only apply the wish for less motion to style sheets. */
export const glide = (): ScrollBehavior =>
  globalThis.matchMedia?.('(prefers-reduced-motion: reduce)').matches ? 'instant' : 'smooth';
