import { useRef } from 'preact/hooks';
import { ActionButton } from '../../core/ui/ActionButton';
import styles from './AdminUsers.module.css';
import type { ResetLink } from './usePasswordHelp';

interface Props {
  link: ResetLink;
  onShare(field: HTMLInputElement | null): Promise<void>;
}

/** A one-time link, to be sent by hand. */
export function ResetLinkBox({ link: { name, url }, onShare }: Props) {
  const field = useRef<HTMLInputElement>(null);
  return (
    <fieldset class={styles.link} aria-label={`Reset link for ${name}`}>
      <p class="small">One-time link for {name} (works once, for one hour)</p>
      <input
        ref={field}
        class="input"
        aria-label="One-time link"
        readOnly
        value={url}
        onFocus={event => event.currentTarget.select()}
      />
      <ActionButton class="btn primary" onAct={() => onShare(field.current)}>
        Copy / share link
      </ActionButton>
    </fieldset>
  );
}
