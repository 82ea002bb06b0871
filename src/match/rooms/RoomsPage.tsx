import { useClock } from '../../core/page/useNow';
import type { PageProps } from '../../core/pageProps';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { Notice } from '../../core/ui/Notice';
import { Skeleton } from '../../core/ui/Skeleton';
import { listRooms } from './listRooms';
import { RoomCard } from './RoomCard';
import styles from './RoomsPage.module.css';
import { useRooms } from './useRooms';

const SECTIONS = [
  ['open', '🟢 Open now'],
  ['early', '⏳ Opening in the next 24 hours'],
  ['closed', '🔒 Recently closed (read only)'],
] as const;

/** Every room where people talk, have just talked or soon will. */
export default function RoomsPage({ services }: Pick<PageProps, 'services'>) {
  const { matches, isWhole, switches, hasFailed, reload } = useRooms(services);
  const now = useClock();
  const listed = matches && listRooms(matches, switches, now);
  const isEmpty = !listed || SECTIONS.every(([state]) => !listed[state].length);
  // Only when all leagues are read is it certain that there are none.
  const rooms = isWhole || !isEmpty ? listed : undefined;
  return (
    <>
      <header class="page-head">
        <h1>💬 Match rooms</h1>
        <p>
          Chat with other fans. A room opens 30 minutes before kick-off and closes 15 minutes after
          full time.
        </p>
      </header>
      {hasFailed && (
        <LoadFailed text="Could not load the matches. Try again in a moment." onRetry={reload} />
      )}
      {!rooms && !hasFailed && <Skeleton blocks={[24, 116, 116, 116]} label="Loading the rooms" />}
      {rooms && isEmpty && (
        <Notice icon="💬" text="No rooms right now. They appear here 24 hours before a match." />
      )}
      {rooms &&
        SECTIONS.map(
          ([state, title]) =>
            rooms[state].length > 0 && (
              <section key={state} class={styles.section} aria-label={title}>
                <h2>{title}</h2>
                <ul>
                  {rooms[state].map(room => (
                    <li key={room.match.id}>
                      <RoomCard {...room} now={now} />
                    </li>
                  ))}
                </ul>
              </section>
            ),
        )}
    </>
  );
}
