/*
 * Searches all squads by part of a name and shows the first hits as rows that can be repaired on
 * the spot. Two loads feed it: the players with their search keys, and the editors' decisions
 * together with the open reports. Typing only filters the players in memory; uploaded pictures are
 * then fetched for the hits on show. After a change in a row just the decisions are loaded again,
 * and states and pictures are worked out anew from them.
 */
import { useMemo, useState } from 'preact/hooks';
import { useLoaded, useLoadedByKey } from '../../../core/page/useLoaded';
import { LoadFailed } from '../../../core/ui/LoadFailed';
import { SearchField } from '../../../core/ui/SearchField';
import { Skeleton } from '../../../core/ui/Skeleton';
import { nameKey } from '../../../domain/base/nameKey';
import { type PlayerPhotoIndex, uploadedPhotoKeys } from '../../../domain/clubs/playerPhotos';
import type { Say } from '../../ui/useAnswer';
import type { DeskPlayer } from './deskPlayer';
import { PlayerFixRow } from './PlayerFixRow';
import rows from './PlayerFixRow.module.css';
import { playerState, reportsById, shownPhoto } from './playerState';
import styles from './players.module.css';
import { type DeskServices, settleReports } from './settleReports';

const SHORTEST = 2;
const MOST = 15;

interface Props {
  services: DeskServices;
  me: string;
  say: Say;
}

/** Everybody in every squad, with their names in the form that is searched. */
const loadPlayers = async ({ matches }: DeskServices): Promise<[string, DeskPlayer][]> =>
  Object.entries(await matches.fetchAllTeams()).flatMap(([teamId, { name, crest, squad }]) =>
    squad.map((player): [string, DeskPlayer] => [
      nameKey(player.name),
      { ...player, teamId, clubName: name ?? '', crest },
    ]),
  );

/**
 * Each read has its own fallback, so the search still works when one of them fails. The players
 * then appear as if there were no decisions, or no reports.
 */
const loadDecisions = async ({ playerPhotos, photoFlags }: DeskServices) => {
  const [index, reports] = await Promise.all([
    playerPhotos.fetchIndex().catch((): PlayerPhotoIndex => ({})),
    photoFlags.listOpen().catch(() => []),
  ]);
  return { index, reports: reportsById(reports) };
};

/**
 * With 40 hits the text is "40 found, showing the first 15 (type more of the name)"; with exactly
 * 15 it is just "15 found".
 */
const countText = (total: number): string => {
  if (!total) return 'Nobody found.';
  return total > MOST
    ? `${total} found, showing the first ${MOST} (type more of the name)`
    : `${total} found`;
};

/** Finds any player in any squad. */
export function PlayerSearch({ services, me, say }: Props) {
  const [text, type] = useState('');
  const key = nameKey(text);
  // Measured on the key and not on the raw text, since the key is what gets compared.
  const isSearching = key.length >= SHORTEST;
  // The typed text is not a dependency, because the loader reads nothing from it: the whole list
  // is loaded and filtered here.
  const players = useLoaded(isSearching && (() => loadPlayers(services)), []);
  const decisions = useLoaded(isSearching && (() => loadDecisions(services)), []);
  // The hooks below run on every render, so they need an index and a map even before the decisions
  // have arrived.
  const { index = {}, reports = new Map() } = decisions.value ?? {};
  // The key may match anywhere in a name, so a surname is enough. `isSearching` follows from `key`
  // and need not be listed as a dependency.
  const found = useMemo(
    () => (isSearching ? (players.value ?? []).filter(([name]) => name.includes(key)) : []),
    [players.value, key],
  );
  // Cut before the uploads are asked for, so one search fetches pictures for at most 15 players.
  const shown = found.slice(0, MOST).map(([, player]) => player);
  // Takes the loaded index itself as the first argument and not the default from above, which
  // would be a new object on each render.
  const blobs = useLoadedByKey(decisions.value?.index, uploadedPhotoKeys(shown, index), keys =>
    services.playerPhotos.fetchBlobs(keys, index),
  );
  const isReady = players.value !== undefined && decisions.value !== undefined;

  return (
    <section class={styles.search} aria-label="Search all players">
      <SearchField
        label="Search any player"
        placeholder="🔎 Search any player in any league or national team"
        value={text}
        onType={type}
      />
      {isSearching && !isReady && !players.error && (
        <Skeleton blocks={[92, 92]} label="Searching the squads" />
      )}
      {isSearching && !players.value && Boolean(players.error) && (
        <LoadFailed text="Could not search the squads." onRetry={players.reload} />
      )}
      {isSearching && isReady && (
        <>
          <p role="status">{countText(found.length)}</p>
          <ul class={rows.rows} aria-label="Players found">
            {shown.map(player => {
              // The picture on show replaces the squad's own in the player given to the row, so
              // the tools inside also work from what people see.
              const photo = shownPhoto(player, index, blobs);
              // The key holds the team as well as the id, so that entries with the same id in two
              // squads stay separate rows.
              return (
                <PlayerFixRow
                  key={`${player.teamId} ${player.id}`}
                  p={{ ...player, photo }}
                  st={playerState(player, { reports, index, photo })}
                  report={reports.get(String(player.id))}
                  services={services}
                  me={me}
                  say={say}
                  wrapped={settleReports(services, reports, me)}
                  onChanged={decisions.reload}
                  onKeep={async report => {
                    // A failure is swallowed and the reload follows either way: a report that
                    // could not be settled simply shows up again.
                    await services.photoFlags.resolve(me, report, 'keep').catch(() => {});
                    decisions.reload();
                  }}
                />
              );
            })}
          </ul>
        </>
      )}
    </section>
  );
}
