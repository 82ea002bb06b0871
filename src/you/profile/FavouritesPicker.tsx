import { useState } from 'preact/hooks';
import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { Chips } from '../../core/ui/Chips';
import { Choice } from '../../core/ui/Choice';
import { ClubBadge } from '../../core/ui/ClubBadge';
import { PlayerPhoto } from '../../core/ui/PlayerPhoto';
import { clubLeagues } from '../../domain/match/leagues';
import {
  type Favourite,
  MAX_FAVOURITES,
  type ProfileRecord,
  toggleFavourite,
} from '../../domain/people/profile';
import { LeagueLogo } from '../../football/LeagueLogo';
import { type ClubChoice, clubsOfLeague } from './clubsOfLeague';
import styles from './FavouritesPicker.module.css';
import { SquadPicker } from './SquadPicker';
import { Tile, WaitingTiles } from './Tile';
import tiles from './Tile.module.css';
import type { SetProfile } from './useProfileDraft';

const KINDS = [
  ['favClubs', 'Clubs'],
  ['favPlayers', 'Players'],
] as const;
type Kind = (typeof KINDS)[number][0];

const pictureOf = (kind: Kind, { id, name, crest, photo }: Favourite, size: number) =>
  kind === 'favClubs' ? (
    <ClubBadge src={crest} id={id} name={name} size={size} />
  ) : (
    <PlayerPhoto src={photo} name={name} size={size} />
  );

interface Props {
  services: { matches: Pick<Services['matches'], 'fetchFixtures' | 'fetchTeam'> };
  v: ProfileRecord;
  setV: SetProfile;
}

/** Chooses clubs league by league, and players club by club. */
export function FavouritesPicker({ services: { matches }, v, setV }: Props) {
  const leagues = clubLeagues();
  const [kind, choose] = useState<Kind>('favClubs');
  const [leagueId, setLeagueId] = useState(leagues[0]?.id);
  const [club, openClub] = useState<ClubChoice | null>(null);
  const { value, error, isLoading } = useLoaded(
    leagueId !== undefined &&
      (async () => clubsOfLeague((await matches.fetchFixtures(leagueId)).matches)),
    [matches, leagueId],
  );
  const clubs = value ?? [];
  const toggle = (list: Kind, item: Favourite): void =>
    setV(now => ({ ...now, [list]: toggleFavourite(now[list], item) }));

  return (
    <div class={styles.picker}>
      <Choice
        label="What to pick"
        options={KINDS.map(
          ([list, label]) => [list, `${label} (${v[list].length}/${MAX_FAVOURITES})`] as const,
        )}
        value={kind}
        onChoose={choose}
      />
      <div class={styles.picks}>
        {v[kind].length > 0 && <h3 class="kicker">Your picks</h3>}
        <div>
          {v[kind].map(item => (
            <Tile key={item.id} name={item.name} isChosen onTap={() => toggle(kind, item)}>
              {pictureOf(kind, item, 34)}
            </Tile>
          ))}
        </div>
      </div>
      <Chips
        class={styles.leagues}
        label="Leagues"
        options={leagues.map(league => [
          league.id,
          <>
            <LeagueLogo league={league} />
            {league.name}
          </>,
        ])}
        value={leagueId ?? 0}
        onChoose={id => {
          setLeagueId(id);
          openClub(null);
        }}
      />
      {kind === 'favPlayers' && club ? (
        <SquadPicker
          matches={matches}
          club={club}
          chosen={v.favPlayers}
          onToggle={player => toggle('favPlayers', player)}
          onBack={() => openClub(null)}
        />
      ) : (
        <>
          {kind === 'favPlayers' && <p class="muted">Pick a club to see its players.</p>}
          {isLoading && <WaitingTiles label="Loading…" />}
          {!isLoading && !clubs.length && (
            <p class="muted">
              {error ? 'Could not load the clubs.' : 'No clubs in this league yet.'}
            </p>
          )}
          <div class={tiles.tiles}>
            {clubs.map(each => (
              <Tile
                key={each.id}
                name={each.name}
                isChosen={kind === 'favClubs' && v.favClubs.some(({ id }) => id === each.id)}
                onTap={() => (kind === 'favClubs' ? toggle('favClubs', each) : openClub(each))}
              >
                <ClubBadge src={each.crest} id={each.id} name={each.name} size={40} />
              </Tile>
            ))}
          </div>
        </>
      )}
    </div>
  );
}
