import type { ComponentChildren } from 'preact';
import { Avatar } from '../../core/ui/Avatar';
import { ClubBadge } from '../../core/ui/ClubBadge';
import { PlayerPhoto } from '../../core/ui/PlayerPhoto';
import type { ProfileReader } from '../../core/ui/ProfilesContext';
import { type Favourite, INTERESTS, type ProfileRecord } from '../../domain/people/profile';
import { clubColorVars } from '../../football/clubColor';
import night from '../../football/night.module.css';
import { useClubColor } from '../../football/useClubColors';
import styles from './FanCard.module.css';

interface Props {
  name: string;
  profile: ProfileRecord;
  /** The text where the bio goes. */
  bio: string;
  repo: ProfileReader;
  /** A photo that isn't stored yet. */
  photo?: string | null;
  /** On a phone the card folds, always to the same height, and shows only the favourites or only the words. */
  folded?: 'favourites' | 'words';
  /** If there is room, the card is on its side: the person on the left, the favourites on the right. */
  wide?: boolean;
}

/** The card's colour until there is a favourite club. */
const UNLIT = '#33406b';

const ARABIC = /\p{Script=Arabic}/u;

const interestLabel = (key: string): string =>
  INTERESTS.find(interest => interest.key === key)?.label ?? key;

interface ListProps {
  title: string;
  items: readonly Favourite[];
  class: string | undefined;
  picture(item: Favourite): ComponentChildren;
}

function Favourites({ title, items, class: list, picture }: ListProps) {
  if (!items.length) return null;
  return (
    <section>
      <h3 class="kicker">{title}</h3>
      <ul class={list}>
        {items.map(item => (
          <li key={item.id}>
            <span aria-hidden="true" data-favourite={item.id}>
              {picture(item)}
            </span>
            <p>
              {item.name}
              {item.club && (
                <small>
                  <span class="visually-hidden"> · </span>
                  {item.club}
                </small>
              )}
            </p>
          </li>
        ))}
      </ul>
    </section>
  );
}

/** A person as a player's card, in the light of their first favourite club. */
export function FanCard({ name, profile, bio, repo, photo, folded, wide }: Props) {
  const { favClubs, favPlayers, interests } = profile;
  const [first] = favClubs;
  const color = useClubColor(first);
  return (
    <article
      class={`${night.night} ${styles.card}`}
      data-folded={folded}
      data-wide={wide || undefined}
      style={clubColorVars(first ? color : UNLIT)}
      aria-label={name}
    >
      <div class={styles.sky} aria-hidden="true">
        {first?.crest && <ClubBadge key={first.id} src={first.crest} name="" size={210} />}
      </div>
      <div class={styles.half}>
        <span class={styles.face}>
          <Avatar name={name} profile={profile} repo={repo} photo={photo} size={72} />
        </span>
        <h2>
          <bdi lang={ARABIC.test(name) ? 'ar' : undefined}>{name}</bdi>
        </h2>
        <p class={styles.bio} dir="auto">
          {bio}
        </p>
        {interests.length > 0 && (
          <ul class={styles.interests} aria-label="Interests">
            {interests.map(key => (
              <li key={key} class="pill">
                {interestLabel(key)}
              </li>
            ))}
          </ul>
        )}
      </div>
      <div class={styles.half}>
        <Favourites
          title="Favourite clubs"
          items={favClubs}
          class={styles.crests}
          picture={({ id, name, crest }) => (
            <ClubBadge src={crest} id={id} name={name} mute size={40} />
          )}
        />
        <Favourites
          title="Favourite players"
          items={favPlayers}
          class={styles.faces}
          picture={({ name: player, photo: face }) => (
            <PlayerPhoto src={face} name={player} size={78} />
          )}
        />
      </div>
    </article>
  );
}
