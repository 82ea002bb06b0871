import { useId, useState } from 'preact/hooks';
import type { Services } from '../../core/services';
import { useBackCloses } from '../../core/ui/useBackCloses';
import { DEFAULT_FOLLOW_KINDS, FOLLOW_KINDS, isValidTeamKey } from '../../domain/people/follows';
import type { UserRecord } from '../../domain/people/user';
import styles from './ClubFollow.module.css';
import { useFollow } from './useFollow';

interface Props {
  repo: Pick<Services['repo'], 'setFollow'>;
  /** Who is signed in. */
  name: string;
  user: UserRecord | null;
  teamId: number | string;
}

/** Follows a club, and chooses which of its events are told. */
export function ClubFollow(props: Props) {
  return isValidTeamKey(props.teamId) ? <Control {...props} /> : null;
}

function Control({ repo, name, user, teamId }: Props) {
  const { kinds, error, save } = useFollow(repo, name, user, teamId);
  const [isOpen, setOpen] = useState(false);
  const menu = useId();
  useBackCloses(isOpen ? () => setOpen(false) : null, { byEscape: true });
  return (
    <div class={styles.follow}>
      <button
        type="button"
        class={`btn ${styles.main}`}
        aria-pressed={kinds !== null}
        onClick={() => {
          setOpen(false);
          save(kinds ? null : { ...DEFAULT_FOLLOW_KINDS });
        }}
      >
        {kinds ? 'Following ✓' : 'Follow'}
      </button>
      {kinds && (
        <button
          type="button"
          class={`btn ${styles.bell}`}
          aria-label="Alert settings"
          aria-expanded={isOpen}
          aria-controls={isOpen ? menu : undefined}
          onClick={() => setOpen(!isOpen)}
        >
          🔔
        </button>
      )}
      {kinds && isOpen && (
        <fieldset id={menu} class={styles.menu}>
          <legend>Alerts for this club</legend>
          {FOLLOW_KINDS.map(([kind, label]) => (
            <label key={kind} class="switch">
              {label}
              <input
                type="checkbox"
                checked={kinds[kind]}
                onChange={event => save({ ...kinds, [kind]: event.currentTarget.checked })}
              />
            </label>
          ))}
          <p>Alerts appear while the app is open.</p>
        </fieldset>
      )}
      {error && (
        <p class={`error-text ${styles.error}`} role="alert">
          {error}
        </p>
      )}
    </div>
  );
}
