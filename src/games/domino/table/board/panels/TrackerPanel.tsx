/*
 * Shows every tile in a grid, marked by where it is, then a count for each number and the total of
 * hidden tiles. All of this comes from trackTiles, which is given just the chain and the player's
 * own hand. The button that closes the panel is shared with the panel of names.
 */
import { NUMBERS, TILES } from '../../../tiles';
import { trackTiles } from '../../../tileTracker';
import { Panel } from '../../panels/Panel';
import { Button } from '../../screens/Button';
import type { TableDesk } from '../../tableState';
import { t } from '../../texts/i18n';

export function CloseButton() {
  return (
    <Button act="closepanel" look="primary" isFirst>
      {t('close')}
    </Button>
  );
}

/** Which tiles are still to come, as somebody who has watched the table would know. */
export function TrackerPanel({ desk }: { desk: TableDesk }) {
  const { room, hand } = desk.state;
  // `where` is looked up by tile, in the order of TILES, and `byNumber` by number. Each value in
  // `where` is both a class and the end of a text name, so a new value needs a 'trk_' text too.
  const { where, byNumber, hidden } = trackTiles(room!.round!.chain, hand);
  // Grid lines count from 1, so the tile [2, 5] goes to row 6, column 3.
  return (
    <Panel title={t('trk_title')} look="dm-tracker" foot={<CloseButton />}>
      <p class="dm-fine">{t('trk_rule')}</p>
      <ul class="grid">
        {TILES.map(([column, row], tile) => (
          <li
            key={`${column}${row}`}
            class={where[tile]}
            style={{ gridArea: `${row + 1} / ${column + 1}` }}
          >
            {column}-{row}
            <span class="dm-hidden">{t(`trk_${where[tile]!}`)}</span>
          </li>
        ))}
      </ul>
      <h3>{t('trk_numbers')}</h3>
      <ul class="numbers">
        {NUMBERS.map(number => (
          <li key={number} class={byNumber[number] ? undefined : 'zero'}>
            {number}: <b>{byNumber[number]}</b>
          </li>
        ))}
      </ul>
      <p class="dm-fine">{t('trk_hidden', { n: hidden })}</p>
    </Panel>
  );
}
