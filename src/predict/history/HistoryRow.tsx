import { fitWords } from '../../card/parts/teamName';
import { ClubBadge } from '../../core/ui/ClubBadge';
import { PageLink } from '../../core/ui/PageLink';
import { Skeleton } from '../../core/ui/Skeleton';
import { leagueById } from '../../domain/match/leagues';
import { formatResultDate } from '../../domain/picks/history';
import type { ResultRow } from '../../domain/picks/results';
import { useClubColors } from '../../football/useClubColors';
import { EarnedPoints } from './EarnedPoints';

const CREST = 38;
const ICONS = { correct: '✅', wrong: '❌', pending: '⏳' } as const;

const earnedText = ({ status, fan, pp }: ResultRow): string => {
  if (status === 'pending') return '';
  if (status === 'wrong') return '0 PP';
  return fan ? 'team-only' : `+${pp} PP`;
};

const placeText = ({ trovalo, ts, leagueId }: ResultRow): string => {
  const league = leagueById(leagueId)?.name;
  return formatResultDate(trovalo, ts) + (league ? ` · ${league}` : '');
};

function Crest({ src, id, name }: { src: string | null; id: ResultRow['homeId']; name: string }) {
  return (
    // The name is beside the crest.
    <span aria-hidden="true">
      <ClubBadge src={src} id={id ?? undefined} name={name} size={CREST} />
    </span>
  );
}

function Teams({ row, isLoading }: Pick<Props, 'row' | 'isLoading'>) {
  const { gap, home, away, homeCrest, awayCrest, homeId, awayId, score } = row;
  if (gap && !home && !away) {
    if (isLoading) return <Skeleton blocks={[CREST]} label="Loading the match" />;
    return (
      <p class="history-teams lost">
        <Crest src={null} id={null} name="" />
        This match is no longer in the fixture list
      </p>
    );
  }
  const isGone = gap && !isLoading;
  const homeName = home || (isGone ? 'Match' : 'Home');
  const awayName = away || (isGone ? 'no longer listed' : 'Away');
  return (
    <p class="history-teams">
      <Crest src={homeCrest} id={homeId} name={home} />
      <b style={fitWords(homeName)}>{homeName}</b>
      <span class={score ? 'history-score' : 'history-vs'}>{score ?? 'vs'}</span>
      <b style={fitWords(awayName)}>{awayName}</b>
      <Crest src={awayCrest} id={awayId} name={away} />
    </p>
  );
}

interface Props {
  row: ResultRow;
  /** The row's match may still be on its way. */
  isLoading: boolean;
  /** Whether the points are explained. */
  isOpen: boolean;
  onToggle(): void;
}

/** One locked pick: the match, what was picked, what came of it. */
export function HistoryRow({ row, isLoading, isOpen, onToggle }: Props) {
  const { id, status, fan, pick, score, why, news, leagueId, openable } = row;
  const { home, away } = useClubColors({
    homeTeam: { id: row.homeId, crest: row.homeCrest },
    awayTeam: { id: row.awayId, crest: row.awayCrest },
  });
  return (
    <li class="history-row" data-status={status} style={{ '--home': home, '--away': away }}>
      <header>
        <span class="kicker">{placeText(row)}</span>
        <b class="history-points">{earnedText(row)}</b>
        {openable && (
          <PageLink class="link-btn" to={`room/${leagueId}/${id}`}>
            Open match ›
          </PageLink>
        )}
      </header>
      <Teams row={row} isLoading={isLoading} />
      <footer>
        <p>
          {`${ICONS[status]} You picked ${pick || '–'}`}
          {status === 'wrong' && score && (
            <>
              {' · '}
              <span class="history-ended">it ended {score}</span>
            </>
          )}
          {news && <span class="pill">{news}</span>}
          {fan && <span class="pill">team only</span>}
        </p>
        {why && (
          <button
            type="button"
            class="link-btn"
            aria-expanded={isOpen}
            aria-controls={`earned-${id}`}
            onClick={onToggle}
          >
            {isOpen ? 'Hide' : 'How you earned it'}
          </button>
        )}
      </footer>
      {why && isOpen && <EarnedPoints why={why} id={`earned-${id}`} />}
    </li>
  );
}
