/*
 * Renders one shared table from the route: the hook brings the live counter and names, and the
 * chat below gets the same table id. Nothing here keeps a table of its own, so moving goes through
 * `host.navigate`.
 */
import { type GameProps, isTableId } from '../gameHost';
import { TableChat } from '../TableChat';
import styles from './SlotDemo.module.css';
import { useDemoTable } from './useDemoTable';

/** The smallest game: it uses each thing that a game gets from the app once. */
export default function SlotDemo({ host, route }: GameProps) {
  // A route that is no table id falls back to `t1`, so the hook never builds a path from it.
  const table = isTableId(route) ? route : 't1';
  // `count` and `seats` are undefined until loaded and show as '…'; a loaded 0 or an empty list
  // doesn't.
  const { count, seats, hasFailed, raise } = useDemoTable(host, table);
  return (
    <>
      <section class={`card ${styles.table}`} aria-label={`Table ${table}`}>
        <p class="muted">
          Table {table} · you are {host.user.name} · voice:{' '}
          {host.voice.available ? 'on' : 'not built yet'}
        </p>
        <output class={styles.count} aria-live="polite">
          {count ?? '…'}
        </output>
        <button type="button" class="btn primary" onClick={raise}>
          +1 for everyone
        </button>
        <p>At the table: {seats ? seats.join(', ') || 'nobody yet' : '…'}</p>
        {hasFailed && (
          <p class="muted small" role="status">
            Expected for now: game data cannot be saved until the game database rules are published
            (they come with online Domino). Nothing is broken. The chat below works.
          </p>
        )}
        <button
          type="button"
          class="btn"
          onClick={() => host.navigate(table === 't1' ? 't2' : 't1')}
        >
          Move to another table
        </button>
      </section>
      <TableChat host={host} tableId={table} />
    </>
  );
}
