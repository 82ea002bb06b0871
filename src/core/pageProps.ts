import type { UserRecord } from '../domain/people/user';
import type { Services } from './services';

/** What every page gets from the shell. */
export interface PageProps {
  user: UserRecord;
  name: string;
  roles: readonly string[];
  isAdmin: boolean;
  canEditPhotos: boolean;
  services: Services;
  /** Opens a route such as `predict` or `room/2021/345`. */
  go(route: string): void;
  /** What follows the page id in the route. */
  arg?: string;
  onSignOut(): void;
}
