import { type BOT_NAMES, unmarkedName } from '../../roomSeats';
import type { Seat } from '../../types';

const PERSONAS: Record<(typeof BOT_NAMES)[number], string> = {
  Anubis: '🐺',
  Ra: '🌞',
  Isis: '👑',
  Horus: '🦅',
  Osiris: '🌿',
  Thoth: '📜',
  Bastet: '🐱',
  Sekhmet: '🦁',
};

/** One name has one hue, on every device. */
const hueOf = (name: string): number =>
  [...name].reduce((hue, letter) => (hue * 31 + letter.codePointAt(0)!) % 360, 7);

/** The first letter or digit, in any script. */
const initialOf = (name: string): string => /[\p{L}\p{N}]/u.exec(name)?.[0].toUpperCase() ?? '?';

interface Props {
  seat: Pick<Seat, 'name' | 'avatar' | 'bot'>;
  /** The seat's colour, from `seatColor`. */
  color?: string;
}

export function Avatar({ seat, color = 'var(--c0)' }: Props) {
  const name = unmarkedName(seat.name || '?');
  const look = seat.avatar ? '' : seat.bot ? ' bot' : ' init';
  return (
    <span class={`dm-avatar${look}`} style={{ '--col': color, '--hue': hueOf(name) }}>
      {seat.avatar ? (
        <img src={seat.avatar} alt="" />
      ) : seat.bot ? (
        (PERSONAS[name as keyof typeof PERSONAS] ?? '🤖')
      ) : (
        initialOf(name)
      )}
    </span>
  );
}
