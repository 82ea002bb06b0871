import { PageLink } from '../../core/ui/PageLink';
import type { MatchVideo } from '../../providers/matchVideos';
import { filterRecapsByLanguage, type RecapRow } from '../../providers/recap';
import styles from './MatchRecapList.module.css';
import { VideoChip } from './VideoChip';

const MOST_ROWS = 8;

const dayOf = (time: number): string =>
  new Date(time).toLocaleDateString(undefined, { day: 'numeric', month: 'short' });

interface Props {
  recaps: readonly RecapRow[];
  lang: string;
  onPlay(video: MatchVideo): void;
}

/** A club's latest matches that can be seen again. */
export function MatchRecapList({ recaps, lang, onPlay }: Props) {
  const rows = filterRecapsByLanguage([...recaps], lang).slice(0, MOST_ROWS);
  if (!rows.length) return null;
  return (
    <section class={styles.recaps} aria-label="Match recaps">
      <h3>🎬 Match recaps</h3>
      <ul>
        {rows.map(({ match, ko, videos }) => {
          const { home, away } = match.score?.fullTime ?? {};
          return (
            <li key={match.id} class="card">
              <p class={styles.result}>
                <span>{match.homeTeam.shortName ?? match.homeTeam.name}</span>
                <b>{`${home ?? '-'} : ${away ?? '-'}`}</b>
                <span>{match.awayTeam.shortName ?? match.awayTeam.name}</span>
              </p>
              <p class={styles.about}>
                {`${dayOf(ko)} · `}
                <PageLink to={`room/${match.leagueId}/${match.id}`}>Match room →</PageLink>
              </p>
              <div class={styles.videos}>
                {videos.map(video => (
                  <VideoChip key={video.key} video={video} onPlay={onPlay} />
                ))}
              </div>
            </li>
          );
        })}
      </ul>
    </section>
  );
}
