/** How far an element is from its place under what stays at the top of the screen: its scroll margin, in px. */
export const belowHead = (element: Element): number =>
  element.getBoundingClientRect().top -
  (Number.parseFloat(getComputedStyle(element).scrollMarginTop) || 0);
