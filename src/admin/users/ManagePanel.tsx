import { useEffect, useRef, useState } from 'preact/hooks';
import { ActionButton } from '../../core/ui/ActionButton';
import { ROLES } from '../../domain/people/roles';
import { isTemporaryPassword } from '../../domain/people/temporaryPassword';
import styles from './AdminUsers.module.css';
import type { RightsList } from './useRights';

const FOCUS_AFTER_MS = 300;

export interface Management {
  /** Without a store for roles, there are none to give. */
  hasRoles: boolean;
  holds(list: RightsList, name: string): boolean;
  change(list: RightsList, name: string, on: boolean): Promise<void>;
  sendResetLink(name: string): Promise<void>;
  /** Returns whether it was set. */
  setTemporaryPassword(name: string, typed: string): Promise<boolean>;
}

interface Props extends Management {
  name: string;
  /** Opened for somebody who asked for help with their password. */
  isAsked: boolean;
}

/** What the owner can do for, or about, one person. */
export function ManagePanel({ name, isAsked, holds, change, ...password }: Props) {
  const [typed, type] = useState('');
  const field = useRef<HTMLInputElement>(null);
  useEffect(() => {
    if (!isAsked) return;
    const timer = setTimeout(() => field.current?.focus(), FOCUS_AFTER_MS);
    return () => clearTimeout(timer);
  }, [isAsked]);

  const setPassword = async (): Promise<void> => {
    if (await password.setTemporaryPassword(name, typed)) type(now => (now === typed ? '' : now));
  };
  const isBanned = holds('banned', name);
  return (
    <fieldset class={styles.manage} aria-label={`Manage ${name}`}>
      {password.hasRoles && (
        <>
          <h2>Helper roles</h2>
          <div class={styles.roles}>
            {ROLES.map(([role, label]) => {
              const isHeld = holds(role, name);
              return (
                <ActionButton
                  key={role}
                  class="chip-btn"
                  aria-pressed={isHeld}
                  onAct={() => change(role, name, !isHeld)}
                >
                  {isHeld && '✓ '}
                  {label}
                </ActionButton>
              );
            })}
          </div>
        </>
      )}
      <h2>Account</h2>
      <ActionButton class="btn primary" onAct={() => password.sendResetLink(name)}>
        📲 Send reset link to their phone
      </ActionButton>
      <div class={styles.pair}>
        <input
          ref={field}
          class="input"
          type="text"
          autocomplete="off"
          autocapitalize="none"
          spellcheck={false}
          placeholder="or type a temporary password"
          aria-label={`Temporary password for ${name}`}
          value={typed}
          onInput={event => type(event.currentTarget.value)}
        />
        <ActionButton disabled={!isTemporaryPassword(typed)} onAct={setPassword}>
          Set it
        </ActionButton>
      </div>
      <div class={styles.access}>
        <h2>Access</h2>
        <ActionButton
          class={`btn ${isBanned ? '' : 'danger'}`}
          onAct={() => change('banned', name, !isBanned)}
        >
          {isBanned ? 'Unban' : 'Ban'}
        </ActionButton>
      </div>
    </fieldset>
  );
}
