import { MatchCard, type MatchCardProps } from '../../card/MatchCard';
import type { PredictionRecord } from '../../domain/people/user';

interface Props
  extends Pick<MatchCardProps, 'match' | 'fx' | 'art' | 'stars' | 'rivalMedia' | 'armed'> {
  pick: PredictionRecord | undefined;
  onPick(pick: PredictionRecord): void;
}

/** A real card whose picks are stored nowhere. */
export function TestCard({ pick, onPick, ...card }: Props) {
  const { leagueId } = card.match;
  return (
    <MatchCard
      {...card}
      pred={pick}
      canPick={!pick?.confirmed}
      ppPreview={1}
      onPick={choice => onPick({ choice, leagueId })}
      onLock={choice => onPick({ choice, leagueId, confirmed: true })}
    />
  );
}
