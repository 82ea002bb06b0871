import { useState } from 'preact/hooks';
import { useNow } from '../core/page/useNow';
import type { PageProps } from '../core/pageProps';
import { Choice } from '../core/ui/Choice';
import { LoadFailed } from '../core/ui/LoadFailed';
import { useVisitState } from '../core/ui/useVisitState';
import { boardAge } from '../domain/picks/board';
import './LeaderboardPage.css';
import { Everyone } from './leaderboard/Everyone';
import { Friends } from './leaderboard/Friends';
import { useBoard } from './leaderboard/useBoard';

const VIEWS = [
  ['all', '🌍 Everyone'],
  ['friends', '👥 Friends leagues'],
] as const;
type View = (typeof VIEWS)[number][0];

function LastUpdate({ ts }: { ts: number }) {
  return ` Last update ${boardAge(ts, useNow())} ago.`;
}

/** Where everybody stands: among all players, and among friends. */
export default function LeaderboardPage({ name, isAdmin, services }: PageProps) {
  const { board, hasFailed, reload } = useBoard(services.board);
  const [view, setView] = useVisitState<View>('view', 'all');
  // Choosing a view, even the open one, starts it from the beginning.
  const [visits, setVisits] = useState(0);
  const choose = (chosen: View): void => {
    setView(chosen);
    setVisits(visits + 1);
  };

  return (
    <div class="leaderboard">
      <header class="page-head">
        <h1>🏆 Leaderboard</h1>
        <p>
          Points from settled predictions. Refreshes whenever you open this page.
          {board && board.ts > 0 && <LastUpdate ts={board.ts} />}
        </p>
      </header>
      <Choice label="Show" options={VIEWS} value={view} onChoose={choose} />
      {hasFailed ? (
        <LoadFailed text="Could not load the ranking." onRetry={reload} />
      ) : view === 'all' ? (
        <Everyone store={services.board} board={board} name={name} />
      ) : (
        <Friends
          key={visits}
          store={services.board}
          board={board}
          name={name}
          mayCreate={isAdmin}
        />
      )}
    </div>
  );
}
