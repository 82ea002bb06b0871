import { LevelWord } from '../../core/ui/Level';
import styles from './AdminToday.module.css';
import { LEVEL_WORDS, type Light } from './pulseView';

/** What is well whispers; what isn't is as loud as its level. */
export function Lights({ lights }: { lights: readonly Light[] }) {
  return (
    <div class={styles.lights}>
      {lights.map(({ id, icon, label, level, text }) => (
        <section key={id} data-light={level} aria-label={label} tabIndex={-1}>
          <b>
            {icon} {label}
          </b>
          <LevelWord level={level}>{LEVEL_WORDS[level] ?? LEVEL_WORDS.unknown}</LevelWord>
          <p>{text}</p>
        </section>
      ))}
    </div>
  );
}
