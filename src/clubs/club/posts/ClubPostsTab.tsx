import { useMemo } from 'preact/hooks';
import { pageNow } from '../../../core/page/pageClock';
import { useFirstOnes } from '../../../core/page/useFirstOnes';
import { useClock } from '../../../core/page/useNow';
import { Notice } from '../../../core/ui/Notice';
import { OutsideLink } from '../../../core/ui/OutsideLink';
import { PageLink } from '../../../core/ui/PageLink';
import { PlayerPhoto } from '../../../core/ui/PlayerPhoto';
import { Skeleton } from '../../../core/ui/Skeleton';
import { counted } from '../../../domain/base/counted';
import { type ClubFeedItem, clubFeed, ordinal } from '../../../domain/clubs/clubs';
import type { StandingRow, TeamRecord } from '../../../domain/clubs/footballRecords';
import type { NewsItem } from '../../../domain/clubs/playerNews';
import type { SeasonSum } from '../../../domain/clubs/seasonSum';
import type { Match } from '../../../domain/match/match';
import { timeAgo } from '../../../domain/match/matchTimes';
import { VideoCard } from '../../../football/video/VideoCard';
import { playerRoute } from '../../players/playerRoute';
import type { ClubTab } from '../clubTabs';
import type { ClubVideo, ScorerStats } from '../useClubData';
import styles from './ClubPostsTab.module.css';
import { ComingUpPost, NextMatchPost, ResultPost } from './MatchPosts';
import { Post, PostHead, PostingClub } from './Post';
import { topScorerOf } from './topScorerOf';

interface Props {
  teamId: number | string;
  club: TeamRecord;
  /** What people call the club. */
  name: string;
  matches: readonly Match[];
  news: readonly NewsItem[];
  videos: readonly ClubVideo[];
  /** The club's row in its table. */
  row: StandingRow | null;
  stats: ScorerStats | undefined;
  /** More may follow. */
  isPartial: boolean;
  onOpen(match: Match): void;
  onTab(tab: ClubTab): void;
}

/** Below the club's own posts, a phone shows no more at first. */
const FIRST_POSTS = 2;

const agoOf = (ts: number | null | undefined): string => (ts ? timeAgo(ts, pageNow()) : '');

function TablePost({ row }: { row: StandingRow }) {
  const { position, points, playedGames, won, draw, lost, goalDifference } = row;
  const difference = goalDifference > 0 ? `+${goalDifference}` : goalDifference;
  return (
    <Post label="Table position">
      <PostHead label="League table" />
      <p>
        {`${ordinal(position)} with ${points} points after ${playedGames} games (${won}W ${draw}D ${lost}L, goal difference ${difference}).`}
      </p>
    </Post>
  );
}

interface ScorerProps {
  clubId: number | string;
  scorer: SeasonSum;
  photo?: string | null;
}

function ScorerPost({ clubId, scorer, photo }: ScorerProps) {
  const { playerId, name, goals, assists } = scorer;
  const more = assists ? ` and ${counted(assists, 'assist')}` : '';
  return (
    <Post>
      <PostHead label="Top scorer" />
      <PageLink to={playerRoute(clubId, playerId)} class={styles.scorer}>
        <span aria-hidden="true">
          <PlayerPhoto src={photo} name={name} size={56} />
        </span>
        <p>
          <b>{name}</b>
          {` leads the club with ${counted(goals, 'goal')}${more}.`}
        </p>
      </PageLink>
    </Post>
  );
}

function NewsPost({ item }: { item: NewsItem }) {
  return (
    <Post>
      <PostHead label={item.source || 'News'} time={agoOf(item.ts)} />
      <OutsideLink class={styles.story} href={item.link}>
        <b dir="auto">{item.title}</b>
        <span>Read the story ↗</span>
      </OutsideLink>
    </Post>
  );
}

function VideoPost({ item }: { item: ClubVideo }) {
  return (
    <Post>
      <PostHead label="Video" time={agoOf(item.ts)} />
      <VideoCard v={item} />
    </Post>
  );
}

interface ItemProps {
  entry: ClubFeedItem<Match, NewsItem, ClubVideo>;
  onOpen(match: Match): void;
}

function FeedPost({ entry, onOpen }: ItemProps) {
  switch (entry.type) {
    case 'result':
      return <ResultPost match={entry.match} outcome={entry.outcome} onOpen={onOpen} />;
    case 'news':
      return <NewsPost item={entry.item} />;
    case 'video':
      return <VideoPost item={entry.item} />;
  }
}

/** What the club would post: its matches, its place, its scorer, headlines and videos. */
export function ClubPostsTab(props: Props) {
  const { teamId, club, name, matches, news, videos, row, stats, isPartial } = props;
  const { onOpen, onTab } = props;
  // "In two hours" and "5 min ago" grow old with the page.
  useClock();
  const { next, soon, items } = useMemo(
    () => clubFeed({ teamId, matches, news, videos, now: pageNow() }),
    [teamId, matches, news, videos],
  );
  const drawn = useFirstOnes(items, FIRST_POSTS);
  const top = topScorerOf(club.squad, stats);
  if (!next && !items.length && !row && !top && stats && !isPartial) {
    return (
      <Notice
        icon="🏟️"
        text="Nothing posted yet. Fixtures, news and videos appear here after the next updates."
      />
    );
  }
  const isAtHome = next?.homeTeam.id === teamId;
  return (
    <PostingClub.Provider value={{ id: teamId, name, crest: club.crest }}>
      <div class={styles.posts}>
        <div class={styles.feed}>
          {!next && isPartial && <Skeleton blocks={[228]} label="Loading the next match" />}
          {next && (
            <NextMatchPost match={next} venue={isAtHome ? club.venue : null} onOpen={onOpen} />
          )}
          {soon.length > 0 && (
            <ComingUpPost matches={soon} onOpen={onOpen} onAll={() => onTab('matches')} />
          )}
          {row && <TablePost row={row} />}
          {!stats && <Skeleton blocks={[118]} label="Loading the scorers" />}
          {top && <ScorerPost clubId={teamId} {...top} />}
        </div>
        <div class={styles.feed}>
          {drawn.map(entry => (
            <FeedPost key={entry.key} entry={entry} onOpen={onOpen} />
          ))}
          {isPartial && <Skeleton blocks={[110]} label="Loading more posts" />}
        </div>
      </div>
    </PostingClub.Provider>
  );
}
