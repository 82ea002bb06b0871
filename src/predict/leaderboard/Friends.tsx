import { useState } from 'preact/hooks';
import { type BoardStore, normalizeLeagueCode } from '../../core/stores/boardStore';
import { Failure } from '../../core/ui/Failure';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { LeagueForm } from './LeagueForm';
import { LeagueList } from './LeagueList';
import { OpenLeague } from './OpenLeague';
import type { Board } from './useBoard';
import { useFriendLeagues } from './useFriendLeagues';

const STORE_NOTE =
  "🏪 Making your own league will be something you can buy in the Store with your bonus points. Coming soon. You can already join a friend's league with a code.";

const NAME_FIELD = { 'aria-label': 'League name', placeholder: 'League name', maxLength: 30 };
const CODE_FIELD = {
  'aria-label': 'League code',
  placeholder: '6-letter code',
  class: 'input league-code',
  autocapitalize: 'characters',
  spellcheck: false,
} as const;

interface Props {
  store: BoardStore;
  board: Board | undefined;
  name: string;
  mayCreate: boolean;
}

/** The friends' leagues: all of them with the ways to get into one, or the one that is open. */
export function Friends({ store, board, name, mayCreate }: Props) {
  const mine = useFriendLeagues(store, name);
  const [openCode, setOpenCode] = useState<string>();
  const [closed, setClosed] = useState<string>();
  const { leagues, message, isBusy } = mine;
  const league = leagues?.find(({ code }) => code === openCode);

  const open = (code: string | undefined): void => {
    mine.say('');
    setClosed(openCode);
    setOpenCode(code);
  };
  const openNew = async (change: Promise<string | undefined>): Promise<boolean> => {
    const code = await change;
    if (code) setOpenCode(code);
    return Boolean(code);
  };

  if (league) {
    return (
      <OpenLeague
        league={league}
        store={store}
        board={board}
        name={name}
        message={message}
        isBusy={isBusy}
        onClose={() => open(undefined)}
        onLeave={() => mine.leave(league.code)}
      />
    );
  }
  return (
    <>
      <div class="league-ways">
        {mayCreate ? (
          <LeagueForm
            title="Make a league"
            action="Create"
            field={NAME_FIELD}
            isReady={text => text.trim() !== ''}
            isBusy={isBusy}
            onSubmit={text => openNew(mine.create(text))}
          />
        ) : (
          <p class="card league-note">{STORE_NOTE}</p>
        )}
        <LeagueForm
          title="Join with a code"
          action="Join"
          field={CODE_FIELD}
          clean={normalizeLeagueCode}
          isReady={code => code.length === 6}
          isBusy={isBusy}
          onSubmit={code => openNew(mine.join(code))}
        />
      </div>
      <Failure text={message} />
      <h2>My leagues</h2>
      {!leagues && mine.hasFailed ? (
        <LoadFailed text="Could not load your leagues." onRetry={mine.reload} />
      ) : (
        <LeagueList leagues={leagues} closed={closed} onOpen={open} />
      )}
    </>
  );
}
