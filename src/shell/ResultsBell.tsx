import { useLayoutEffect } from 'preact/hooks';
import type { UserRecord } from '../domain/people/user';
import { settledRows } from '../domain/picks/resultStats';
import { NotificationBell } from '../you/inbox/NotificationBell';
import { type ResultsPopupState, useResultsPopup } from './useResultsPopup';

interface Props {
  name: string;
  user: UserRecord;
  hidden: boolean;
  onResults(results: ResultsPopupState): void;
}

/** The bell counts the results that nobody has looked at, and opens them. */
export function ResultsBell({ name, user, hidden, onResults }: Props) {
  const results = useResultsPopup(name, user);
  useLayoutEffect(() => onResults(results), [results]);
  return (
    <NotificationBell
      hidden={hidden}
      server={user.inbox}
      unchecked={results.fresh.length}
      onOpen={settledRows(results.rows).length ? results.open : undefined}
    />
  );
}
