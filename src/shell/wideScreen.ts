/** From this width on, there is a sidebar in place of the bottom bar; the style sheets say the same. */
export const wideScreen = (): MediaQueryList => matchMedia('(min-width: 1024px)');
