import { Fragment } from 'preact';
import { useState } from 'preact/hooks';
import type { UsersRepository } from '../../core/stores/usersRepository';
import { Choice } from '../../core/ui/Choice';
import { Failure } from '../../core/ui/Failure';
import { PageLink } from '../../core/ui/PageLink';
import {
  ALERT_CATEGORIES,
  ALERT_LEVELS,
  alertLevelOf,
  minutesToClock,
} from '../../domain/alerts/alertPrefs';
import type { NotificationPrefs } from '../../domain/people/user';
import styles from './notifications.module.css';
import { isPaused, Paused, PauseFor } from './Pause';
import { QuietHours } from './QuietHours';
import { Toggle } from './Toggle';
import { useNotificationPrefs } from './useNotificationPrefs';

interface Props {
  stored?: NotificationPrefs;
  name: string;
  repo: Pick<UsersRepository, 'patchUser'>;
}

const LEVELS = ALERT_LEVELS.map(({ key, label }) => [key, label] as const);

/** On a phone the alerts come first, and the finer controls open with a tap. */
const hasRoom = (): boolean => matchMedia('(min-width: 1024px)').matches;

export function Controls({ stored, name, repo }: Props) {
  const { prefs, isSaved, failures, save } = useNotificationPrefs(stored, name, repo);
  const [isOpen] = useState(hasRoom);
  const level = alertLevelOf(prefs);
  const hint = ALERT_LEVELS.find(({ key }) => key === level)?.hint;
  const { quiet, pausedUntil } = prefs;
  return (
    <section class={`card ${styles.controls}`} aria-label="Notification controls">
      <header>
        <h2>Too many alerts? Take control</h2>
        <p class={styles.saved} role="status">
          {isSaved && '✓ Saved'}
        </p>
      </header>
      <Choice
        label="How many alerts do you want?"
        options={LEVELS}
        value={level}
        onChoose={key => save({ level: key === 'all' ? null : key })}
      />
      <Failure text={failures.level} />
      <p class={styles.hint}>
        {hint}
        {level !== 'all' && ' The switches below still apply on top.'}
      </p>
      {/* A pause that is folded away would be forgotten. */}
      {isPaused(pausedUntil) && (
        <>
          <Paused until={pausedUntil} save={save} />
          <Failure text={failures.pausedUntil} />
        </>
      )}
      <details open={isOpen}>
        <summary>
          Pause, kinds and quiet hours
          {quiet?.on && (
            <span class="muted numbers">
              {minutesToClock(quiet.from)}–{minutesToClock(quiet.to)}
            </span>
          )}
        </summary>
        {!isPaused(pausedUntil) && (
          <>
            <PauseFor save={save} />
            <Failure text={failures.pausedUntil} />
          </>
        )}
        {ALERT_CATEGORIES.map(({ key, label, hint }) => (
          <Fragment key={key}>
            <Toggle
              label={label}
              hint={hint}
              isOn={prefs[key] !== false}
              onToggle={on => save({ [key]: on })}
            />
            <Failure text={failures[key]} />
          </Fragment>
        ))}
        <QuietHours quiet={quiet} save={save} />
        <Failure text={failures.quiet} />
        <p class={styles.hint}>
          You can also mute one match from its alert ("Mute this match"). To switch alerts off on
          this phone, use Settings.
        </p>
      </details>
      <PageLink to="keep-working" class="link-btn">
        Not getting alerts? Check your phone setup.
      </PageLink>
    </section>
  );
}
