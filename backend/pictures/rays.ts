/** Light bursting from the middle, on black: laid over a card, the black disappears. */
export const drawRays = (): string => {
  const rays = Array.from({ length: 34 }, (_, n) => {
    const width = 3 + ((n * 7) % 13);
    const length = 230 + ((n * 53) % 170);
    return `<path transform="rotate(${(n * 360) / 34 + ((n * 13) % 9)})" d="M0 0L-${width} -${length}H${width}Z" fill="url(#r)"/>`;
  }).join('');
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="-400 -400 800 800"><defs><radialGradient id="r" cx="0" cy="0" r="360" gradientUnits="userSpaceOnUse"><stop offset="0" stop-color="#fff"/><stop offset=".3" stop-color="#ffd873" stop-opacity=".6"/><stop offset="1" stop-color="#ff7a18" stop-opacity="0"/></radialGradient><radialGradient id="c"><stop offset="0" stop-color="#fff"/><stop offset=".3" stop-color="#ffe6a3" stop-opacity=".5"/><stop offset="1" stop-color="#ff9d2e" stop-opacity="0"/></radialGradient><filter id="b"><feGaussianBlur stdDeviation="4"/></filter></defs><path d="M-400 -400H400V400H-400Z" fill="#000"/><g filter="url(#b)">${rays}</g><circle r="230" fill="url(#c)"/></svg>`;
};
