import { useState } from 'preact/hooks';
import { useKept } from '../../core/page/useKept';
import type { Services } from '../../core/services';
import { Chips } from '../../core/ui/Chips';
import { AllDone } from '../../core/ui/DeskState';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { Skeleton } from '../../core/ui/Skeleton';
import { useVisitState } from '../../core/ui/useVisitState';
import { clubLeagues } from '../../domain/match/leagues';
import { OWNER_NAME } from '../../domain/people/owner';
import { Dock } from '../ui/Dock';
import { useAnswer } from '../ui/useAnswer';
import styles from './AdminClubs.module.css';
import { ClubCard } from './ClubCard';
import { ClubFactEditor, type Draft, isUnsaved } from './ClubFactEditor';
import { useLeagueClubs } from './useLeagueClubs';

const COMPLETE = 100;

interface Props {
  services: Pick<Services, 'matches' | 'clubFacts'>;
  /** The editor's name. */
  name?: string;
}

/** Where helpers type in what the football feeds don't know about a club. */
export default function AdminClubs({ services, name: me = OWNER_NAME }: Props) {
  const [league, chooseLeague] = useVisitState('league', clubLeagues()[0]?.id ?? 0);
  const [isWorkOnly, showWorkOnly] = useVisitState('work', true);
  const { rows, hasFailed, areFactsUnknown, retry } = useLeagueClubs(services, league);
  const [open, setOpen] = useState('');
  /** What was typed and not saved yet, by club: it waits until its editor opens again. */
  const [drafts, setDrafts] = useKept<Readonly<Record<string, Draft>>>(`club facts of ${me}`, {});
  const [answer, say] = useAnswer();

  const keepDraft = (id: string, draft?: Draft): void =>
    setDrafts(({ [id]: _, ...others }) => (draft ? { ...others, [id]: draft } : others));
  const finish = (id: string, done: string): void => {
    keepDraft(id);
    setOpen('');
    say(done);
    retry();
  };
  const shown = rows?.filter(({ percent }) => !isWorkOnly || percent < COMPLETE);

  return (
    <>
      <header class="page-head">
        <h1>Club desk</h1>
        <p>
          Fill what the feeds miss. Typed facts beat automatic ones and show to everybody at once.
        </p>
      </header>
      <Chips
        label="League"
        options={clubLeagues().map(({ id, name }) => [id, name])}
        value={league}
        onChoose={id => {
          setOpen('');
          chooseLeague(id);
        }}
      />
      <label class={`switch ${styles.filter}`}>
        Only clubs that need work
        <input
          type="checkbox"
          checked={isWorkOnly}
          onChange={event => showWorkOnly(event.currentTarget.checked)}
        />
      </label>
      {hasFailed && <LoadFailed text="Could not load this league." onRetry={retry} />}
      {!rows && !hasFailed && <Skeleton blocks={[94, 94, 94, 94]} label="Loading clubs…" />}
      {rows && areFactsUnknown && (
        <LoadFailed
          text="Could not load the typed facts. Until they are here, the list counts the feeds alone, and nothing can be changed."
          onRetry={retry}
        />
      )}
      {shown?.length === 0 && <AllDone text="Every club here is complete." />}
      <ul class={styles.clubs}>
        {shown?.map(row => (
          <ClubCard
            key={row.id}
            row={row}
            isOpen={row.id === open && !areFactsUnknown}
            isLocked={areFactsUnknown}
            isUnsaved={row.id in drafts && isUnsaved(drafts[row.id]!, row)}
            onToggle={() => setOpen(row.id === open ? '' : row.id)}
          >
            <ClubFactEditor
              {...{ row, me }}
              clubFacts={services.clubFacts}
              draft={drafts[row.id]}
              onType={draft => keepDraft(row.id, draft)}
              onDone={done => finish(row.id, `${row.name}: ${done}`)}
            />
          </ClubCard>
        ))}
      </ul>
      <Dock answer={answer} />
    </>
  );
}
