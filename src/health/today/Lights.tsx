import { LevelWord } from '../../core/ui/Level';
import { PageLink } from '../../core/ui/PageLink';
import { FEATURES } from '../../domain/app/pages';
import styles from './AdminToday.module.css';
import { LEVEL_WORDS, type Light } from './pulseView';

/** Light -> the page that shows more of it, or finds out what is wrong. */
const HELP: Readonly<Record<string, string | undefined>> = {
  server: 'admin-check',
  live: 'admin-api',
  espn: 'admin-api',
  jobs: 'admin-api',
  data: 'admin-api',
  backup: 'admin-check',
  downloads: 'admin-api',
  github: 'admin-tech',
  errors: 'admin-errors',
  players: 'admin-users',
};

/** A light that isn't green links to the page that helps: by the server's own words if they name it. */
function LightText({ id, level, text }: Light) {
  const page = FEATURES.find(feature => feature.id === HELP[id]);
  if (!page || level === 'ok') return <p>{text}</p>;
  const words = `Open ${page.label}`;
  const [before, after = ''] = text.split(words);
  return (
    <p>
      {before!.trimEnd()} <PageLink to={page.id}>{words}</PageLink>
      {after}
    </p>
  );
}

/** What is well whispers; what isn't is as loud as its level. */
export function Lights({ lights }: { lights: readonly Light[] }) {
  return (
    <div class={styles.lights}>
      {lights.map(light => {
        const { id, icon, label, level } = light;
        return (
          <section key={id} data-light={level} aria-label={label} tabIndex={-1}>
            <b>
              {icon} {label}
            </b>
            <LevelWord level={level}>{LEVEL_WORDS[level] ?? LEVEL_WORDS.unknown}</LevelWord>
            <LightText {...light} />
          </section>
        );
      })}
    </div>
  );
}
