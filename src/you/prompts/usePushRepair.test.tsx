// @vitest-environment happy-dom
import { render } from 'preact';
import { expect, test, vi } from 'vitest';
import { setPushWanted } from '../../core/push/deviceMarks';
import { enablePush } from '../../core/push/pushClient';
import { createTestBrowser } from '../../core/push/testDevices';
import { createPushStore } from '../../core/stores/pushStore';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { usePushRepair } from './usePushRepair';

vi.mock('../../core/session/secureSession', () => ({ authSettled: async () => {} }));

test('alerts count as stopped until they are on again, wherever they were turned on', async () => {
  const push = createPushStore(createMemoryAdapter({ cache_v2: { push_public: { key: 'AQID' } } }));
  let due = false;
  const Page = () => {
    due = usePushRepair(push, 'Anna').due;
    return null;
  };
  setPushWanted(true);
  createTestBrowser('denied');
  render(<Page />, document.createElement('div'));
  await expect.poll(() => due).toBe(true);

  createTestBrowser('granted');
  await enablePush(push, 'Anna');
  await expect.poll(() => due).toBe(false);
});
