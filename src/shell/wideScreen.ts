/** From this width on, the sidebar stands in place of the bottom bar; the style sheets say the same. */
export const wideScreen = (): MediaQueryList => matchMedia('(min-width: 1024px)');
