/*
 * Lists the Arabic names of the numbers and the doubles beside their Latin spelling, then the
 * names of the tiles in the player's hand. NameList looks up both lists by the number itself. For
 * the hand, namesOf works out what a tile is called on each of its numbers, and MyTile shows those
 * names and marks the ones that match an open end.
 */
import { AR_DBL, AR_NUM, dblName, tileName } from '../../../talk/naming';
import { isDouble, NUMBERS, pipsOf, TILES } from '../../../tiles';
import type { OpenEnds, Tile } from '../../../types';
import { Panel } from '../../panels/Panel';
import type { TableDesk } from '../../tableState';
import { t } from '../../texts/i18n';
import { CloseButton } from './TrackerPanel';

/** How the names are pronounced. */
const LATIN_NUM = ['abyad', 'yek', 'do', 'seh', 'jahar', 'bish', 'shish'];
/**
 * Entry n belongs to the double n-n, so the order has to agree with AR_DBL: 'dosh', at index 6,
 * stands beside 6-6.
 */
const LATIN_DBL = ['balata', 'hobyek', 'dabara', 'dousa', 'dorgy', 'dabsh', 'dosh'];

interface ListProps {
  label(number: number): string;
  names: readonly string[];
  spoken: readonly string[];
}

function NameList({ label, names, spoken }: ListProps) {
  return (
    <ul class="names">
      {NUMBERS.map(number => (
        <li key={number}>
          <b>{label(number)}</b>
          <span lang="ar" dir="rtl">
            {names[number]}
          </span>
          <small>{spoken[number]}</small>
        </li>
      ))}
    </ul>
  );
}

interface TileNaming {
  /**
   * Also the key in MyTile, so the names given for one tile must differ.
   */
  name: string;
  /** The number that the tile is played on; none for a double. */
  on: number | null;
  isOpen: boolean;
}

/** A tile's names, one for each number that it can be played on. */
const namesOf = (tile: Tile, ends: OpenEnds): TileNaming[] => {
  const [low, high] = TILES[tile]!;
  // An end is null while nothing lies there, and null matches no number.
  const isOpen = (number: number) => ends[0] === number || ends[1] === number;
  // Both halves are the same number, so there is one name and no need to say what it is played on.
  if (isDouble(tile)) return [{ name: dblName('ar', low, true), on: null, isOpen: isOpen(low) }];
  // For a tile stored as [2, 5], this is its name when played on 5, and the second is its name
  // when played on 2.
  const first = { name: tileName('ar', high, low), on: high, isOpen: isOpen(high) };
  const second = { name: tileName('ar', low, high), on: low, isOpen: isOpen(low) };
  if (first.name !== second.name) return [first, second];
  // Both ways gave the same name, so it is shown once, without a number, and is open if either
  // number is.
  return [{ ...first, on: null, isOpen: first.isOpen || second.isOpen }];
};

function MyTile({ tile, ends }: { tile: Tile; ends: OpenEnds }) {
  // The numbers are turned round on a copy, since TILES is shared: [2, 5] is shown as 5-2.
  return (
    <li>
      <b>{TILES[tile]!.toReversed().join('-')}</b>
      {namesOf(tile, ends).map(({ name, on, isOpen }) => (
        <span key={name} class={isOpen ? 'open' : undefined}>
          <span lang="ar" dir="rtl">
            {name}
          </span>
          {on !== null && <small>{t('names_on', { n: on })}</small>}
        </span>
      ))}
    </li>
  );
}

/** What the café calls the numbers, the doubles, and the tiles in the player's own hand. */
export function NamesPanel({ desk }: { desk: TableDesk }) {
  // The hand is listed with the most pips first. The sorting makes a copy, so the order in
  // desk.state stays as it is.
  const { room, hand } = desk.state;
  const { ends } = room!.round!;
  // An end of 0 must stay in the list, hence the test for null: it becomes text that starts with
  // "0" and passes the filter, while a missing end becomes false and drops out.
  const open = ends.map(end => end !== null && `${end} ${AR_NUM[end]}`).filter(Boolean);
  return (
    <Panel title={t('names_title')} look="tall dm-names" foot={<CloseButton />}>
      <p>{t('names_rule')}</p>
      <h3>{t('names_numbers')}</h3>
      <NameList label={String} names={AR_NUM} spoken={LATIN_NUM} />
      <h3>{t('names_doubles')}</h3>
      <NameList label={number => `${number}-${number}`} names={AR_DBL} spoken={LATIN_DBL} />
      <h3>{t('names_mine')}</h3>
      {open.length > 0 && (
        <p class="dm-fine">
          {t('names_open')}: <bdi>{open.join(' · ')}</bdi>
        </p>
      )}
      {hand.length ? (
        <ul class="mine">
          {hand
            .toSorted((a, b) => pipsOf(b) - pipsOf(a))
            .map(tile => (
              <MyTile key={tile} tile={tile} ends={ends} />
            ))}
        </ul>
      ) : (
        <p>{t('names_none')}</p>
      )}
    </Panel>
  );
}
