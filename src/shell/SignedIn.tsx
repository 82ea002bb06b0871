import { useEffect } from 'preact/hooks';
import { actFor } from '../core/device/currentUser';
import type { Services } from '../core/services';
import { ignoreStrayTaps } from '../core/ui/strayGuard';
import type { AppControls } from '../domain/app/appControls';
import { OWNER_NAME } from '../domain/people/owner';
import type { UserRecord } from '../domain/people/user';
import { forgetPages } from './lastPages';
import { Shell } from './Shell';
import {
  NO_ROLES,
  useEveryMinute,
  useFlaggedPhotos,
  usePageWarming,
  useQuietHoursHere,
  useRoles,
  useRolesHere,
  useTouchedLinks,
  useUploads,
} from './sideTasks';
import { type ChangeUser, useLiveUser } from './useLiveUser';

interface Props {
  services: Services;
  name: string;
  user: UserRecord;
  controls: AppControls | null;
  changeUser: ChangeUser;
  /** The database no longer lets this person read their own account. */
  onRefused(name: string): void;
  onSignOut(): void;
}

/** The app of one signed-in person: what runs beside the screens, and the shell with them. */
export function SignedIn(props: Props) {
  const { services, name, user, controls, changeUser, onSignOut } = props;
  useEffect(() => actFor(name), [name]);
  useLiveUser(services, name, changeUser, props.onRefused);
  useFlaggedPhotos(services);
  useUploads(services);
  useEveryMinute();
  useQuietHoursHere(services, name);
  useTouchedLinks();
  useEffect(ignoreStrayTaps, []);
  const knownRoles = useRoles(services, name);
  const roles = knownRoles ?? NO_ROLES;
  const rolesHere = useRolesHere(roles);
  const isAdmin = name === OWNER_NAME;
  usePageWarming(services, isAdmin, roles);
  /** Whoever signs in next begins at home, and not where this person was. */
  const leave = (): void => {
    // As a link would: windows that are still open must not lead back to their page when they close.
    location.replace('#/');
    forgetPages();
    onSignOut();
  };

  return (
    <Shell
      services={services}
      user={user}
      name={name}
      roles={rolesHere}
      menuRoles={roles}
      knowsRoles={knownRoles !== undefined}
      isAdmin={isAdmin}
      canEditPhotos={isAdmin || rolesHere.includes('photo')}
      controls={controls}
      onSignOut={leave}
    />
  );
}
