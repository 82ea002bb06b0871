/** How far an element is, in px, from its place below the things that stay at the top: its scroll margin. */
export const belowHead = (element: Element): number =>
  element.getBoundingClientRect().top -
  (Number.parseFloat(getComputedStyle(element).scrollMarginTop) || 0);
