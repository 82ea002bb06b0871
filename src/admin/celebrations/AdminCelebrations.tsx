import { useMemo, useState } from 'preact/hooks';
import { lazyPage } from '../../core/loading/lazyPage';
import { useLoaded } from '../../core/page/useLoaded';
import type { PageProps } from '../../core/pageProps';
import type { Services } from '../../core/services';
import { AskedButton } from '../../core/ui/AskedButton';
import { Chips } from '../../core/ui/Chips';
import { FileButton } from '../../core/ui/FileButton';
import { type ImageOption, ImageSelect } from '../../core/ui/ImageSelect';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { PasteButton } from '../../core/ui/PasteButton';
import { useRest } from '../../core/ui/useRest';
import { clubLeagues } from '../../domain/match/leagues';
import type { Match } from '../../domain/match/match';
import { teamShortName } from '../../domain/match/teamShortName';
import { teamsIn } from '../../domain/match/teamsIn';
import { OWNER_NAME } from '../../domain/people/owner';
import {
  type CelebrationEntry,
  celebrationKey,
  MAX_CELEBRATION_PICS,
} from '../../domain/rooms/celebrations';
import { Dock } from '../ui/Dock';
import tools from '../ui/tools.module.css';
import { useAnswer } from '../ui/useAnswer';
import styles from './AdminCelebrations.module.css';

const PhotoReview = lazyPage(async () => (await import('../../photos/PhotoReview')).PhotoReview);

/** The clubs that play in these matches, by name. */
const clubsIn = (matches: readonly Match[]): ImageOption[] =>
  teamsIn(matches)
    .map(
      (team): ImageOption => ({
        value: String(team.id),
        label: teamShortName(team),
        image: team.crest,
        kind: 'club',
      }),
    )
    .sort((a, b) => a.label.localeCompare(b.label));

type Football = Services['matches'];

/** The way to a player: league, club, squad. Choosing another league or club clears what was chosen below it. */
const usePlayerChoice = (football: Football) => {
  const leagues = useMemo(clubLeagues, []);
  const [{ league, club, player }, choose] = useState({
    league: leagues[0]?.id ?? 0,
    club: '',
    player: '',
  });
  const fixtures = useLoaded(league > 0 && (() => football.fetchFixtures(league)), [league]);
  const team = useLoaded(club && (() => football.fetchTeam(club)), [club]);
  const clubs = useMemo(() => clubsIn(fixtures.value?.matches ?? []), [fixtures.value]);
  const squad = (team.value?.squad ?? [])
    .filter(({ name }) => name)
    .map(
      ({ name, position, photo }): ImageOption => ({
        value: name,
        label: name,
        sub: position,
        image: photo,
        kind: 'player',
      }),
    );
  return {
    leagues,
    league,
    clubs,
    areClubsLoading: fixtures.isLoading,
    club,
    squad,
    isSquadLoading: team.isLoading,
    player,
    chooseLeague: (id: number) => choose({ league: id, club: '', player: '' }),
    chooseClub: (id: string) => choose({ league, club: id, player: '' }),
    choosePlayer: (name: string) => choose({ league, club, player: name }),
  };
};

interface PictureProps {
  celebrations: Services['celebrations'];
  player: string;
  picture: CelebrationEntry['pics'][number];
  onRemove(): Promise<void>;
}

function Picture({ celebrations, player, picture, onRemove }: PictureProps) {
  const key = celebrationKey(player);
  const { id, v } = picture;
  const { value } = useLoaded(() => celebrations.fetchPicture({ key, id, v }), [key, id, v]);
  return (
    <li class={styles.picture}>
      <span>{value ? <img src={value} alt={`${player} celebrating`} /> : '…'}</span>
      <AskedButton
        class="btn small"
        question={`Delete this picture of ${player} for everybody?`}
        yes="Delete it"
        onYes={onRemove}
      >
        Remove
      </AskedButton>
    </li>
  );
}

type Props = Pick<PageProps, 'services'> & { name?: string };

/** Where famous players get the pictures that a goal alert shows. */
export default function AdminCelebrations({ services, name = OWNER_NAME }: Props) {
  const { celebrations, matches } = services;
  const stored = useLoaded(celebrations.fetchIndex, []);
  const { value: index, error, reload } = stored;
  const choice = usePlayerChoice(matches);
  const { player } = choice;
  const [file, review] = useState<File | null>(null);
  const [answer, say] = useAnswer();
  const key = celebrationKey(player);
  const pictures = index?.[key]?.pics ?? [];
  const known = Object.values(index ?? {});
  const tiles = useRest<HTMLUListElement>(pictures.length);

  const remove = async (id: string): Promise<void> => {
    say('');
    try {
      await celebrations.remove(key, id);
      reload();
    } catch (failure) {
      say('Could not remove it.', 'bad', failure);
    }
  };
  const add = async (picture: string): Promise<void> => {
    await celebrations.add(player, picture, name);
    review(null);
    say('🎉 Saved. It can appear in the next goal alert.');
    reload();
  };

  return (
    <>
      <header class="page-head">
        <h1>🎉 Celebration desk</h1>
        <p>
          Add celebration pictures for famous players. When he scores, one of them shows in the goal
          alert.
        </p>
      </header>
      <div class={styles.desk}>
        <Chips
          label="League"
          options={choice.leagues.map(({ id, name: league }) => [id, league])}
          value={choice.league}
          onChoose={choice.chooseLeague}
        />
        <div class={styles.choices}>
          <ImageSelect
            label="Club"
            options={choice.clubs}
            value={choice.club}
            onChange={choice.chooseClub}
            placeholder={choice.areClubsLoading ? 'Loading clubs…' : 'Choose a club…'}
          />
          <ImageSelect
            label="Player"
            options={choice.squad}
            value={player}
            onChange={choice.choosePlayer}
            disabled={!choice.squad.length}
            placeholder={
              choice.club && !choice.squad.length && !choice.isSquadLoading
                ? 'No squad data'
                : 'Choose a player…'
            }
          />
        </div>
        {!index && Boolean(error) && (
          <LoadFailed text="Could not load the pictures." onRetry={reload} />
        )}
        {player && index && (
          <section class={`card ${tools.card}`} aria-label="Pictures">
            <h2>
              {player} · {pictures.length}/{MAX_CELEBRATION_PICS}
            </h2>
            {pictures.length > 0 && (
              <ul ref={tiles} class={styles.pictures}>
                {pictures.map(picture => (
                  <Picture
                    key={`${key}/${picture.id}`}
                    {...{ celebrations, player, picture }}
                    onRemove={() => remove(picture.id)}
                  />
                ))}
              </ul>
            )}
            {pictures.length < MAX_CELEBRATION_PICS && (
              <div class={tools.acts}>
                <FileButton
                  label="Add a celebration picture"
                  accept="image/*"
                  class="btn primary"
                  onChoose={review}
                >
                  ➕ Add a celebration picture
                </FileButton>
                <PasteButton />
              </div>
            )}
          </section>
        )}
        {index && (
          <section>
            <h2>Players with pictures ({known.length})</h2>
            <p class="muted">
              {known.map(entry => `${entry.name} (${entry.pics.length})`).join(' · ') ||
                'None yet.'}
            </p>
          </section>
        )}
      </div>
      <Dock answer={answer} />
      {file && (
        <PhotoReview
          file={file}
          title="Check the celebration picture"
          onCancel={() => review(null)}
          onSave={add}
        />
      )}
    </>
  );
}
