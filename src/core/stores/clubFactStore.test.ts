import { expect, test } from 'vitest';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { createClubFactStore } from './clubFactStore';

test('facts are saved clean, and cleared when every field is blank', async () => {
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
