/*
 * Loads the detailed figures of a match by its id and lays them out as cards: shots, momentum,
 * best players and grouped figures. Until there is a value, the loading state decides between a
 * waiting block and a notice. The two team names are worked out once and shared by the cards that
 * tell the sides apart.
 */
import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { Notice } from '../../core/ui/Notice';
import { Waiting } from '../../core/ui/Waiting';
import type { MatchStats } from '../../domain/clubs/footballRecords';
import { type Match, SIDES, type TeamRef } from '../../domain/match/match';
import layout from './cards.module.css';
import { FigureCard } from './FigureCard';
import styles from './InsightsTab.module.css';
import { MomentumGraph } from './MomentumGraph';
import { ShotMap } from './ShotMap';
import { StatGroups } from './StatGroups';
import sideText from './sideText.module.css';

interface Props {
  match: Match;
  matchesRepo: Pick<Services['matches'], 'fetchSDetail'>;
}

/**
 * Uses || rather than ??, so an empty name is passed over too and the next one gets its turn.
 */
const labelOf = (team: TeamRef | undefined, otherwise: string): string =>
  team?.shortName || team?.short || team?.name || otherwise;

/** The deeper numbers of a finished match. */
export function InsightsTab({ match, matchesRepo }: Props) {
  const {
    value: insights,
    isLoading,
    isPartial,
  } = useLoaded(() => matchesRepo.fetchSDetail(match.id), [match.id, matchesRepo]);
  // Asked only while there is no value, so figures already at hand stay on the page during another
  // load.
  if (!insights && (isLoading || isPartial)) {
    return <Waiting blocks={[320]} label="Loading insights" what="the insights" />;
  }
  // Loading is over and brought nothing, which is told as a notice and not as an error.
  if (!insights) {
    return (
      <Notice text="The deeper numbers (shot map, who was on top, best players) appear a few hours after full time, for the bigger matches." />
    );
  }
  const names = { home: labelOf(match.homeTeam, 'Home'), away: labelOf(match.awayTeam, 'Away') };
  return (
    <div class={layout.cards}>
      <ShotMap shots={insights.shots} {...names} />
      <MomentumGraph points={insights.graph} {...names} />
      <BestPlayers best={insights.best} names={names} />
      <StatGroups groups={insights.stats} />
    </div>
  );
}

interface BestProps {
  best: MatchStats['best'];
  names: { home: string; away: string };
}

function BestPlayers({ best, names }: BestProps) {
  // Without this check a card with a title and no players would appear. If just one side has a
  // best player, the card is shown with that one alone.
  if (!best.home && !best.away) return null;
  return (
    <FigureCard title="Best players">
      {SIDES.map(side => {
        const player = best[side];
        return (
          player && (
            <p key={side} class={styles.player}>
              {player.name}
              <small class={sideText[side]}>{names[side]}</small>
              <span>⭐ {player.rating}</span>
            </p>
          )
        );
      })}
    </FigureCard>
  );
}
