import { LevelWord } from '../../core/ui/Level';
import styles from './AdminToday.module.css';
import { LEVEL_WORDS, type Light } from './pulseView';

const ERROR_LOG = 'Open Error log';

/** Where the server's words lead on, a tap follows them. */
function LightText({ text }: { text: string }) {
  const [before, after] = text.split(ERROR_LOG);
  if (after === undefined) return <p>{text}</p>;
  return (
    <p>
      {before}
      <a href="#/admin-errors">{ERROR_LOG}</a>
      {after}
    </p>
  );
}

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
          <LightText text={text} />
        </section>
      ))}
    </div>
  );
}
