// @vitest-environment happy-dom
import { render } from 'preact';
import { afterEach, expect, test, vi } from 'vitest';
import { createClubArtStore } from '../core/stores/clubArtStore';
import { createMatchesService } from '../core/stores/matchesService';
import { createPlayerPhotoStore } from '../core/stores/playerPhotoStore';
import { createRivalryMediaStore } from '../core/stores/rivalryMediaStore';
import { createStarPickStore } from '../core/stores/starPickStore';
import { createMemoryAdapter } from '../domain/base/memoryAdapter';
import type { Match } from '../domain/match/match';
import { findDerby } from '../domain/match/rivalries';
import { type PosterMedia, usePosterMedia } from './usePosterMedia';

const link = (name: string) => `https://pictures.example/${name}.png`;
const blob = (name: string) => `data:image/png;base64,${name}`;
const team = (id: number, name: string) => ({ id, name, short: name, shortName: name });

const MATCHES = [
  { id: 501, leagueId: 2021, homeTeam: team(57, 'Arsenal'), awayTeam: team(61, 'Chelsea') },
  { id: 502, leagueId: 2021, homeTeam: team(64, 'Liverpool'), awayTeam: team(65, 'Leeds') },
] as Match[];

const DERBY = findDerby(MATCHES[0])!.key;

const setUp = async () => {
  const star = (name: string) => ({ name, goals: 3, photo: link(name) });
  const db = createMemoryAdapter({
    cache_v2: {
      stars: { 57: star('Adam'), 61: star('Bilal'), 64: star('Tom Arden'), 65: star('Dani') },
      teams: {
        64: { squad: [{ id: 901, name: 'Thomas Arden', photo: link('squad') }] },
        65: { squad: [{ id: 902, name: 'Dani' }] },
      },
      fplstats: { data: { 901: { photo: link('fantasy') }, 903: { photo: link('other') } } },
    },
  });
  const services = {
    matches: createMatchesService(db),
    starPicks: createStarPickStore(db),
    playerPhotos: createPlayerPhotoStore(db),
    rivalryMedia: createRivalryMediaStore(db),
    clubArt: createClubArtStore(db),
  };
  await services.starPicks.hide('57', 'Lina');
  await services.starPicks.setBlob('61', blob('PICK'), 'Bilal', 'Lina');
  await services.playerPhotos.setBlob({ id: 902, name: 'Dani' }, blob('DANI'), 'Lina');
  await services.clubArt.setBlob({ id: 57, name: 'Arsenal' }, blob('ART0'), 'Lina');
  await services.rivalryMedia.setBlob(DERBY, blob('DERB'), 'Karim');
  db.reads.length = 0;
  return { db, services };
};

let media: PosterMedia;
const show = (services: Awaited<ReturnType<typeof setUp>>['services'], enabled: boolean) => {
  const Cards = () => {
    media = usePosterMedia(services, MATCHES, enabled);
    return null;
  };
  render(<Cards />, document.body);
};
afterEach(() => render(null, document.body));

const photos = () =>
  Object.fromEntries(Object.entries(media.shownStars).map(([id, { photo }]) => [id, photo]));

test('each club gets the best picture of its star, with one read for each thing', async () => {
  const { db, services } = await setUp();
  show(services, true);
  const shown = { 61: blob('PICK'), 64: link('fantasy'), 65: blob('DANI') };
  await vi.waitFor(() => expect(photos()).toEqual(shown));
  await vi.waitFor(() => expect(media.caBlobs).toEqual({ 57: blob('ART0') }));
  expect(new Set(db.reads).size).toBe(db.reads.length);
  // Editors have settled the stars of the other two.
  const squads = db.reads.filter(path => path.startsWith('cache_v2/teams'));
  expect(squads).toEqual(['cache_v2/teams/64', 'cache_v2/teams/65']);
  const figures = db.reads.filter(path => path.includes('fplstats'));
  expect(figures).toEqual(['cache_v2/fplstats/data/901', 'cache_v2/fplstats/data/902']);

  await services.starPicks.clear('57', 'Lina');
  await services.starPicks.setBlob('61', blob('NEW0'), 'Bilal', 'Lina');
  await media.reloadPicks();
  await vi.waitFor(() =>
    expect(photos()).toEqual({ ...shown, 57: link('Adam'), 61: blob('NEW0') }),
  );
});

test('other card layouts load the pictures of rivalries alone', async () => {
  const { db, services } = await setUp();
  show(services, false);
  await vi.waitFor(() => expect(media.rvBlobs).toEqual({ [DERBY]: blob('DERB') }));
  expect(db.reads.filter(path => !path.includes('rivalry'))).toEqual([]);
});
