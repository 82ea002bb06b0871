/** Light bursting from the middle, on black: laid over a card, the black disappears. */
export const drawRays = (): string => {
  const rays = Array.from({ length: 28 }, (_, n) => {
    const width = 5 + ((n * 7) % 11);
    const length = 260 + ((n * 53) % 150);
    return `<path transform="rotate(${(n * 360) / 28 + ((n * 13) % 9)})" d="M0 -30L-${width} -${length}H${width}Z" fill="url(#r)"/>`;
  }).join('');
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="-400 -400 800 800"><defs><radialGradient id="r" cx="0" cy="0" r="400" gradientUnits="userSpaceOnUse"><stop offset="0" stop-color="#fff"/><stop offset=".35" stop-color="#ffd873" stop-opacity=".8"/><stop offset="1" stop-color="#ff7a18" stop-opacity="0"/></radialGradient></defs><path d="M-400 -400H400V400H-400Z" fill="#000"/>${rays}<circle r="120" fill="url(#r)"/></svg>`;
};
