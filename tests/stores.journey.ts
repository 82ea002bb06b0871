import { afterAll, beforeAll, expect, test } from 'vitest';
import { startTestBackend, type TestBackend } from '../backend/testBackend';
import { databaseClient } from '../src/core/database/databaseClient';
import { createDatabaseAdapter } from '../src/core/database/firebaseAdapter';
import { createServices, type Services } from '../src/core/services';
import { normalizeControls } from '../src/domain/app/appControls';
import { BRAND_ICON_SIZES } from '../src/domain/app/brand';
import { normalizeCardStyle } from '../src/domain/app/cardStyles';
import type { Match } from '../src/domain/match/match';

/** The stores on the real database: its client, its socket and its access rules. */

const MINUTE = 60_000;

const match = (id: number, minutes: number, status: Match['status']): Match => ({
  id,
  leagueId: 2021,
  utcDate: new Date(Date.now() + minutes * MINUTE).toISOString(),
  status,
  homeTeam: { id: 57, name: 'Arsenal' },
  awayTeam: { id: 61, name: 'Chelsea' },
});
const SOON = match(50103, 300, 'TIMED');
const LIVE = match(50102, -60, 'IN_PLAY');

const PEOPLE = ['Anna', 'Ben', 'Lina', 'Salma', 'Ostrand'] as const;
type Person = (typeof PEOPLE)[number];

let backend: TestBackend;
let as: Record<Person, Services>;

const servicesOf = async (name: Person): Promise<[Person, Services]> => {
  const { db } = await backend.client(name);
  return [name, createServices(createDatabaseAdapter(async () => databaseClient(db)))];
};

beforeAll(async () => {
  backend = await startTestBackend();
  await backend.database.write('cache_v2/fixtures/2021', { data: [SOON, LIVE], ts: 1 });
  await backend.database.write('cache_v2/teams/57/squad', [{ id: 7001 }]);
  await backend.database.write('app_data/profiles/Ben/bio', 'Rude');
  await backend.database.write('app_data/social/players/7001/comments/c1', {
    user: 'Salma',
    text: 'Fine player',
    ts: 1,
  });
  await backend.database.write('app_data/photoeditors/Lina', 'Lina');
  await backend.database.write('app_data/roles/moderator/Salma', 'Salma');
  as = Object.fromEntries(await Promise.all(PEOPLE.map(servicesOf))) as Record<Person, Services>;
});
afterAll(() => backend.end());

const PICTURE = 'data:image/png;base64,AAAA';
const FACE = 'data:image/webp;base64,UklGRh4AAABXRUJQVlA4TBEAAAAvAAAAAAfQ//73v/+BiOh/AAA=';
const ICONS = Object.fromEntries(BRAND_ICON_SIZES.map(size => [size, PICTURE]));
const ABOUT_BEN = { type: 'bio', parts: ['Ben'], owner: 'Ben', text: 'Rude' } as const;
const EFFECT = { url: 'https://files.example/bolt.mp4', kind: 'video', name: 'Bolt' } as const;

