/*
 * Draws a fixed card that says this source is switched off; it takes no props and reads no record.
 */
import { HealthCard } from '../ui/HealthCard';

export function ScorebatCard() {
  return (
    <HealthCard title="Scorebat (retired)" label="Scorebat videos test" word="Off">
      <p class="muted">
        Retired: Scorebat's free feed is deprecated (last updated April 27, 2026) and its newer feed
        needs a paid token, so no test runs any more.
      </p>
    </HealthCard>
  );
}
