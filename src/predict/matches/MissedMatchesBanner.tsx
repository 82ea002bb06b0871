import { useEffect, useState } from 'preact/hooks';
import { OneLine } from '../../core/ui/OneLine';
import { useNoteChange } from '../../core/ui/strayTap';
import { counted } from '../../domain/base/counted';
import type { Match } from '../../domain/match/match';
import type { UserRecord } from '../../domain/people/user';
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
  useNoteChange(count > 0);

  if (!count) return null;
  const dismiss = (): void => {
    const all = [...seen, ...missed.map(({ id }) => String(id))];
    setSeen(all);
    saveMissedSeen(all);
  };
  return (
    <div class="missed-matches" role="status">
      <OneLine>
        <b>{`⏰ You missed ${counted(count, 'match', 'matches')}`}</b>
        {'\n'}
        <span dir="auto">{missedNames(missed)}</span>
      </OneLine>
      <button type="button" class="link-btn" onClick={dismiss}>
        Got it
      </button>
    </div>
  );
}