test.each<[string, Person, Person, (services: Services) => Promise<unknown>]>([
  ['an account', 'Anna', 'Ben', s => s.repo.patchUser('Anna', { lastCheck: 5, leagues: [2021] })],
  ['a follow', 'Anna', 'Ben', s => s.repo.setFollow('Anna', 57, { goals: true })],
  ['a pick', 'Anna', 'Ben', s => s.repo.patchPrediction('Anna', SOON.id, { choice: 'W' })],
  ['a ban', 'Ostrand', 'Anna', s => s.repo.changeBan('Bruno', true)],
  ['a rating', 'Anna', 'Ben', s => s.social.rate('Anna', 7001, 5)],
  ['a comment', 'Anna', 'Ben', s => s.social.addComment('Anna', 7001, 'Fine player')],
  ['a fan', 'Anna', 'Ben', s => s.social.followPlayer('Anna', { id: 7001, name: 'Tom' })],
  ['a comment’s report', 'Anna', 'Ben', s => s.social.report('Anna', 7001, 'c1', 'spam')],
  ['a friends’ league', 'Ostrand', 'Anna', s => s.board.create('Ostrand', 'Crew')],
  ['a report', 'Anna', 'Salma', s => s.reports.submit('Anna', ABOUT_BEN, 'spam')],
  ['a decision', 'Ostrand', 'Salma', s => s.reports.decide('bio:Ben', 'cleared', 'Ostrand')],
  ['a report’s end', 'Ostrand', 'Salma', s => s.reports.dismiss('bio:Ben')],
  ['a message', 'Anna', 'Ben', s => s.room.send('Anna', LIVE.id, 'Come on!')],
  ['slow mode', 'Salma', 'Anna', s => s.room.setControl(LIVE.id, { slow: 30 }, 'Salma')],
  ['a mute', 'Salma', 'Anna', s => s.room.mute('Yusuf', MINUTE, 'Salma')],
  ['a league’s rooms', 'Ostrand', 'Salma', s => s.room.setLeagueOff(2014, true, 'Ostrand')],
  ['a watch', 'Anna', 'Ben', s => s.room.setWatch(LIVE.id, 'Anna', true)],
  ['a profile', 'Anna', 'Ben', s => s.profiles.save('Anna', { bio: 'Hi' })],
  ['a profile photo', 'Anna', 'Ben', s => s.profiles.setPhoto('Anna', FACE)],
  ['card styles', 'Lina', 'Anna', s => s.cardStyles.set('default', null, normalizeCardStyle({}))],
  ['club facts', 'Lina', 'Anna', s => s.clubFacts.save(57, { venue: 'The Park' }, 'Lina')],
  ['effect files', 'Lina', 'Anna', s => s.fxAssets.set('bolt', EFFECT, 'Lina')],
  ['sounds', 'Ostrand', 'Lina', s => s.sounds.save('goal', 'data:audio/wav;base64,AAAA')],
  ['the brand', 'Ostrand', 'Lina', s => s.brand.saveName('New name', 'Ostrand')],
  ['the logo', 'Ostrand', 'Lina', s => s.brand.saveLogo(ICONS, '#102030', 'Ostrand')],
  ['app controls', 'Ostrand', 'Lina', s => s.control.save(normalizeControls(null))],
  ['the error log', 'Ostrand', 'Anna', s => s.errors.clear()],
])('%s: %s may, %s may not', async (_, right, wrong, write) => {
  await expect(write(as[wrong])).rejects.toThrow(/permission[ _]denied/i);
  await write(as[right]);
});

test('nobody locks a pick past the server, and a refused lock changes no choice', async () => {
  const { repo } = as.Anna;
  await expect(repo.lockPrediction('Anna', null, SOON, 'D')).rejects.toThrow(/permission/i);
  const pick = (await repo.fetchUser('Anna'))?.predictions?.[String(SOON.id)];
  expect(pick).toEqual({ choice: 'W', leagueId: 2021 });
});

test('two moderators at once: one closes the room, one slows it down', async () => {
  const room = 'g-demo-table';
  await Promise.all([
    as.Salma.room.setControl(room, { closed: true }, 'Salma'),
    as.Ostrand.room.setControl(room, { slow: 10 }, 'Ostrand'),
  ]);
  const control = await as.Salma.probe.get(`app_data/roomcontrol/${room}`);
  expect(control).toMatchObject({ closed: true, slow: 10 });
});

test('a friend joins by the code and leaves again', async () => {
  const { code } = await as.Ostrand.board.create('Ostrand', 'Friends');
  await as.Ben.board.join('Ben', code);
  expect((await as.Anna.board.fetchLeague(code))?.members).toEqual(['Ben', 'Ostrand']);
  await as.Ben.board.leave('Ben', code);
  expect((await as.Anna.board.fetchLeague(code))?.members).toEqual(['Ostrand']);
});
