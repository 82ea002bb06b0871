import { BOARD_REACH } from '../../boardPlan';
import type { SeatIndex } from '../../types';
import { playClass } from '../motion/stage';
import { botLang } from '../settings/choices';
import type { TableDesk } from '../tableState';
import { DominoI18n, type TextName, t } from '../texts/i18n';
import { BIG_LIFE_MS, bubbleLife, TYPING_LIFE_MS } from './bubbleTimes';
import { type Box, overlapsAny, placeBubble } from './placeBubble';

/** Speech bubbles. They are in a layer of their own, wherever there is room for them. */

const FADE_MS = 600;
const SHORTEST_HOLD_MS = 1_200;
/** What must stay visible even while somebody speaks. */
const KEEP_CLEAR =
  '.dm-zone.on, .dm-count > :is(.sum, .area), .dm-chips, .dm-centre > *, .dm-ring, .dm-say, .dm-buttons > *, .dm-banner';

/** News of a lost connection may be up for a minute, so it moves further away rather than cover tiles. */
const NEWS_TILE_COST = 0.5;

const voicesOf = ({ nodes: { table } }: TableDesk): HTMLElement | null => {
  const standing = table?.querySelector<HTMLElement>(':scope > .dm-voices');
  if (standing || !table) return standing ?? null;
  const voices = document.createElement('div');
  voices.className = 'dm-voices';
  voices.setAttribute('aria-live', 'polite');
  table.append(voices);
  return voices;
};

const boxIn = (layer: DOMRect, element: Element): Box => {
  const { x, y, width, height } = element.getBoundingClientRect();
  return { x: x - layer.x, y: y - layer.y, width, height };
};

/** The full size: measured on the screen, a bubble that is still growing would be smaller. */
const boxOf = ({ offsetLeft, offsetTop, offsetWidth, offsetHeight }: HTMLElement): Box => ({
  x: offsetLeft,
  y: offsetTop,
  width: offsetWidth,
  height: offsetHeight,
});

/** The coins of the open ends, in the window. Those still growing count in full. */
export const openEnds = ({ nodes: { board } }: TableDesk): Box[] => {
  if (!board) return [];
  const { x, y } = board.getBoundingClientRect();
  const coins = [...board.querySelectorAll<HTMLElement>('.dm-coin')].map(boxOf);
  return coins.map(coin => ({ ...coin, x: x + coin.x, y: y + coin.y }));
};

const linesIn = (voices: HTMLElement): HTMLElement[] => [
  ...voices.querySelectorAll<HTMLElement>('.dm-bubble:not(.big)'),
];

const avatarAt = ({ nodes }: TableDesk, seat: SeatIndex): Element | null => {
  const plate = nodes.seats.get(seat);
  return plate?.querySelector('.dm-ring') ?? plate ?? null;
};

/** Balanced lines leave a gap at their end: the bubble closes around its words. */
const closeAround = (bubble: HTMLElement): void => {
  const words = document.createRange();
  words.selectNodeContents(bubble);
  // It is already growing, so it measures less than it will be.
  const grown = bubble.getBoundingClientRect().width / bubble.offsetWidth || 1;
  const { paddingLeft, paddingRight } = getComputedStyle(bubble);
  const padding = Number.parseFloat(paddingLeft) + Number.parseFloat(paddingRight);
  bubble.style.width = `${Math.ceil(words.getBoundingClientRect().width / grown + padding) + 1}px`;
};

const place = (desk: TableDesk, voices: HTMLElement, bubble: HTMLElement): void => {
  const { table, board } = desk.nodes;
  const avatar = avatarAt(desk, Number(bubble.dataset.seat));
  if (!table || !avatar) return;
  const layer = voices.getBoundingClientRect();
  const speaker = boxIn(layer, avatar);
  if (bubble.classList.contains('big')) {
    const rises = speaker.y > speaker.height;
    bubble.style.left = `${speaker.x + speaker.width / 2}px`;
    bubble.style.top = `${rises ? speaker.y : speaker.y + speaker.height + 40}px`;
    return;
  }
  const area = boxIn(layer, board ?? table);
  const edge = board ? BOARD_REACH : 0;
  const taken = [
    ...[...table.querySelectorAll(KEEP_CLEAR)]
      .filter(element => element !== bubble)
      .map(element => boxIn(layer, element)),
    ...openEnds(desk).map(end => ({ ...end, x: end.x - layer.x, y: end.y - layer.y })),
    ...linesIn(voices)
      .filter(other => other !== bubble)
      .map(boxOf),
  ];
  const own = boxOf(bubble);
  // A well-placed bubble stays where it is while it is read, unless the phone is turned.
  const size = `${layer.width} ${layer.height}`;
  if (bubble.dataset.room === size && !overlapsAny(own, taken)) return;
  // While tiles are counted on the board, nobody holds any: there is room below it, too.
  const isCounting = table.classList.contains('dm-ending');
  const room = {
    x: 8,
    y: area.y + edge,
    width: layer.width - 16,
    height: (isCounting ? layer.height - area.y : area.height) - 2 * edge,
  };
  const tiles = [...desk.nodes.boardTiles.values()].map(link => boxIn(layer, link));
  const tileCost = bubble.classList.contains('dm-banner') ? NEWS_TILE_COST : undefined;
  const { x, y, tail, along } = placeBubble(own, { speaker, room, taken, tiles, tileCost });
  Object.assign(bubble.dataset, { room: size, tail });
  bubble.style.left = `${x}px`;
  bubble.style.top = `${y}px`;
  bubble.style.setProperty('--along', `${along}px`);
};

