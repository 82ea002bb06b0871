/** The lamp over the menu, with its beam. */
export function Pendant() {
  // Later shapes are painted over earlier ones, so the beam lies at the bottom and the bright
  // ellipses on top. The fills find their gradients by id, and ids count for the whole page:
  // dmBeam and dmShade must not be used elsewhere. The beam fades downwards from an opacity of
  // 0.62 to 0.
  return (
    <svg class="dm-pendant" viewBox="0 0 420 430" aria-hidden="true">
      <defs>
        <linearGradient id="dmBeam" x2="0" y2="1">
          <stop stop-color="#ffc67a" stop-opacity="0.62" />
          <stop offset="1" stop-color="#ffb860" stop-opacity="0" />
        </linearGradient>
        <linearGradient id="dmShade" x2="1">
          <stop stop-color="#5d3c15" />
          <stop offset="0.34" stop-color="#f2cd85" />
          <stop offset="0.62" stop-color="#b07d35" />
          <stop offset="1" stop-color="#3e260c" />
        </linearGradient>
      </defs>
      <path class="beam" d="M152 104 268 104 390 420 30 420Z" fill="url(#dmBeam)" />
      <path d="M209 0h2.5v44h-2.5z" fill="#8d6327" />
      <path d="M203 42h15l3 16h-21z" fill="url(#dmShade)" />
      <path d="M199 57c-6 18-46 20-53 47h129c-7-27-47-29-53-47z" fill="url(#dmShade)" />
      <ellipse cx="210.5" cy="104" rx="64" ry="8" fill="#fff0c4" />
      <ellipse cx="210.5" cy="104" rx="44" ry="5" fill="#fff" />
    </svg>
  );
}
