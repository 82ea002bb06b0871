import { childrenOf } from '../base/childrenOf';
import { ID_PATTERN } from '../base/idRules';
import { isRecord } from '../base/isRecord';
import type { Match } from '../match/match';
import { findDerby, specialMatch } from '../match/rivalries';

/** The effects that a style can switch on or off. */
export const CARD_SWITCHES = ['bolt', 'sparks', 'edge', 'flash', 'lock'] as const;
export type CardSwitch = (typeof CARD_SWITCHES)[number];
type Switches = Record<CardSwitch, boolean>;

const switches = (...on: CardSwitch[]): Switches => ({
  bolt: on.includes('bolt'),
  sparks: on.includes('sparks'),
  edge: on.includes('edge'),
  flash: on.includes('flash'),
  lock: on.includes('lock'),
});

/** Layers that only some presets wear. A card that wears "charge" also charges under a finger. */
type CardLayer = 'nebula' | 'foil' | 'sweep' | 'charge';

/** All that makes a preset: a new one is a new row, and its colours in the style sheet. */
interface PresetTraits {
  id: string;
  label: string;
  icon: string;
  blurb: string;
  /** The switches that a style of the preset takes where it sets none itself. */
  on: Switches;
  wears?: readonly CardLayer[];
  /** Its own colours; without them it takes the clubs'. */
  colors?: readonly [string, string];
  /** From one strike to the next, in seconds. */
  cycle?: number;
  /** How many times the usual number of sparks. */
  sparkFactor?: number;
}

export const CARD_PRESETS = [
  {
    id: 'clash',
    label: 'Clash',
    icon: '⚡',
    blurb: 'Split scene, lightning seam, sparks, glowing edge',
    on: switches('bolt', 'sparks', 'edge', 'lock'),
    wears: ['charge'],
  },
  {
    id: 'storm',
    label: 'Storm',
    icon: '🌩\uFE0F',
    blurb: 'Heavy lightning and screen flashes',
    on: switches('bolt', 'sparks', 'edge', 'flash', 'lock'),
    wears: ['charge'],
    colors: ['#a98bff', '#5b8cff'],
    cycle: 2.6,
  },
  {
    id: 'fire',
    label: 'Inferno',
    icon: '🔥',
    blurb: 'Rising embers and a hot edge',
    on: switches('sparks', 'edge', 'lock'),
    colors: ['#ff3d00', '#ffb300'],
  },
  {
    id: 'neon',
    label: 'Neon',
    icon: '💠',
    blurb: 'Pulsing neon outline, calm inside',
    on: switches('edge'),
  },
  {
    id: 'gold',
    label: 'Gold',
    icon: '👑',
    blurb: 'Gilded edge with a slow light sweep',
    on: switches('sparks', 'edge', 'lock'),
    wears: ['foil', 'sweep'],
    colors: ['#ffd54f', '#b8860b'],
  },
  {
    id: 'frost',
    label: 'Frost',
    icon: '❄\uFE0F',
    blurb: 'Icy shimmer, drifting snow, frozen edge',
    on: switches('sparks', 'edge', 'lock'),
    wears: ['nebula', 'sweep'],
    colors: ['#bdeaff', '#4fb4ff'],
  },
  {
    id: 'cosmic',
    label: 'Cosmic',
    icon: '🌌',
    blurb: 'Twinkling stars and a drifting nebula',
    on: switches('sparks', 'edge', 'lock'),
    wears: ['nebula'],
    colors: ['#7c4dff', '#00e5ff'],
    sparkFactor: 2,
  },
  { id: 'clean', label: 'Clean', icon: '▫\uFE0F', blurb: 'No effects at all', on: switches() },
] as const satisfies readonly PresetTraits[];
export type CardPreset = (typeof CARD_PRESETS)[number];
export type CardPresetId = CardPreset['id'];

export const presetTraits = (preset: CardPresetId): PresetTraits =>
  CARD_PRESETS.find(({ id }) => id === preset)!;

export const wearsLayer = (preset: CardPresetId, layer: CardLayer): boolean =>
  presetTraits(preset).wears?.includes(layer) ?? false;

export const CARD_BORDERS = [
  { id: 'auto', label: 'Auto', blurb: 'Rivalry cards keep their own animated border' },
  { id: 'spin', label: 'Spin', blurb: 'Two colours chase round the edge' },
  { id: 'double', label: 'Double', blurb: 'Two rings turning opposite ways' },
  { id: 'march', label: 'Marching', blurb: 'Glowing dashes run round the edge' },
  { id: 'pulse', label: 'Pulse', blurb: 'The whole edge breathes' },
  { id: 'corners', label: 'Corners', blurb: 'Glowing HUD brackets on the corners' },
  { id: 'none', label: 'None', blurb: 'No border effect' },
] as const;
export type CardBorderId = (typeof CARD_BORDERS)[number]['id'];

