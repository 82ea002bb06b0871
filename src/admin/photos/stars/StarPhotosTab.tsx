import { useLayoutEffect, useMemo, useRef, useState } from 'preact/hooks';
import { freshImport } from '../../../core/loading/staleGuard';
import { whyNotSaved } from '../../../core/session/whyNotSaved';
import { Chips } from '../../../core/ui/Chips';
import { AllDone } from '../../../core/ui/DeskState';
import { LoadFailed } from '../../../core/ui/LoadFailed';
import { SearchField } from '../../../core/ui/SearchField';
import { Skeleton } from '../../../core/ui/Skeleton';
import { useRest } from '../../../core/ui/useRest';
import { OWNER_NAME } from '../../../domain/people/owner';
import { mediaMatches } from '../../../effects/device';
import { createTurns } from '../../ui/createTurns';
import { Dock } from '../../ui/Dock';
import { useAnswer } from '../../ui/useAnswer';
import type { DeskServices } from '../players/settleReports';
import { ReadyCutouts } from './ReadyCutouts';
import { StarCard } from './StarCard';
import { StarDecision } from './StarDecision';
import styles from './StarPhotosTab.module.css';
import { StarTiles } from './StarTiles';
import { STAR_FILTERS, type StarFilter } from './starCases';
import { useLead } from './useLead';
import { useStarDesk } from './useStarDesk';

/** Between the screen's upper edge and the chips. */
const EDGE_PX = 6;
const WIDE = '(min-width: 1000px)';

const toStarPicture = async (file: File, removeWhite: boolean): Promise<string> => {
  const { fileToStarImage } = await freshImport(() => import('../../../photos/imageFile'));
  return fileToStarImage(file, removeWhite);
};

interface Props {
  services: Pick<DeskServices, 'matches' | 'starPicks'>;
  name?: string;
}

/** The cover players of all clubs: one after another, they come up under the thumb. */
export function StarPhotosTab({ services, name: me = OWNER_NAME }: Props) {
  const { starPicks } = services;
  const { cases, tested, isTesting, hasFailed, retry, refresh } = useStarDesk(services);
  const [filter, setFilter] = useState<StarFilter>('attention');
  const [text, type] = useState('');
  /** Clubs for which something is being saved. */
  const [busy, setBusy] = useState<readonly string[]>([]);
  const [inTurn] = useState(createTurns);
  const [answer, say] = useAnswer();
  const isBegun = useRef(false);

  const query = text.trim().toLowerCase();
  const [, , passes] = STAR_FILTERS.find(([id]) => id === filter)!;
  const listed = useMemo(
    () =>
      (cases ?? []).filter(
        one => passes(one, tested) && one.club.name.toLowerCase().includes(query),
      ),
    // Only this filter depends on which pictures have been tried.
    [cases, filter, query, filter === 'attention' && tested],
  );
  const list = `${filter} ${query}`;
  const { lead, next, hold, moveOn } = useLead(listed, list);
  const waiting = listed.filter(one => one !== lead);
  const front = useRest<HTMLDivElement>(lead?.club.id);

  const chips = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    // From the first tap on, the whole of each new picture is in sight. Wide screens show it beside the others.
    if (isBegun.current && !mediaMatches(WIDE))
      scrollBy(0, chips.current!.getBoundingClientRect().top - EDGE_PX);
  }, [lead?.club.id]);

  /** Returns whether it was stored. */
  const change = async (
    id: string,
    save: () => Promise<unknown>,
    done: string,
    follower?: string,
  ): Promise<boolean> => {
    isBegun.current = true;
    setBusy(ids => [...ids, id]);
    say('');
    try {
      await inTurn(id, save);
      if (follower) moveOn(id, follower);
      await refresh();
      say(done);
      return true;
    } catch (error) {
      // Somebody else may have changed it: show what is stored now.
      await refresh();
      say(`Not saved: ${await whyNotSaved(error)}`, 'bad', error);
      return false;
    } finally {
      setBusy(ids => ids.filter((_, place) => place !== ids.indexOf(id)));
    }
  };

  if (!cases) {
    return hasFailed ? (
      <LoadFailed text="Could not load the star photos." onRetry={retry} />
    ) : (
      <Skeleton blocks={[44, 50, 420]} label="Loading the star photos" />
    );
  }

  const id = lead?.club.id ?? '';
  return (
    <section class={styles.desk} aria-labelledby="star-photos">
      <header>
        <h2 id="star-photos">Star photos</h2>
        <p class="muted">
          The player on each club's match card. Check the kit is the club's current one.
        </p>
      </header>
      <SearchField
        label="Search clubs"
        placeholder="Search a club"
        value={text}
        onType={typed => {
          // The search field must stay in sight.
          isBegun.current = false;
          type(typed);
        }}
      />
      <div ref={chips}>
        <Chips
          label="Show"
          options={STAR_FILTERS.map(([key, label, test]) => [
            key,
            `${label} ${cases.filter(one => test(one, tested)).length}`,
          ])}
          value={filter}
          onChoose={key => {
            isBegun.current = true;
            setFilter(key);
          }}
        />
      </div>
      <div class={styles.clubs}>
        <div ref={front} class={styles.front} data-empty={lead ? undefined : ''}>
          {lead && (
            <StarCard
              key={id}
              {...lead}
              busy={busy.includes(id)}
              onUrl={(link, player) =>
                change(id, () => starPicks.setUrl(id, link, player, me), 'Saved.')
              }
              onFile={(file, player, removeWhite) =>
                change(
                  id,
                  async () =>
                    starPicks.setBlob(id, await toStarPicture(file, removeWhite), player, me),
                  'Uploaded and saved.',
                )
              }
            />
          )}
          {!lead && filter === 'attention' && !query && isTesting && (
            <Skeleton blocks={[420]} label="Trying to cut out the pictures" />
          )}
          {!lead && (filter !== 'attention' || query || !isTesting) && (
            <AllDone text="Nothing here." />
          )}
          <Dock answer={answer}>
            {lead && (
              <StarDecision
                {...{ lead, starPicks, me }}
                change={(save, done, movesOn) => change(id, save, done, movesOn ? next : undefined)}
              />
            )}
          </Dock>
        </div>
        <div class={styles.rest}>
          <ReadyCutouts {...{ cases, starPicks, me, say, refresh }} />
          {waiting.length > 0 && (
            <StarTiles
              key={list}
              cases={waiting}
              onOpen={chosen => {
                isBegun.current = true;
                hold(chosen);
                say('');
              }}
            />
          )}
        </div>
      </div>
    </section>
  );
}
