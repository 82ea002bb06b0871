import { useEffect, useState } from 'preact/hooks';
import type { Match } from '../../domain/match';
import type { UserRecord } from '../../domain/user';
import { playMissedSound } from '../../effects/sound/recipes';
import { missedMatches, missedNames } from '../missedMatches';
import { loadMissedSeen, saveMissedSeen } from '../missedStore';

interface Props {
  matches: readonly Match[];
  player: UserRecord;
  now: number;
}

/** Names what kicked off without a pick, until the person waves it off. */
export function MissedMatchesBanner({ matches, player, now }: Props) {
  const [seen, setSeen] = useState(loadMissedSeen);
  const missed = missedMatches(matches, player, now).filter(({ id }) => !seen.includes(String(id)));
  const count = missed.length;
  useEffect(() => {
    if (count) playMissedSound();
  }, [count > 0]);

  if (!count) return null;
  const dismiss = (): void => {
    const all = [...seen, ...missed.map(({ id }) => String(id))];
    setSeen(all);
    saveMissedSeen(all);
  };
  return (
    <div class="missed-matches" role="status">
      <p>
        <b>{`⏰ You missed ${count} ${count === 1 ? 'match' : 'matches'}`}</b>
        <span dir="auto">{missedNames(missed)}</span>
      </p>
      <button type="button" class="btn small" onClick={dismiss}>
        Got it
      </button>
    </div>
  );
}
