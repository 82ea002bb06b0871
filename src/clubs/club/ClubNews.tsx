import { pageNow } from '../../core/page/pageClock';
import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { Notice } from '../../core/ui/Notice';
import { OutsideLink } from '../../core/ui/OutsideLink';
import { Skeleton } from '../../core/ui/Skeleton';
import { NewsList } from '../NewsList';
import styles from './ClubNews.module.css';
import { newsAge } from './formats';

/** Where to look for a club outside the app, with the word that narrows the search. */
const CLUB_SEARCH_LINKS = [
  ['X', 'https://x.com/search?q=', ' official'],
  ['YouTube', 'https://www.youtube.com/results?search_query=', ' official'],
  ['Instagram', 'https://www.instagram.com/explore/search/keyword/?q=', ''],
  ['Google News', 'https://news.google.com/search?q=', ' football'],
] as const;

interface Props {
  matchesRepo: Pick<Services['matches'], 'fetchNews'>;
  team: { id: number | string };
  /** The club. */
  name: string;
}

function Headlines({ matchesRepo, team }: Omit<Props, 'name'>) {
  const { value, isLoading, reload } = useLoaded(
    () => matchesRepo.fetchNews(team.id),
    [matchesRepo, team.id],
  );
  if (!value && !isLoading) {
    return <LoadFailed text="Could not load the news." onRetry={reload} />;
  }
  if (!value) return <Skeleton blocks={[70, 70, 70]} label="Loading the news" />;
  if (!value.items.length) {
    return <Notice icon="📰" text="No headlines yet. They appear after the next news update." />;
  }
  return (
    <NewsList
      items={value.items.map(({ title, link, source, ts }) => ({
        title,
        link,
        about: [source, newsAge(ts, pageNow())].filter(Boolean).join(' · '),
      }))}
    />
  );
}

/** A club's headlines, and the way to more. */
export function ClubNews({ matchesRepo, team, name }: Props) {
  return (
    <>
      {/* biome-ignore lint/a11y/useSemanticElements: links aren't form fields. */}
      <div class={styles.search} role="group" aria-label="Find the club online">
        <p>{`Find ${name} on`}</p>
        {CLUB_SEARCH_LINKS.map(([label, address, word]) => (
          <OutsideLink
            key={label}
            class="btn small"
            href={address + encodeURIComponent(name + word)}
          >
            {label}
          </OutsideLink>
        ))}
      </div>
      <Headlines matchesRepo={matchesRepo} team={team} />
    </>
  );
}
