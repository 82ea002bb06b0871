/*
 * Gives a bot its temper: how ready it is to speak, and what it may show at good and bad moments.
 * personaOf looks the seat's name up in a fixed table, and a name that is not in it gets the
 * default.
 */
import { unmarkedName } from '../roomSeats';
import { isKeyOf } from '../values';

/** The bots' different tempers. */

export interface Persona {
  /** Readiness to speak. */
  talk: number;
  /** Pictures and stock phrases for good moments, and for bad ones. */
  cheer: readonly string[];
  groan: readonly string[];
}

const DEFAULT_PERSONA: Persona = { talk: 0.35, cheer: ['nice', 'cool'], groan: ['oops', 'think'] };

/**
 * The keys must be spelled as unmarkedName returns them, or the bot falls back to a readiness of
 * 0.35 and the default pictures.
 */
const PERSONAS: Record<string, Persona> = {
  Anubis: { talk: 0.45, cheer: ['cool', 'fire', 'gg'], groan: ['angry', 'think'] },
  Ra: { talk: 0.5, cheer: ['party', 'cool', 'nice'], groan: ['oops', 'cry'] },
  Isis: { talk: 0.4, cheer: ['heart', 'clap', 'nice'], groan: ['oops', 'think'] },
  Horus: { talk: 0.35, cheer: ['fire', 'thumb', 'gg'], groan: ['angry', 'oops'] },
  Osiris: { talk: 0.3, cheer: ['clap', 'nice', 'cool'], groan: ['think', 'eyes'] },
  Thoth: { talk: 0.35, cheer: ['think', 'nice', 'wp'], groan: ['think', 'oops'] },
  Bastet: { talk: 0.5, cheer: ['heart', 'party', 'laugh'], groan: ['cry', 'oops'] },
  Sekhmet: { talk: 0.45, cheer: ['fire', 'angry', 'gg'], groan: ['angry', 'hurry'] },
};

export const personaOf = (seatName: string): Persona => {
  const name = unmarkedName(seatName);
  return isKeyOf(PERSONAS, name) ? PERSONAS[name]! : DEFAULT_PERSONA;
};
