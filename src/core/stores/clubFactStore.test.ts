import { expect, test } from 'vitest';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { createClubFactStore } from './clubFactStore';

test('facts are cleaned before they are saved, and cleared if every field is blank', async () => {
  const db = createMemoryAdapter();
  const facts = createClubFactStore(db);
  await facts.save(57, { venue: ' The  Park ', capacity: '60,704', founded: '' }, 'Lina');
  const saved = { venue: 'The Park', capacity: 60704, by: 'Lina', ts: expect.any(Number) };
  expect(await facts.fetch(57)).toEqual(saved);
  expect(await facts.fetchAll()).toEqual({ 57: saved });

  await expect(facts.save(57, { website: 'ftp://x', capacity: 499 }, 'Lina')).rejects.toThrow(
    'Stadium capacity: a whole number from 500 to 200000',
  );
  await expect(facts.save('5/7', {}, 'Lina')).rejects.toThrow('Invalid club id');
  await facts.save(57, { venue: ' ', capacity: '' }, 'Lina');
  expect(await facts.fetch(57)).toBeNull();
});

test('if two editors work on one club, what each has typed is kept', async () => {
  const db = createMemoryAdapter({
    app_data: { clubfacts: { 57: { venue: 'Old Park', founded: 1886 } } },
  });
  const facts = createClubFactStore(db);
  // In the meantime, another editor has removed the year and added the coach.
  await db.set('app_data/clubfacts/57', { venue: 'New Park', coachName: 'Ann Lee' });
  await facts.save(57, { capacity: '60,704', coachName: '', colors: 'Red' }, 'Lina', [
    'venue',
    'founded',
    'coachName',
    'colors',
  ]);
  expect(await facts.fetch(57)).toMatchObject({
    venue: 'New Park',
    capacity: 60704,
    coachName: 'Ann Lee',
    colors: 'Red',
  });
  expect(await facts.fetch(57)).not.toHaveProperty('founded');

  await facts.fetchAll();
  await db.set('app_data/clubfacts/57', { venue: 'Third Park', ts: 1 });
  const name = () => facts.save(57, { venue: 'Fourth Park' }, 'Lina');
  await expect(name()).rejects.toThrow('Somebody else has just decided about this one.');
  expect(await facts.fetch(57)).toMatchObject({ venue: 'Third Park' });
  await name();
});
