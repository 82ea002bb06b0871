import { fitWords } from '../../card/parts/teamName';
import { ClubBadge } from '../../core/ui/ClubBadge';
import type { Choice, Match, TeamRef } from '../../domain/match/match';
import { teamShortName } from '../../domain/match/teamShortName';
import { minutesToStart } from '../../domain/picks/quickPredict';
import { useClubColors } from '../../football/useClubColors';

interface Props {
  match: Match;
  choice: Choice | undefined;
  now: number;
  isBusy: boolean;
  /** Whether it has just been locked: the row says so before it goes. */
  isLocked: boolean;
  onChoose(choice: Choice): void;
}

function Crest({ team }: { team: TeamRef }) {
  return <ClubBadge src={team.crest} id={team.id} name={teamShortName(team)} size={30} />;
}

/** One match of the quick dialog: when it starts, and its three results. */
export function QuickMatch({ match, choice, now, isBusy, isLocked, onChoose }: Props) {
  const { homeTeam, awayTeam } = match;
  const [home, away] = [teamShortName(homeTeam), teamShortName(awayTeam)];
  const colors = useClubColors(match);
  const picks = [
    ['W', home, colors.home],
    ['D', 'Draw', 'var(--muted)'],
    ['L', away, colors.away],
  ] as const;
  return (
    <li class="quick-match">
      <div class="quick-start">
        <Crest team={homeTeam} />
        <small>{minutesToStart(match, now)} min</small>
        <Crest team={awayTeam} />
      </div>
      {isLocked ? (
        <p class="quick-locked" role="status">
          🔒 Locked in
        </p>
      ) : (
        <fieldset class="quick-picks" aria-label={`${home} against ${away}`}>
          {picks.map(([value, label, color]) => (
            <button
              key={value}
              type="button"
              class="pick quick-pick"
              aria-pressed={value === choice}
              disabled={isBusy}
              style={{ '--club': color, ...fitWords(label) }}
              onClick={() => onChoose(value)}
            >
              {label}
            </button>
          ))}
        </fieldset>
      )}
    </li>
  );
}