/** After an update: an open end may now be under somebody's words, or under the news of a lost connection. */
export const makeRoomForBubbles = (desk: TableDesk): void => {
  const { table } = desk.nodes;
  const voices = table?.querySelector<HTMLElement>(':scope > .dm-voices');
  const news = table?.querySelector<HTMLElement>(':scope > .dm-banner');
  if (news) place(desk, voices ?? voicesOf(desk)!, news);
  if (voices) for (const bubble of linesIn(voices)) place(desk, voices, bubble);
};

/** "Pass!" and "Last tile!" are old news once the round is over. */
export const clearNotes = ({ nodes: { table } }: TableDesk): void => {
  for (const note of table?.querySelectorAll('.dm-bubble:not(.line, .big, .typing)') ?? []) {
    note.remove();
  }
};

export const isAnybodySpeaking = ({ nodes: { table } }: TableDesk): boolean =>
  Boolean(table?.querySelector('.dm-bubble:is(.line, .typing)'));

export interface Words {
  text: string;
  /** The language of the words, where it isn't that of the game. */
  lang?: string;
  /** A single emoji. */
  isBig?: boolean;
  isTyping?: boolean;
  /** A bot's line: bots talk one at a time. */
  isLine?: boolean;
  tier?: string;
}

const buildBubble = (seat: SeatIndex, words: Words): HTMLElement => {
  const { text, lang = DominoI18n.lang, isBig, isTyping, isLine, tier } = words;
  const bubble = document.createElement('p');
  const looks = [
    isBig && 'big',
    isTyping && 'typing',
    isLine && 'line',
    (tier === 's' || tier === 'x') && `t-${tier}`,
  ];
  bubble.className = ['dm-bubble', ...looks.filter(Boolean)].join(' ');
  bubble.dataset.seat = String(seat);
  if (isTyping) {
    bubble.setAttribute('aria-hidden', 'true');
    for (const dot of [0, 1, 2]) {
      const point = document.createElement('i');
      point.style.setProperty('--i', String(dot));
      bubble.append(point);
    }
    return bubble;
  }
  bubble.textContent = text;
  if (!isBig) {
    bubble.lang = lang;
    bubble.dir = DominoI18n.isRtl(lang) ? 'rtl' : 'ltr';
  }
  return bubble;
};

const lifeOf = ({ text, isBig, isTyping }: Words): number => {
  if (isTyping) return TYPING_LIFE_MS;
  return isBig ? BIG_LIFE_MS : bubbleLife([...text].length);
};

export const showBubble = (desk: TableDesk, seat: SeatIndex, words: Words): void => {
  const voices = voicesOf(desk);
  const avatar = avatarAt(desk, seat);
  if (!voices || !avatar) return;
  const life = lifeOf(words);
  const bubble = buildBubble(seat, words);
  if (!words.isBig) {
    bubble.style.setProperty('--hold', `${Math.max(SHORTEST_HOLD_MS, life - FADE_MS)}ms`);
    for (const other of linesIn(voices)) {
      const isReplaced = other.dataset.seat === bubble.dataset.seat;
      if (isReplaced || (words.isLine && other.classList.contains('line'))) other.remove();
    }
  }
  voices.append(bubble);
  if (!words.isBig && !words.isTyping) closeAround(bubble);
  place(desk, voices, bubble);
  desk.later(life, () => bubble.remove());
  if (words.isBig) playClass(desk, avatar.querySelector('.dm-avatar') ?? avatar, 'react', 500);
};

/** A word that the table itself puts into a player's mouth, in the bots' language. */
export const showNote = (desk: TableDesk, seat: SeatIndex, key: TextName): void =>
  showBubble(desk, seat, { text: t(key, undefined, botLang.eff), lang: botLang.eff });
