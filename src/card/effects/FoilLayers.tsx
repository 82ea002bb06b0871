import './foil.css';

/** The light on a shining card: it follows the pointer by the card's own properties. */
export function FoilLayers() {
  return (
    <span class="qfx" aria-hidden="true">
      <span class="qfx-foil" />
      <span class="qfx-glare" />
      <span class="qfx-sheen" />
      <span class="qfx-rim" />
      <span class="qfx-flash" />
    </span>
  );
}
