/*
 * Draws a round or six-sided badge for a competition, with up to three letters on a dark disc. One
 * outline serves as the filled shape, as the clip for the pattern and as the edge painted last.
 */
import type { League } from '../../src/domain/match/leagues';
import { darker, lighter, mix } from '../football/colors';
import { lettering } from './letters';

/** "Premier League" is PL; a name of one word gives its first two letters. */
const initials = (name: string): string => {
  // Only words with a capital count, so "Ligue 1" has one word and becomes LI.
  const words = name.split(/[^\p{L}]+/u).filter(word => /^\p{Lu}/u.test(word));
  const letters = words.length > 1 ? words.map(word => word[0]).join('') : name.slice(0, 2);
  // Accents are split off and dropped, since `lettering` skips what it has no strokes for.
  return letters
    .normalize('NFD')
    .replace(/[^A-Za-z]/g, '')
    .slice(0, 3)
    .toUpperCase();
};

/**
 * The arc stops at 59.9 because one that ends where it starts draws nothing.
 */
const OUTLINES = {
  clubs: 'M60 6L107 33V87L60 114L13 87V33Z',
  nations: 'M60 6A54 54 0 1 1 59.9 6Z',
} as const;

/** A competition's sign: nations play for a globe, clubs for a hexagon of the ball. */
export const drawLeagueLogo = ({ name, color, nations }: League): string => {
  const outline = nations ? OUTLINES.nations : OUTLINES.clubs;
  const light = lighter(color, 0.32);
  // The hexagon's lines end about 30 from the middle, just under the disc of radius 31.
  const lines = nations
    ? '<ellipse cx="60" cy="60" rx="24" ry="54"/><path d="M6 60H114M14 32H106M14 88H106"/>'
    : '<path d="M60 6V30M107 33L86 45M107 87L86 75M60 114V90M13 87L34 75M13 33L34 45"/>';
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 120 120"><defs><linearGradient id="g" x1="0" y1="0" x2="1" y2="1"><stop offset="0" stop-color="${light}"/><stop offset="1" stop-color="${darker(color, 0.22)}"/></linearGradient><clipPath id="c"><path d="${outline}"/></clipPath></defs><path d="${outline}" fill="url(#g)"/><g clip-path="url(#c)" fill="none" stroke="#fff" stroke-opacity=".3" stroke-width="3">${lines}</g><circle cx="60" cy="60" r="31" fill="${mix(darker(color, 0.6), '#0a1128', 0.4)}"/>${lettering(initials(name), { x: 60, y: 60, height: 30, color: '#fff', maxWidth: 46 })}<path d="${outline}" fill="none" stroke="#fff" stroke-opacity=".9" stroke-width="4" stroke-linejoin="round"/></svg>`;
};
