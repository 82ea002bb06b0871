import { useRef, useState } from 'preact/hooks';
import type { BoardStore, FriendLeague } from '../../core/stores/boardStore';
import { Skeleton } from '../../core/ui/Skeleton';
import { useBackCloses } from '../../core/ui/useBackCloses';
import { rankMembers } from '../../domain/picks/rankUsers';
import { focusIt } from './focusIt';
import { RankingList } from './RankingList';
import { type Board, useBoardWith } from './useBoard';

interface Props {
  league: FriendLeague;
  store: BoardStore;
  board: Board | undefined;
  name: string;
  message: string;
  isBusy: boolean;
  onClose(): void;
  onLeave(): void;
}

/** One friends' league: the code to pass on, and its own ranking. */
export function OpenLeague(props: Props) {
  const { league, board, name, message, isBusy, onClose, onLeave } = props;
  const ranked = useBoardWith(props.store, board, league.members);
  const [isCopied, setCopied] = useState(false);
  const code = useRef<HTMLElement>(null);
  useBackCloses(onClose);
  const copy = async (): Promise<void> => {
    try {
      await navigator.clipboard.writeText(league.code);
      setCopied(true);
    } catch {
      // Without HTTPS, browsers copy only what is selected. Otherwise people can copy that by hand.
      getSelection()?.selectAllChildren(code.current!);
      setCopied(document.execCommand('copy'));
    }
  };
  return (
    <>
      <button type="button" class="link-btn" ref={focusIt} onClick={onClose}>
        ← All leagues
      </button>
      <header class="card league-head">
        <h2>
          <bdi>{league.name}</bdi>
        </h2>
        <p>
          Code{' '}
          <b class="league-code" ref={code}>
            {league.code}
          </b>{' '}
          · share it so friends can join.
        </p>
        <button type="button" class="btn" onClick={copy}>
          Copy
        </button>
        <p class="league-copied" role="status">
          {isCopied && 'Code copied.'}
        </p>
      </header>
      {ranked ? (
        <RankingList
          rows={rankMembers(ranked.rows, league.members)}
          name={name}
          emptyText="No players yet."
        />
      ) : (
        <Skeleton blocks={[58, 58, 58]} label="Loading the ranking" />
      )}
      <p class="league-message" role="status">
        {message}
      </p>
      <button type="button" class="btn danger" disabled={isBusy} onClick={onLeave}>
        Leave this league
      </button>
    </>
  );
}
