/*
 * Pins down which state wins when several could apply to a player, and how leagues fall into
 * tiers. The state cases run `shownPhoto` first and pass its result to `playerState`, the same
 * order in which the desk uses them.
 */
import { expect, test } from 'vitest';
import type { OpenPhotoReport } from '../../../core/stores/photoReportStore';
import type { PlayerPhotoIndex } from '../../../domain/clubs/playerPhotos';
import { playerState, reportsById, shownPhoto, tierOf } from './playerState';

const LINK = 'https://a.test/own.png';
const OTHER = 'https://a.test/other.png';
/**
 * Only the player's id matters here. It is text, while the player's own id is the number 7, so the
 * lookup has to convert.
 */
const report = { playerId: '7' } as OpenPhotoReport;

// Each row holds the test's name, the player's own fields, the open reports, the editors' entry
// and the expected state. The first has both a report and an entry, and the report wins.
test.each([
  [
    'reported, even once it is fixed',
    { photo: LINK },
    [report],
    { status: 'replaced' },
    'reported',
  ],
  ['hidden by an editor', { photo: LINK }, [], { status: 'hidden' }, 'fixed'],
  ['a photo of his own', { photo: LINK }, [], null, 'ok'],
  ['no photo', {}, [], null, 'missing'],
  ['a borrowed photo, taken out of the squad', { photoLinked: true }, [], null, 'missing'],
] as const)('%s', (_, own, reports, entry, state) => {
  const player = { id: 7, name: 'Tom Arden', national: false, ...own };
  const index: PlayerPhotoIndex = entry ? { 7: entry } : {};
  const photo = shownPhoto(player, index, {});
  expect(playerState(player, { reports: reportsById(reports), index, photo })).toBe(state);
});

test('a borrowed photo is only shown through the statistics', () => {
  const player = { id: 7, name: 'Tom Arden', national: false, photoLinked: true };
  // The player has no photo of his own, so the fourth argument is the only place the picture can
  // come from.
  const photo = shownPhoto(player, {}, {}, { 7: { photo: OTHER } });
  expect(photo).toBe(OTHER);
  expect(playerState(player, { reports: new Map(), index: {}, photo })).toBe('borrowed');
});

// The last case has a weight too, which shows that `nations` decides before the weight does.
test.each([
  [{ weight: 2 }, 'top'],
  [{}, 'other'],
  [{ nations: true, weight: 3 }, 'intl'],
] as const)('league %o is of the tier %s', (league, tier) => {
  expect(tierOf(league)).toBe(tier);
});
