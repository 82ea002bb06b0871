import type { ComponentChildren } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { pageNow } from '../../core/page/pageClock';
import { useDelay } from '../../core/page/useDelay';
import type { PageProps } from '../../core/pageProps';
import { belowHead } from '../../core/ui/belowHead';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { Skeleton } from '../../core/ui/Skeleton';
import { useRootMark } from '../../core/ui/useRootMark';
import { goBack, useVisitState } from '../../core/ui/useVisitState';
import { isId } from '../../domain/base/idRules';
import type { Match, Side } from '../../domain/match/match';
import {
  isFinished,
  isLive,
  isStale,
  shownScore,
  statusNews,
} from '../../domain/match/matchStates';
import { OWNER_NAME } from '../../domain/people/owner';
import { MatchVideosSection } from '../../football/MatchVideosSection';
import { useClubColors } from '../../football/useClubColors';
import { useMatchVideos } from '../../football/useMatchVideos';
import { LineupsTab } from '../lineups/LineupsTab';
import { LiveFeed } from '../live/LiveFeed';
import { LiveFeedStatus } from '../live/LiveFeedStatus';
import { RoomTabStrip } from '../RoomTabStrip';
import { InsightsTab } from '../stats/InsightsTab';
import { StatsTab } from '../stats/StatsTab';
import { ChatTab } from './chat/ChatTab';
import { LateRow } from './LateRow';
import { MatchAlertBell } from './MatchAlertBell';
import { MatchHeader } from './MatchHeader';
import styles from './MatchRoom.module.css';
import { ROOM_TAB_LABELS, type RoomTab, roomTabs } from './roomTabs';
import { type RoomDetail, useRoomDetail } from './useRoomDetail';
import { useRoomMatch } from './useRoomMatch';
import { type RoomRules, useRoomRules } from './useRoomRules';
import { useScoringSide } from './useScoringSide';
import { WaitingCard } from './WaitingCard';

const leave = (): void => goBack('fixtures');

/** One match around its playing time, at `room/<league>/<match>`. */
export default function MatchRoom({ arg = '', ...person }: PageProps) {
  const [leagueId = '', matchId = ''] = arg.split('/');
  if (!isId(leagueId) || !isId(matchId)) return <NoMatch />;
  // Another room keeps nothing of this one.
  return <Entrance key={`${leagueId}/${matchId}`} {...person} {...{ leagueId, matchId }} />;
}

function NoMatch({ onRetry }: { onRetry?(): void }) {
  return (
    <LoadFailed text="We could not load this match yet.">
      {onRetry && (
        <button type="button" class="btn primary" onClick={onRetry}>
          Try again
        </button>
      )}
      <button type="button" class="btn" onClick={leave}>
        ← Back
      </button>
    </LoadFailed>
  );
}

type Person = Pick<PageProps, 'services' | 'name' | 'roles'>;

interface Address {
  leagueId: string;
  matchId: string;
}

function Entrance({ leagueId, matchId, ...person }: Person & Address) {
  const found = useRoomMatch(person.services.matches, leagueId, matchId);
  const scoring = useScoringSide(found.live);
  useRootMark('head', !found.isMissing && 'room');
  if (found.isMissing) return <NoMatch onRetry={found.retry} />;
  if (!found.match) return <Skeleton blocks={[230, 46, 320]} label="Loading the match" />;
  return <Room {...person} match={found.match} leagueId={leagueId} scoring={scoring} />;
}

/** Nothing more is to be heard of a match that was awarded or called off. */
const mayGoOn = (match: Match): boolean => !statusNews(match) || match.status === 'SUSPENDED';

interface RoomProps extends Person {
  match: Match;
  /** As the address has it. */
  leagueId: string;
  scoring: Side | null;
}

