import { toggled } from '../../domain/base/toggled';
import {
  INTERESTS,
  type Interest,
  MAX_BIO,
  MAX_INTERESTS,
  type ProfileRecord,
} from '../../domain/people/profile';
import styles from './AboutYouEditor.module.css';
import type { SetProfile } from './useProfileDraft';

/** Nothing is added to a full list. */
const choose = (chosen: Interest[], key: Interest): Interest[] =>
  chosen.includes(key) || chosen.length < MAX_INTERESTS ? toggled(chosen, key) : chosen;

/** A few words about the person, and their interests. */
export function AboutYouEditor({ v, setV }: { v: ProfileRecord; setV: SetProfile }) {
  return (
    <div class={styles.about}>
      <textarea
        class="input"
        rows={2}
        maxLength={MAX_BIO}
        aria-label="Bio"
        placeholder="One line about you (no links)"
        value={v.bio}
        onInput={({ currentTarget: { value } }) => setV(now => ({ ...now, bio: value }))}
      />
      <p class="small muted numbers">
        {v.bio.length}/{MAX_BIO}
      </p>
      <fieldset aria-label="Interests">
        {INTERESTS.map(({ key, label }) => (
          <button
            key={key}
            type="button"
            class="chip-btn"
            aria-pressed={v.interests.includes(key)}
            onClick={() => setV(now => ({ ...now, interests: choose(now.interests, key) }))}
          >
            {label}
          </button>
        ))}
      </fieldset>
      <p class="small muted">Up to {MAX_INTERESTS}.</p>
    </div>
  );
}
