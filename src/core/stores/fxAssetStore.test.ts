import { expect, test } from 'vitest';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { createFxAssetStore } from './fxAssetStore';

const FILE = { url: 'https://files.example/fire.mp4', kind: 'video' } as const;

test('one editor uploads a file while another sets how it blends', async () => {
  const fxAssets = createFxAssetStore(createMemoryAdapter());
  const name = `${'Fire '.repeat(20)}.mp4`;
  await fxAssets.set('layer1', { ...FILE, name: 'rays.mp4' }, 'Lina');
  await Promise.all([
    fxAssets.set('layer1', { blend: 'lighten', opacity: 0.5 }, 'Anna'),
    fxAssets.set('layer1', { ...FILE, name }, 'Lina'),
  ]);
  const { layer1 } = await fxAssets.fetchAll();
  expect(layer1).toMatchObject({ name: name.slice(0, 60), blend: 'lighten', opacity: 0.5 });

  await fxAssets.clear('layer1');
  await expect(fxAssets.set('layer1', { opacity: 1 })).rejects.toThrow('removed meanwhile');
  expect(await fxAssets.fetchAll()).toEqual({});
});
