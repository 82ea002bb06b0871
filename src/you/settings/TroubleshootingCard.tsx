import { useState } from 'preact/hooks';
import { clearCacheAndReload } from './clearCache';
import { Said, SettingCard } from './SettingCard';

export function TroubleshootingCard() {
  const [said, say] = useState('');
  return (
    <SettingCard
      title="Troubleshooting"
      text="If something looks stuck, clear the cache. Your account, points and predictions are not affected."
    >
      <button type="button" class="btn small" onClick={() => say(clearCacheAndReload() ?? '')}>
        Clear cache and reload
      </button>
      <Said text={said} />
    </SettingCard>
  );
}
