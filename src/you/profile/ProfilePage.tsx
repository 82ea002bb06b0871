import { useState } from 'preact/hooks';
import type { PageProps } from '../../core/pageProps';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { PageLink } from '../../core/ui/PageLink';
import { Skeleton } from '../../core/ui/Skeleton';
import { useBackCloses } from '../../core/ui/useBackCloses';
import { myLeagues } from '../../domain/match/leagues';
import { PLAIN_AVATAR } from '../../domain/people/profile';
import { FanCard } from './FanCard';
import { FollowedPlayers } from './FollowedPlayers';
import { ProfileEditor } from './ProfileEditor';
import styles from './ProfilePage.module.css';
import { ReportPerson } from './ReportPerson';
import { type ShownProfile, useCrests, useProfile } from './useProfile';
import { hasUnsavedProfile } from './useProfileDraft';

const bioOf = ({ profile, hidesBio }: ShownProfile, isOwn: boolean): string => {
  if (hidesBio && !isOwn) return 'Hidden after reports.';
  return profile.bio || (isOwn ? 'Add a short bio.' : 'No bio yet.');
};

/** The welcome tour ends here, and this leads on to the first pick. */
function FirstLeagues() {
  return (
    <section class={`card ${styles.next}`}>
      <p>Pick your leagues to see your next match</p>
      <PageLink to="predict" class="btn primary">
        Choose leagues
      </PageLink>
    </section>
  );
}

interface ProfileProps extends Pick<PageProps, 'name' | 'services'> {
  /** Whose profile it is. */
  person: string;
  shown: ShownProfile;
  onSaved(): void;
}

function Profile({ name, services, person, shown, onSaved }: ProfileProps) {
  const { profile, exists, hidesAvatar, followed } = shown;
  const isOwn = person === name;
  const [isEditing, edit] = useState(() => isOwn && hasUnsavedProfile(name));
  useBackCloses(isEditing ? () => edit(false) : null);
  const favClubs = useCrests(services, profile.favClubs);
  const avatar = hidesAvatar && !isOwn ? PLAIN_AVATAR : profile.avatar;
  return (
    <div class={styles.profile} data-editing={isEditing || undefined}>
      <FanCard
        wide={!isEditing}
        name={person}
        profile={{ ...profile, favClubs, avatar }}
        bio={bioOf(shown, isOwn)}
        repo={services.profiles}
      />
      <div class={styles.side}>
        {isOwn && !isEditing && (
          <button type="button" class="btn wide" onClick={() => edit(true)}>
            {exists ? 'Edit profile' : 'Set up my profile'}
          </button>
        )}
        {isOwn && isEditing && (
          <ProfileEditor
            services={services}
            name={name}
            start={profile}
            hasPhoto={profile.avatar.type === 'photo'}
            onDone={() => {
              edit(false);
              onSaved();
            }}
          />
        )}
        {!isOwn && (
          <ReportPerson
            reports={services.reports}
            reporter={name}
            person={person}
            bio={profile.bio}
          />
        )}
        <FollowedPlayers services={services} followed={followed} />
      </div>
    </div>
  );
}

/** What everybody may see of a person; people also edit their own here. */
export default function ProfilePage({ name, user, arg, services }: PageProps) {
  const person = arg || name;
  const { value, isLoading, reload } = useProfile(services, person);
  const content = () => {
    if (value) {
      return (
        <Profile
          key={person}
          name={name}
          services={services}
          person={person}
          shown={value}
          onSaved={reload}
        />
      );
    }
    if (isLoading) return <Skeleton blocks={[460, 96]} label="Loading profile…" />;
    return <LoadFailed text="Could not load this profile." onRetry={reload} />;
  };
  return (
    <>
      <header class="page-head">
        <h1>{person === name ? 'My profile' : <bdi>{person}</bdi>}</h1>
      </header>
      {person === name && !myLeagues(user).length && <FirstLeagues />}
      {content()}
    </>
  );
}
