import { useMemo } from 'preact/hooks';
import { ClubBadge } from '../../core/ui/ClubBadge';
import { clockTime } from '../../core/ui/clockTime';
import { PageLink } from '../../core/ui/PageLink';
import { leagueById } from '../../domain/match/leagues';
import type { TeamRef } from '../../domain/match/match';
import { fullTimeScore } from '../../domain/match/matchStates';
import { timeAgo } from '../../domain/match/matchTimes';
import { shortName } from '../../domain/match/shortName';
import { TeamLink } from '../../football/TeamLink';
import { useClubColors } from '../../football/useClubColors';
import { VideoChip } from '../../football/video/VideoChip';
import { PlayMark, VideoThumb } from '../../football/video/VideoThumb';
import { sourceText } from '../../football/video/videoLang';
import type { MatchVideo } from '../../providers/matchVideos';
import {
  isFeedFresh,
  newestVideoTs,
  orderVideosByLanguage,
  type RecapRow,
} from '../../providers/recap';
import styles from './RecapCard.module.css';

interface Props {
  row: RecapRow;
  now: number;
  /** The preferred language of its videos. */
  pref: string;
  /** As wide as the whole column, even on a phone. */
  isLarge?: boolean;
  onPlay(video: MatchVideo): void;
}

interface SideProps {
  team: TeamRef;
  goals: number | null | undefined;
  /** Null for a draw, or while the score is not known. */
  won: boolean | null;
}

function Side({ team, goals, won }: SideProps) {
  const name = shortName(team.name, team.short);
  return (
    <p class={won === false ? styles.beaten : undefined}>
      <TeamLink id={team.id} className={styles.club}>
        <ClubBadge src={team.crest} id={team.id} name={name} mute size={26} />
        <span>{name}</span>
      </TeamLink>
      <b>{goals ?? '–'}</b>
    </p>
  );
}

function Card({ row, now, pref, isLarge = false, onPlay }: Props) {
  const { match, ko, videos } = row;
  const { homeTeam, awayTeam } = match;
  const { home, away } = useClubColors(match);
  const [main, ...more] = orderVideosByLanguage(videos, pref);
  if (!main) return null;
  const league = leagueById(match.leagueId);
  const newest = newestVideoTs(videos);
  const about = `${newest ? `${timeAgo(newest, now)} · ` : ''}${sourceText(main)}`;
  const goals = match.score?.fullTime;
  const score = fullTimeScore(match);
  const homeWon = score && score.h !== score.a ? score.h > score.a : null;

  return (
    <article
      class={`card ${styles.card} ${isLarge ? styles.large : ''}`}
      style={{ '--home': home, '--away': away }}
    >
      <div class={styles.main}>
        <button type="button" aria-label={`Play ${main.title}`} onClick={() => onPlay(main)}>
          <VideoThumb src={main.thumb} class={styles.thumb}>
            <PlayMark emb={main.emb} />
          </VideoThumb>
        </button>
        <p class={styles.tags}>
          {isFeedFresh(videos, now) && <b class={styles.new}>NEW</b>}
          {main.kind === 'goal' && <b>⚽ Goal</b>}
        </p>
      </div>
      <div class={styles.result}>
        <Side team={homeTeam} goals={goals?.home} won={homeWon} />
        <Side team={awayTeam} goals={goals?.away} won={homeWon === null ? null : !homeWon} />
      </div>
      <div class={styles.meta}>
        <b>{about}</b>
        <span>
          {league && `${league.name}\u00a0· `}
          <span class={styles.end}>FT · {clockTime(ko)}</span>
        </span>
        <PageLink to={`room/${match.leagueId}/${match.id}`}>Match room →</PageLink>
      </div>
      {more.length > 0 && (
        // biome-ignore lint/a11y/useSemanticElements: a fieldset could not scroll sideways.
        <div class={styles.more} role="group" aria-label="More videos of this match">
          {more.map(video => (
            <VideoChip key={video.key} video={video} onPlay={onPlay} />
          ))}
        </div>
      )}
    </article>
  );
}

/** One match with its videos. It is drawn again only when it says something else. */
export function RecapCard(props: Props) {
  const { row, now, pref, isLarge, onPlay } = props;
  const age = `${timeAgo(newestVideoTs(row.videos), now)} ${isFeedFresh(row.videos, now)}`;
  return useMemo(() => <Card {...props} />, [row, pref, isLarge, onPlay, age]);
}
