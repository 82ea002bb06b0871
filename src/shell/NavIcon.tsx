const STRIPES = [5, 11, 17] as const;

/** A clapperboard, whose arm the style sheet can move. */
export function ClapIcon() {
  return (
    <svg viewBox="0 0 24 24" width="1.15em" height="1.15em" class="clap-icon" aria-hidden="true">
      <rect x="2" y="9.5" width="20" height="12" rx="2.6" fill="#39456f" />
      <g stroke="#fff" stroke-width="1.6" stroke-linecap="round" opacity="0.28">
        {STRIPES.map(x => (
          <path key={x} d={`M${x} 18.6l2.4-5.6`} />
        ))}
      </g>
      <g class="clap-arm">
        <rect x="2" y="3.6" width="20" height="4.8" rx="1.6" fill="#f0f4ff" />
        {STRIPES.map(x => (
          <path key={x} d={`M${x - 1.6} 8.4l2.6-4.8h2.8L${x + 1.2} 8.4z`} fill="#1c2444" />
        ))}
      </g>
    </svg>
  );
}

interface Props {
  /** Of a page or a group. */
  id: string;
  icon: string;
}

export function NavIcon({ id, icon }: Props) {
  return (
    <span class="nav-icon" data-page={id} aria-hidden="true">
      {id === 'recap' ? <ClapIcon /> : icon}
    </span>
  );
}