/** The scene style that a match card wears. */
export interface CardStyle extends Switches {
  preset: CardPresetId;
  intensity: 1 | 2 | 3;
  /** Colours of the home and the away side; null takes the preset's colour, else the club's. */
  c1: string | null;
  c2: string | null;
  border: CardBorderId;
}

export interface CardStyleConfig {
  default: CardStyle | null;
  /** Derbies and other special matches. */
  special: CardStyle | null;
  leagues: Record<string, CardStyle>;
  matches: Record<string, CardStyle>;
}

interface ResolvedCardStyle {
  style: CardStyle;
  from: 'match' | 'league' | 'special' | 'default' | 'built-in';
}

const DEFAULT_CARD_STYLE: CardStyle = {
  preset: 'clash',
  intensity: 2,
  c1: null,
  c2: null,
  border: 'auto',
  ...switches('bolt', 'sparks', 'edge', 'lock'),
};

const CLEAN_CARD_STYLE: CardStyle = {
  ...DEFAULT_CARD_STYLE,
  preset: 'clean',
  border: 'none',
  ...switches(),
};

/** For when neither the preset nor the club has a colour. */
const SIDE_COLORS = ['#4d7cff', '#e63946'] as const;

const hexColor = (value: unknown): string | null =>
  typeof value === 'string' && /^#[0-9a-f]{6}$/i.test(value) ? value.toLowerCase() : null;

const wholeIntensity = (value: unknown): CardStyle['intensity'] | undefined =>
  ([1, 2, 3] as const).find(step => step === Math.round(Number(value)));

/**
 * Makes a valid style of anything stored or edited. What is missing comes from the fallback, but colours
 * never do and the switches come from the chosen preset: so a change of preset keeps strength and border
 * and brings the new preset's effects.
 */
export const normalizeCardStyle = (
  raw: unknown,
  fallback: CardStyle = DEFAULT_CARD_STYLE,
): CardStyle => {
  const given = isRecord(raw) ? raw : {};
  const preset =
    CARD_PRESETS.find(({ id }) => id === given.preset) ??
    CARD_PRESETS.find(({ id }) => id === fallback.preset) ??
    CARD_PRESETS[0];
  const on = (name: CardSwitch): boolean => {
    const value = given[name];
    return typeof value === 'boolean' ? value : preset.on[name];
  };
  return {
    preset: preset.id,
    intensity: wholeIntensity(given.intensity) ?? fallback.intensity,
    c1: hexColor(given.c1),
    c2: hexColor(given.c2),
    border: CARD_BORDERS.find(({ id }) => id === given.border)?.id ?? fallback.border ?? 'auto',
    bolt: on('bolt'),
    sparks: on('sparks'),
    edge: on('edge'),
    flash: on('flash'),
    lock: on('lock'),
  };
};

const storedStyle = (raw: unknown): CardStyle | null =>
  isRecord(raw) ? normalizeCardStyle(raw) : null;

const storedStyles = (raw: unknown): Record<string, CardStyle> =>
  Object.fromEntries(
    childrenOf(raw).flatMap(([key, value]) => {
      const style = ID_PATTERN.test(key) ? storedStyle(value) : null;
      return style ? [[key, style]] : [];
    }),
  );

/** The whole stored set; anything unusable in it is left out. */
export const normalizeCardStyles = (raw: unknown): CardStyleConfig => {
  const given = isRecord(raw) ? raw : {};
  return {
    default: storedStyle(given.default),
    special: storedStyle(given.special),
    leagues: storedStyles(given.leagues),
    matches: storedStyles(given.matches),
  };
};

/** A derby, a national-team match, a knockout tie or a meeting of two giants. */
export const isSpecialCard = (match: Match): boolean => {
  try {
    if (!match.homeTeam || !match.awayTeam) return false;
    return findDerby(match) !== null || specialMatch(match) !== null;
  } catch {
    // A card with odd data stays an ordinary card.
    return false;
  }
};

/** The one style that a match wears: its own, else its league's, else that of its kind. */
export const resolveCardStyle = (
  config: CardStyleConfig | null,
  match: Match,
): ResolvedCardStyle => {
  const own = config?.matches[String(match.id)];
  if (own) return { style: own, from: 'match' };
  const league = config?.leagues[String(match.leagueId)];
  if (league) return { style: league, from: 'league' };
  const special = isSpecialCard(match);
  if (special && config?.special) return { style: config.special, from: 'special' };
  if (config?.default) return { style: config.default, from: 'default' };
  return { style: special ? DEFAULT_CARD_STYLE : CLEAN_CARD_STYLE, from: 'built-in' };
};

/** The colours of the home and the away half of a card. */
export const cardColors = (
  style: CardStyle,
  home?: string | null,
  away?: string | null,
): [string, string] => {
  const own = presetTraits(style.preset).colors;
  return [
    style.c1 || own?.[0] || home || SIDE_COLORS[0],
    style.c2 || own?.[1] || away || SIDE_COLORS[1],
  ];
};
