import { AvatarByName } from '../../core/ui/Avatar';
import { steady } from '../../core/ui/steady';
import { OWNER_NAME } from '../../domain/people/owner';
import { ROLES } from '../../domain/people/roles';
import type { UserRecord } from '../../domain/people/user';
import styles from './AdminUsers.module.css';
import { type Management, ManagePanel } from './ManagePanel';

const TITLES = [['banned', 'Banned'], ...ROLES] as const;

interface FactsProps {
  name: string;
  user: UserRecord;
  /** The lists that this person is on, separated by commas. */
  lists: string;
}

/** Who it is. Only redrawn when something about this person changes, not with every pick that others make. */
const Facts = steady(({ name, user, lists }: FactsProps) => {
  const { email, loyaltyPoints = 0, predictions = {}, secureAt } = user;
  const held = lists.split(',');
  return (
    <>
      <AvatarByName name={name} size={40} />
      <p class={styles.name}>
        <b>{name}</b>
        {name === OWNER_NAME && <span class="pill">Admin</span>}
        {secureAt && (
          <span class="pill" title="Has a secure sign-in">
            Secure
          </span>
        )}
        {TITLES.map(
          ([list, label]) =>
            held.includes(list) && (
              <span key={list} class={`pill ${list === 'banned' ? styles.banned : ''}`}>
                {label}
              </span>
            ),
        )}
      </p>
      <p class={`small numbers ${styles.facts}`}>
        {email || 'no email'} · {loyaltyPoints} LP · {Object.keys(predictions).length} predictions
      </p>
    </>
  );
});

interface Props extends Pick<FactsProps, 'name' | 'user'> {
  isOpen: boolean;
  isAsked: boolean;
  onToggle(button: HTMLElement): void;
  management: Management;
}

/** One account. Nobody manages the owner's. */
export function PersonRow({ name, user, isOpen, isAsked, onToggle, management }: Props) {
  const lists = TITLES.filter(([list]) => management.holds(list, name)).map(([list]) => list);
  return (
    <li class={`${styles.person} ${isOpen ? styles.open : ''}`}>
      <Facts {...{ name, user }} lists={lists.join()} />
      {name !== OWNER_NAME && (
        <button
          type="button"
          class="btn small"
          aria-expanded={isOpen}
          aria-label={`Manage ${name}`}
          onClick={event => onToggle(event.currentTarget)}
        >
          Manage <span aria-hidden="true">{isOpen ? '▴' : '▾'}</span>
        </button>
      )}
      {isOpen && <ManagePanel {...{ name, isAsked }} {...management} />}
    </li>
  );
}
