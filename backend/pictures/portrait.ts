import { fnv1a } from '../../src/domain/base/seededRandom';
import type { Club } from '../football/clubs';
import { darker, mix } from '../football/colors';
import { ORIGINS } from '../football/names.data';
import { pick, type Random, randomFor } from '../football/random';
import { beards, FACES, hairStyles } from './faces';
import { drawPattern } from './pattern';

const SIZE = 240;

const SKINS = [
  '#f6d3bd',
  '#eebf9f',
  '#dda680',
  '#c58a61',
  '#9f6a46',
  '#7a4c31',
  '#573423',
] as const;
const HAIRS = ['#17120f', '#2b1d14', '#4a2f1d', '#7a5230', '#c39a5a', '#93421f'] as const;
const DARK_EYES = ['#3b2415', '#2c1a10', '#4a2c17'] as const;
const LIGHT_EYES = ['#4a6b45', '#3d6a8c', '#5f7f8f'] as const;

interface Person {
  name: string;
  nationality: string;
  dateOfBirth?: string;
}

interface Look {
  /** Place among the skins, the darkest last. */
  tone: number;
  skin: string;
  hair: string;
  eyes: string;
  /** Outline of the head. */
  face: string;
  random: Random;
}

const GREY_HAIR = '#8d8f96';

const lookOf = ({ name, nationality }: Person, isGrey: boolean): Look => {
  const random = randomFor(fnv1a(name), 'look');
  const origin = ORIGINS[nationality]!;
  const tone = Number(pick(random, [...origin.skin]));
  const hair = Number(pick(random, [...origin.hair]));
  const hasLightEyes = tone < 3 && random() < (hair > 1 ? 0.65 : 0.08);
  return {
    tone,
    skin: SKINS[tone]!,
    hair: isGrey ? GREY_HAIR : HAIRS[hair]!,
    eyes: pick(random, hasLightEyes ? LIGHT_EYES : DARK_EYES),
    face: pick(random, FACES),
    random,
  };
};

const SHOULDERS =
  'M14 240C16 206 34 194 66 186L96 176C104 192 136 192 144 176L174 186C206 194 224 206 226 240Z';

const shirt = ({ colors, pattern }: Club): string => {
  const [first, second] = colors;
  return `<clipPath id="s"><path d="${SHOULDERS}"/></clipPath><g clip-path="url(#s)"><g transform="translate(14 168)">${drawPattern(pattern, colors, { width: 212, height: 118 })}</g><path d="M14 240C16 206 34 194 66 186L62 240Z" fill="#000" opacity=".14"/><path d="M226 240C224 206 206 194 174 186L178 240Z" fill="#000" opacity=".24"/><path d="M84 178C96 206 144 206 156 178L160 186C146 214 94 214 80 186Z" fill="#000" opacity=".16"/></g><path d="M95 175C102 196 138 196 145 175" fill="none" stroke="${pattern === 'plain' ? second : darker(first, 0.25)}" stroke-width="6.5" stroke-linecap="round"/>`;
};

const suit = ({ colors }: Club): string =>
  `<path d="${SHOULDERS}" fill="#1b2338"/><path d="M96 176L120 226L144 176L136 240H104Z" fill="#f4f6fb"/><path d="M114 202H126L130 240H110Z" fill="${colors[0] === '#ffffff' ? colors[1] : colors[0]}"/><path d="M92 177L116 240H84L70 186ZM148 177L124 240H156L170 186Z" fill="#25304c"/>`;

const eye = (x: number, { eyes, skin, hair }: Look, tilt: number): string =>
  `<g transform="translate(${x} 100)"><ellipse rx="8.4" ry="5.4" fill="#fff"/><circle cy=".4" r="4.6" fill="${eyes}"/><circle cy=".4" r="2.1" fill="#0a0a0a"/><circle cx="1.6" cy="-1.2" r="1.2" fill="#fff"/><path d="M-9.2 -.8C-5 -6.6 5 -6.6 9.2 -.8" fill="none" stroke="${darker(skin, 0.62)}" stroke-width="2.4" stroke-linecap="round"/><path d="M${-11 * tilt} -12.5C${-4 * tilt} -17 ${5 * tilt} -16.4 ${10.5 * tilt} -12.6" fill="none" stroke="${darker(hair, 0.25)}" stroke-width="4.4" stroke-linecap="round"/></g>`;

const MOUTHS = [
  'M107 139C113 144 127 144 133 139',
  'M106 138C114 142 126 142 134 138',
  'M108 140C116 142 125 142 132 138',
] as const;

/** Shadows on skin are warm. */
const shadeOf = ({ skin }: Look): string => mix(skin, '#4a1a0e', 0.36);

/** Drawn hair falls behind the shirt, the rest lies over it. */
const head = (look: Look): { behind: string; front: string } => {
  const { tone, skin, face, random, hair } = look;
  const shade = shadeOf(look);
  const style = pick(
    random,
    hairStyles(hair).filter(({ tones: [from, to] }) => tone >= from && tone <= to),
  );
  const beard = pick(random, beards(hair));
  const blush = tone < 4 ? 0.13 : 0.05;
  const front = `<path d="M97 140H143V176C143 196 97 196 97 176Z" fill="${shade}"/><ellipse cx="71" cy="106" rx="8" ry="12.5" fill="${darker(skin, 0.1)}"/><ellipse cx="169" cy="106" rx="8" ry="12.5" fill="${shade}"/><clipPath id="f"><path d="${face}"/></clipPath><path d="${face}" fill="${skin}"/><g clip-path="url(#f)"><path d="M142 30C160 70 156 130 128 166H190V30Z" fill="${shade}" opacity=".34"/><ellipse cx="92" cy="122" rx="12" ry="8" fill="#e2604a" opacity="${blush}"/><ellipse cx="148" cy="122" rx="12" ry="8" fill="#e2604a" opacity="${blush}"/>${beard}</g>${eye(99, look, 1)}${eye(141, look, -1)}<path d="M118 98C115 112 112 119 114 122C118 126 124 126 127 122" fill="none" stroke="${shade}" stroke-width="3" stroke-linecap="round"/><path d="${pick(random, MOUTHS)}" fill="none" stroke="${mix(darker(skin, 0.5), '#8c2f2a', 0.4)}" stroke-width="3.6" stroke-linecap="round"/><path d="M113 148C118 150 123 150 127 148" fill="none" stroke="${shade}" stroke-width="2" stroke-linecap="round" opacity=".6"/>${style.over}`;
  return { behind: style.behind ?? '', front };
};

const draw = (clothes: string, look: Look): string => {
  const { behind, front } = head(look);
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${SIZE} ${SIZE}">${behind}${clothes}${front}</svg>`;
};

export const skinOf = (person: Person): string => lookOf(person, false).skin;

/** An invented player in the club's shirt, on clear ground. The same name always has the same face. */
export const drawPlayer = (person: Person, club: Club): string =>
  draw(shirt(club), lookOf(person, false));

export const drawCoach = (person: Person, club: Club): string =>
  draw(suit(club), lookOf(person, true));