function Room({ match, leagueId, scoring, services, name, roles }: RoomProps) {
  const { matches, room } = services;
  const isModerator = name === OWNER_NAME || roles.includes('moderator');
  const rules = useRoomRules(room, { match, leagueId, name, isModerator });
  const { state, opensAt } = rules.window;
  const isEarly = state === 'early';
  const detail = useRoomDetail(match, services, !isEarly);
  const { home, away } = useClubColors(match);
  const feedStatus = isModerator && state !== 'closed' && (
    <div class={styles.feedStatus}>
      <LiveFeedStatus matches={matches} leagueId={leagueId} />
    </div>
  );
  return (
    <div class={styles.room} style={{ '--home': home, '--away': away }}>
      <MatchHeader match={match} timeline={detail.timeline} scoring={scoring} onBack={leave} />
      {state !== 'closed' && mayGoOn(match) && (
        <MatchAlertBell services={services} matchId={match.id} name={name} />
      )}
      {isEarly ? (
        <>
          {feedStatus}
          <WaitingCard match={match} opensAt={opensAt!} />
        </>
      ) : (
        <Sections {...{ match, services, name, isModerator, rules, detail }}>{feedStatus}</Sections>
      )}
    </div>
  );
}

/** How long a feed that is known waits for the videos and figures above it, which would push it down. */
const ABOVE_MS = 900;

/** Chat until there is something to follow, then the match, unless the person has chosen a tab or begun to chat. */
const useRoomTab = (match: Match, tabs: readonly RoomTab[]) => {
  const [chosen, choose] = useVisitState<RoomTab | null>('roomTab', null);
  const hasBegun = useRef(false);
  hasBegun.current ||=
    isLive(match, pageNow()) || isFinished(match) || shownScore(match, pageNow()) !== null;
  const wanted = chosen ?? (hasBegun.current ? 'live' : 'chat');
  return { tab: tabs.includes(wanted) ? wanted : 'live', choose };
};

interface SectionsProps extends Pick<Person, 'services' | 'name'> {
  match: Match;
  isModerator: boolean;
  rules: RoomRules;
  detail: RoomDetail;
  /** Between the tabs and what they open. */
  children: ComponentChildren;
}

function Sections(props: SectionsProps) {
  const { match, services, name, isModerator, rules, detail, children } = props;
  const { matches, celebrations } = services;
  const { timeline, raw, merged, shots } = detail;
  const videos = useMatchVideos(match, matches, merged);
  const isLate = useDelay(ABOVE_MS, timeline !== undefined);
  const isThere = isLate || (videos.isKnown && raw !== undefined);
  const finished = isFinished(match);
  const over = finished || isStale(match, pageNow()) || statusNews(match) !== null;
  const tabs = roomTabs({ over, finished, detail: merged });
  const { tab, choose } = useRoomTab(match, tabs);
  // Each section begins at its top, as on the pages of clubs and players.
  const top = useRef<HTMLDivElement>(null);
  const last = useRef(tab);
  useLayoutEffect(() => {
    if (last.current === tab) return;
    last.current = tab;
    const above = belowHead(top.current!);
    if (above < 0) scrollBy(0, above);
  }, [tab]);
  const told = { match, timeline, detail: merged };
  const mark = isLive(match, pageNow()) && <i class={styles.live} role="img" aria-label="live" />;
  return (
    <>
      <div ref={top} class={styles.top} />
      <div class={styles.tabs}>
        <RoomTabStrip<RoomTab>
          tabs={tabs.map(id => [id, ROOM_TAB_LABELS[id], id === 'live' && mark] as const)}
          tab={tab}
          onPick={choose}
        />
      </div>
      {children}
      <ChatTab
        {...told}
        {...{ services, rules, name, isModerator }}
        isShown={tab === 'chat'}
        onUse={() => choose('chat')}
        onLive={() => choose('live')}
      />
      {tab !== 'chat' && (
        <div class={styles.section} role="tabpanel">
          <h2 class="visually-hidden">{ROOM_TAB_LABELS[tab]}</h2>
          {tab === 'live' && (
            <>
              {isThere && (
                <LateRow isEmpty={!videos.vids.length && !isModerator}>
                  <MatchVideosSection
                    match={match}
                    vids={videos.vids}
                    admin={videos.admin}
                    isAdmin={isModerator}
                    repo={matches}
                    reload={videos.reload}
                  />
                </LateRow>
              )}
              <LiveFeed
                {...told}
                timeline={isThere ? timeline : undefined}
                celebrations={celebrations}
                shots={shots}
                clips={videos.vids}
              />
            </>
          )}
          {tab === 'lineups' && <LineupsTab {...told} />}
          {tab === 'stats' && <StatsTab detail={raw} />}
          {tab === 'insights' && <InsightsTab match={match} matchesRepo={matches} />}
        </div>
      )}
    </>
  );
}
