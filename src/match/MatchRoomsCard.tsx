import { useClock } from '../core/page/useNow';
import type { PageProps } from '../core/pageProps';
import { ClubBadge } from '../core/ui/ClubBadge';
import { PageLink } from '../core/ui/PageLink';
import { Skeleton } from '../core/ui/Skeleton';
import { isCalledOff, isLive, matchLeagueId, statusNews } from '../domain/match/matchStates';
import { teamShortName } from '../domain/match/teamShortName';
import { formatCountdown } from '../domain/rooms/roomHours';
import styles from './MatchRoomsCard.module.css';
import { openRooms, type RoomEntry } from './rooms/listRooms';
import { useLiveRooms } from './rooms/useRooms';

const MOST_ROOMS = 4;
const ROW_HEIGHT = 51;

/** Home's way into the rooms that are open or about to open. */
export function MatchRoomsCard({ services }: Pick<PageProps, 'services'>) {
  const { live, switches, isKnown } = useLiveRooms(services);
  const now = useClock();
  if (!isKnown || !live) {
    return <Skeleton blocks={[54 + ROW_HEIGHT * MOST_ROOMS]} label="Loading the match rooms" />;
  }
  const rooms = openRooms(live, switches, now)
    .filter(({ window }) => window.state !== 'closed')
    .slice(0, MOST_ROOMS);
  if (!rooms.length) return null;
  return (
    <section class={`card ${styles.card}`} aria-label="Match rooms">
      <h2>💬 Match rooms</h2>
      <ul>
        {rooms.map(room => (
          <li key={room.match.id}>
            <RoomLink {...room} now={now} />
          </li>
        ))}
      </ul>
    </section>
  );
}

function RoomLink({ match, window, now }: RoomEntry & { now: number }) {
  const { homeTeam, awayTeam } = match;
  const home = teamShortName(homeTeam);
  const away = teamShortName(awayTeam);
  const isOn = isLive(match, now);
  const opening = isCalledOff(match)
    ? statusNews(match)
    : `opens in ${formatCountdown(window.untilOpen ?? 0)}`;
  return (
    <PageLink to={`room/${matchLeagueId(match)}/${match.id}`} class={styles.room}>
      <ClubBadge src={homeTeam.crest} id={homeTeam.id} name={home} mute size={22} />
      <b>
        {home} v {away}
      </b>
      <ClubBadge src={awayTeam.crest} id={awayTeam.id} name={away} mute size={22} />
      <span class={isOn ? 'pill live' : 'pill'}>
        {isOn ? 'LIVE chat' : window.state === 'open' ? 'open' : opening}
      </span>
    </PageLink>
  );
}
