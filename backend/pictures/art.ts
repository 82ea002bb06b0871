/*
 * Draws a club's stadium, banner, fan art and shirt as SVG text. The first three take their two
 * light colours from lightsOf and their random numbers from a generator made from the club's id
 * and the picture's name. Those numbers are used up in sequence, so an added, removed or moved
 * call to random changes the shapes after it. Gradients, patterns and clip paths are found by id,
 * so each one that a helper refers to must stand in the same picture.
 */
import type { Club } from '../football/clubs';
import { brightness, darker, lighter, mix, NIGHT, vividOf } from '../football/colors';
import { pick, type Random, randomFor } from '../football/random';
import { placeCrest } from './crest';
import { lettering } from './letters';
import { drawPattern } from './pattern';

/**
 * Sets a viewBox but no width or height, so the picture scales to the place where it is shown. The
 * body goes in unescaped and must already be valid markup.
 */
const frame = (width: number, height: number, body: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">${body}</svg>`;

/** What a club's pictures are lit with, and its other colour. */
const lightsOf = (club: Club): [string, string] => {
  const main = vividOf(club.colors);
  // The first club colour that differs from the main one, or white for a club that has no other.
  const other = club.colors.find(color => color !== main) ?? '#ffffff';
  // A very dark second colour would hardly show against the night background, so a lighter tint of
  // the main one stands in for it.
  return [main, brightness(other) < 0.2 ? lighter(main, 0.5) : other];
};

/**
 * Fades in three steps: with the default strength the opacity is 0.9 in the middle, 0.288 at 35%
 * of the radius and 0 at the rim. The gradient fits itself to each shape it fills, so one
 * definition serves circles of different sizes.
 */
const glow = (id: string, color: string, strength = 0.9): string =>
  `<radialGradient id="${id}"><stop offset="0" stop-color="${color}" stop-opacity="${strength}"/><stop offset=".35" stop-color="${color}" stop-opacity="${strength * 0.32}"/><stop offset="1" stop-color="${color}" stop-opacity="0"/></radialGradient>`;

/**
 * Draws 90 dots in a tile of 60 by 30, which the pattern repeats over the whole stand, so a full
 * stand needs no more circles than one tile.
 */
const crowd = (random: Random, colors: readonly string[]): string => {
  const people = Array.from({ length: 90 }, () => {
    const [x, y] = [random() * 60, random() * 30];
    return `<circle cx="${x.toFixed(1)}" cy="${y.toFixed(1)}" r="1.5" fill="${pick(random, colors)}" opacity="${(0.35 + random() * 0.6).toFixed(2)}"/>`;
  });
  return `<pattern id="crowd" width="60" height="30" patternUnits="userSpaceOnUse">${people.join('')}</pattern>`;
};

/**
 * The point given is the middle of the lamp; the mast hangs 150 below it. The glow needs the
 * gradient called lamp in the picture's defs. The bulbs stand in four columns and two rows.
 */
const floodlight = (x: number, y: number): string =>
  `<g transform="translate(${x} ${y})"><path d="M-3 20L-6 150H6L3 20Z" fill="#0c1430"/><circle r="120" fill="url(#lamp)"/><rect x="-30" y="-14" width="60" height="30" rx="4" fill="#1a2650"/>${[
    -20, -7, 7, 20,
  ]
    .flatMap(dx => [-6, 7].map(dy => `<circle cx="${dx}" cy="${dy}" r="4.6" fill="#fff"/>`))
    .join('')}</g>`;

/** A night match at home. */
export const drawStadium = (club: Club): string => {
  const [main, other] = lightsOf(club);
  const random = randomFor(club.id, 'stadium');
  // From 150 to 189. Since y grows downwards, a larger number means a lower stand.
  const roof = 150 + Math.floor(random() * 40);
  // Eight strips that are 62 wide at the far edge and 220 at the near one, which gives the pitch
  // its depth. Strip 4, for example, runs from 480 to 542 at the top and from 480 to 700 at the
  // bottom. The outer strips pass the picture's edge and are cut off there.
  const grass = Array.from(
    { length: 8 },
    (_, n) =>
      `<path d="M${480 + (n - 4) * 62} 330L${480 + (n - 4) * 220} 540H${480 + (n - 3) * 220}L${480 + (n - 3) * 62} 330Z" fill="${n % 2 ? '#1f8a4c' : '#1a7a43'}"/>`,
  ).join('');
  // Painted from back to front: sky, stand, crowd, roof edge and shade, then the pitch over the
  // foot of the stand. The floodlights come last so that their glow lies over everything else.
  return frame(
    960,
    540,
    `<defs><linearGradient id="sky" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="${NIGHT}"/><stop offset="1" stop-color="${mix(NIGHT, main, 0.55)}"/></linearGradient><linearGradient id="dusk" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#000" stop-opacity=".5"/><stop offset="1" stop-color="#000" stop-opacity="0"/></linearGradient>${glow('lamp', '#dfe9ff')}${crowd(random, [main, other, lighter(main, 0.4), '#f3e3d3', '#2a3358'])}</defs>
<path d="M0 0H960V540H0Z" fill="url(#sky)"/>
<path d="M-20 ${roof + 40}Q480 ${roof - 60} 980 ${roof + 40}V350H-20Z" fill="${darker(main, 0.72)}"/>
<path d="M-20 ${roof + 62}Q480 ${roof - 30} 980 ${roof + 62}V350H-20Z" fill="url(#crowd)"/>
<path d="M-20 ${roof + 40}Q480 ${roof - 60} 980 ${roof + 40}V${roof + 66}Q480 ${roof - 30} -20 ${roof + 66}Z" fill="${lighter(main, 0.12)}"/>
<path d="M-20 ${roof + 62}Q480 ${roof - 30} 980 ${roof + 62}V300H-20Z" fill="url(#dusk)"/>
<path d="M-20 262Q480 238 980 262V282Q480 258 -20 282Z" fill="${NIGHT}"/><path d="M-20 306H980V334H-20Z" fill="${darker(main, 0.35)}"/>
<path d="M0 330H960V540H0Z" fill="#176b3b"/>${grass}
<g fill="none" stroke="#fff" stroke-opacity=".75" stroke-width="3"><path d="M232 336H728L1120 620H-160Z"/><path d="M480 336V540"/><ellipse cx="480" cy="430" rx="150" ry="42"/></g>
<path d="M0 330H960V540H0Z" fill="url(#dusk)" opacity=".6"/>${floodlight(90, 74)}${floodlight(870, 74)}`,
  );
};

/**
 * Four cones from one point, each 12 wide at the source and 140 at its far end. They are faint, so
 * the light looks stronger where they overlap.
 */
const beams = (color: string, x: number, y: number, length: number): string =>
  [-38, -16, 8, 30]
    .map(
      angle =>
        `<path transform="translate(${x} ${y}) rotate(${angle})" d="M-6 0L-70 ${length}H70L6 0Z" fill="${color}" opacity=".09"/>`,
    )
    .join('');

/** Heads, raised arms and scarves against the light, along the lower edge. */
const fans = (random: Random, width: number, floor: number, color: string): string => {
  // One person every 34 units and one more to cover the right edge: a width of 1200 gives 37.
  const people = Array.from({ length: Math.ceil(width / 34) + 1 }, (_, n) => {
    // The head sits 26 to 60 above the floor and the body reaches 90 below the head, so no body
    // ends above the lower edge.
    const [x, y] = [n * 34 + random() * 18 - 12, floor - 26 - random() * 34];
    const arm = (side: number): string => {
      // About a third of the arms stay down. These use up one random number instead of three,
      // which shifts the numbers for everybody after them.
      if (random() < 0.35) return '';
      const [reach, height] = [side * (14 + random() * 12), 44 + random() * 34];
      return `<path d="M${side * 14} 22L${reach + side * 4} -8L${reach} ${-height}" fill="none" stroke="${color}" stroke-width="9" stroke-linecap="round" stroke-linejoin="round"/>`;
    };
    return `<g transform="translate(${x.toFixed()} ${y.toFixed()})"><circle r="13" fill="${color}"/><path d="M-24 90V34Q-22 16 0 16Q22 16 24 34V90Z" fill="${color}"/>${arm(-1)}${arm(1)}</g>`;
  });
  return people.join('');
};

/** A big flag in the wind, on its pole. */
const flag = (club: Club, id: string, x: number, y: number, turn: number): string =>
  `<g transform="translate(${x} ${y}) rotate(${turn})"><path d="M0 -6V300" stroke="#0a0f22" stroke-width="7" stroke-linecap="round"/><clipPath id="${id}"><path d="M0 0Q60 -26 120 0T240 0V140Q180 166 120 140T0 140Z"/></clipPath><g clip-path="url(#${id})"><g transform="translate(0 -28)">${drawPattern(club.pattern, club.colors, { width: 240, height: 200 })}</g><path d="M0 -30H240V180H0Z" fill="url(#folds)"/></g></g>`;

/**
 * Bands of shade and light that make the cloth look wavy. The flags are filled with it by id, so a
 * picture that shows a flag must put this in its defs.
 */
const FOLDS =
  '<linearGradient id="folds" x1="0" y1="0" x2="1" y2="0"><stop offset="0" stop-color="#000" stop-opacity=".3"/><stop offset=".25" stop-color="#fff" stop-opacity=".22"/><stop offset=".5" stop-color="#000" stop-opacity=".28"/><stop offset=".75" stop-color="#fff" stop-opacity=".18"/><stop offset="1" stop-color="#000" stop-opacity=".32"/></linearGradient>';

/** The wide picture above a club's page: flags over the home end. */
export const drawBanner = (club: Club): string => {
  const [main, other] = lightsOf(club);
  const random = randomFor(club.id, 'banner');
  // The flags need ids of their own, because each id names a clip path. The fans are painted after
  // them and so cover the lower ends of the poles.
  return frame(
    1200,
    400,
    `<defs><linearGradient id="b" x1="0" y1="0" x2="1" y2="1"><stop offset="0" stop-color="${mix(NIGHT, main, 0.35)}"/><stop offset=".55" stop-color="${mix(NIGHT, main, 0.85)}"/><stop offset="1" stop-color="${mix(NIGHT, main, 0.45)}"/></linearGradient>${FOLDS}${glow('l', lighter(main, 0.6), 0.55)}</defs>
<path d="M0 0H1200V400H0Z" fill="url(#b)"/><path d="M620 0H760L560 400H420Z" fill="${other}" opacity=".2"/><path d="M790 0H826L626 400H590Z" fill="${other}" opacity=".34"/>
<circle cx="640" cy="120" r="460" fill="url(#l)"/>${beams('#ffffff', 1040, -30, 620)}${beams('#ffffff', 180, -30, 560)}
${flag(club, 'f1', 210, 96, -12)}${flag(club, 'f2', 800, 70, 9)}${fans(random, 1200, 400, mix(NIGHT, main, 0.12))}`,
  );
};

/** Made by fans, as wide as a cover: smoke, sparks and raised arms in the club's colours. */
export const drawFanart = (club: Club): string => {
  const [main, other] = lightsOf(club);
  const random = randomFor(club.id, 'fanart');
  // Every third puff, starting with the first, takes the second colour: 7 of the 20.
  const smoke = Array.from({ length: 20 }, (_, n) => {
    const radius = 90 + random() * 170;
    return `<circle cx="${(random() * 1200).toFixed()}" cy="${(130 + random() * 280).toFixed()}" r="${radius.toFixed()}" fill="url(#${n % 3 ? 'one' : 'two'})"/>`;
  }).join('');
  const sparks = Array.from(
    { length: 80 },
    () =>
      `<circle cx="${(random() * 1200).toFixed()}" cy="${(random() * 360).toFixed()}" r="${(0.8 + random() * 2.6).toFixed(1)}" fill="#fff" opacity="${(0.2 + random() * 0.7).toFixed(2)}"/>`,
  ).join('');
  // Each flare is a wide glow in the main colour with a small white core painted over it.
  const flares = [170, 560, 1010]
    .map(
      x =>
        `<circle cx="${x}" cy="236" r="150" fill="url(#one)"/><circle cx="${x}" cy="236" r="34" fill="url(#hot)"/>`,
    )
    .join('');
  return frame(
    1200,
    400,
    `<defs>${glow('one', main, 0.62)}${glow('two', other, 0.34)}${glow('hot', '#ffffff', 1)}</defs><path d="M0 0H1200V400H0Z" fill="${mix(NIGHT, main, 0.24)}"/>${beams(lighter(main, 0.5), 280, -40, 560)}${beams(lighter(main, 0.5), 920, -40, 560)}${smoke}${flares}${sparks}${fans(random, 1200, 404, mix(NIGHT, main, 0.06))}`,
  );
};

/** The shirt of the season, with a number. */
export const drawJersey = (club: Club): string => {
  // Serves as a clip path. It spans 40 to 360 across and 24 to 372 down, which is just what the
  // pattern of 320 by 348, moved by 40 and 24, covers. A new outline needs a new size and offset
  // there.
  const outline =
    'M118 40L168 24C184 44 216 44 232 24L282 40L360 104L316 168L286 146V372H114V146L84 168L40 104Z';
  const [first] = club.colors;
  // Decides which of dark and white fills the number and which outlines it, so that it can be read
  // on either kind of shirt.
  const isPale = brightness(first) > 0.6;
  // Pattern and shading are clipped to the shirt. Collar, number and crest come after them and
  // stay unshaded.
  return frame(
    400,
    400,
    `<defs><clipPath id="j"><path d="${outline}"/></clipPath><linearGradient id="f" x1="0" y1="0" x2="1" y2="0"><stop offset="0" stop-color="#000" stop-opacity=".28"/><stop offset=".3" stop-color="#fff" stop-opacity=".1"/><stop offset=".7" stop-color="#000" stop-opacity="0"/><stop offset="1" stop-color="#000" stop-opacity=".34"/></linearGradient></defs><g clip-path="url(#j)"><g transform="translate(40 24)">${drawPattern(club.pattern, club.colors, { width: 320, height: 348 })}</g><path d="M0 0H400V400H0Z" fill="url(#f)"/></g><path d="M168 24C184 44 216 44 232 24" fill="none" stroke="${vividOf([club.colors[1], first])}" stroke-width="9"/>${lettering('10', { x: 200, y: 236, height: 120, color: isPale ? '#111827' : '#ffffff', outline: isPale ? '#ffffff' : '#111827' })}${placeCrest(club, 'crest', { x: 232, y: 84, height: 44 })}`,
  );
};
