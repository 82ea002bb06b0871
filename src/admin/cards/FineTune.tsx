import { Choice } from '../../core/ui/Choice';
import {
  CARD_BORDERS,
  CARD_SWITCHES,
  type CardStyle,
  type CardSwitch,
} from '../../domain/app/cardStyles';
import tools from '../ui/tools.module.css';
import styles from './AdminCardStudio.module.css';
import type { CardDesign } from './useCardDesign';

const INTENSITIES = [
  [1, 'Soft'],
  [2, 'Strong'],
  [3, 'Wild'],
] as const satisfies readonly (readonly [CardStyle['intensity'], string])[];

const EFFECTS: Readonly<Record<CardSwitch, string>> = {
  bolt: '⚡ Lightning',
  sparks: '✨ Sparks',
  edge: '🔆 Glow edge',
  flash: '📸 Flashes',
  lock: '🔒 Lock-in crack',
};

interface SideColorProps {
  label: string;
  own: string | null;
  club: string;
  onChange(color: string | null): void;
}

function SideColor({ label, own, club, onChange }: SideColorProps) {
  return (
    <div class={styles.side}>
      <label>
        <input
          type="color"
          value={own ?? club}
          onInput={event => onChange(event.currentTarget.value)}
        />
        {label}
      </label>
      <button
        type="button"
        class="link-btn"
        aria-label={`Auto: ${label}`}
        disabled={!own}
        onClick={() => onChange(null)}
      >
        Auto
      </button>
    </div>
  );
}

interface Props {
  design: CardDesign;
  clubs: { home: string; away: string };
  isPlaying: boolean;
  onPlay(): void;
  onReset(): void;
}

export function FineTune({ design, clubs, isPlaying, onPlay, onReset }: Props) {
  const { style, change } = design;
  return (
    <section class={`card ${tools.card}`}>
      <h2>Fine tune</h2>
      <Choice
        label="Intensity"
        options={INTENSITIES}
        value={style.intensity}
        onChoose={intensity => change({ intensity })}
      />
      <h3>Border</h3>
      <fieldset class={styles.chips} aria-label="Border">
        {CARD_BORDERS.map(({ id, label, blurb }) => (
          <button
            key={id}
            type="button"
            class="chip-btn"
            title={blurb}
            aria-pressed={id === style.border}
            onClick={() => change({ border: id })}
          >
            {label}
          </button>
        ))}
      </fieldset>
      <div class={styles.tries}>
        <button type="button" class="btn" disabled={isPlaying} onClick={onPlay}>
          {isPlaying ? 'Playing…' : '▶ Play lock-in effect'}
        </button>
        <button type="button" class="btn" onClick={onReset}>
          ↺ Reset the test card
        </button>
      </div>
      <p class="small muted">
        The card above is live: hover or hold it to charge it, pick a result and lock it to see the
        whole scene. Nothing is saved.
      </p>
      <fieldset class={styles.chips} aria-label="Effects">
        {CARD_SWITCHES.map(name => (
          <button
            key={name}
            type="button"
            class="chip-btn"
            aria-pressed={style[name]}
            onClick={() => change({ [name]: !style[name] })}
          >
            {EFFECTS[name]}
          </button>
        ))}
      </fieldset>
      <div class={styles.sides}>
        <SideColor
          label="Home side"
          own={style.c1}
          club={clubs.home}
          onChange={c1 => change({ c1 })}
        />
        <SideColor
          label="Away side"
          own={style.c2}
          club={clubs.away}
          onChange={c2 => change({ c2 })}
        />
      </div>
    </section>
  );
}
