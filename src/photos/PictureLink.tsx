import { useState } from 'preact/hooks';
import styles from './PictureLink.module.css';

interface Props {
  /** Names the field for a screen reader. */
  label: string;
  placeholder: string;
  action?: string;
  isBusy: boolean;
  /** Returns whether it was stored. */
  onUse(link: string): Promise<boolean>;
}

/** Takes a picture by its address. A refused address stays, to be corrected. */
export function PictureLink({ label, placeholder, action = 'Use link', isBusy, onUse }: Props) {
  const [link, type] = useState('');
  const use = async (): Promise<void> => {
    if (await onUse(link.trim())) type(now => (now === link ? '' : now));
  };
  return (
    <form
      class={styles.link}
      onSubmit={event => {
        event.preventDefault();
        void use();
      }}
    >
      <input
        class="input"
        style={{ '--chars': placeholder.length }}
        type="text"
        inputMode="url"
        autocomplete="off"
        placeholder={placeholder}
        aria-label={label}
        value={link}
        onInput={event => type(event.currentTarget.value)}
      />
      <button type="submit" class="btn" disabled={isBusy || !link.trim()}>
        {action}
      </button>
    </form>
  );
}
