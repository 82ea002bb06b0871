import { useState } from 'preact/hooks';
import { useLoaded } from '../../core/page/useLoaded';
import type { PageProps } from '../../core/pageProps';
import { Notice } from '../../core/ui/Notice';
import { SearchField } from '../../core/ui/SearchField';
import { audienceLevel } from '../../domain/app/audience';
import { WhatsNewButton } from '../../you/WhatsNewButton';
import { isOpenReport } from '../reports/isOpenReport';
import styles from './AdminHub.module.css';
import { findTools, type Tool } from './tools';

interface KeyProps {
  tool: Tool;
  /** How many reports are waiting; the key lights up for them. */
  waiting: number;
  go: PageProps['go'];
}

/** One key of the desk. */
function ToolKey({ tool: { id, label, icon, description }, waiting, go }: KeyProps) {
  return (
    <a
      class={`${styles.key} ${waiting ? styles.lit : ''}`}
      href={`#/${id}`}
      onClick={event => {
        // With these keys, the browser opens a new tab by itself.
        if (!event.ctrlKey && !event.metaKey) go(id);
      }}
    >
      <i aria-hidden="true">{icon}</i>
      <b>
        {label}
        {waiting > 0 && (
          <span class="pill numbers">
            🚩 {waiting}
            <span class="visually-hidden"> waiting</span>
          </span>
        )}
      </b>
      {description && <small>{description}</small>}
    </a>
  );
}

type Props = Pick<PageProps, 'name' | 'services' | 'go'> &
  Partial<Pick<PageProps, 'roles' | 'isAdmin'>>;

/** Where the owner and the helpers find their tools. */
export default function AdminHub({ name, services, go, roles = [], isAdmin = false }: Props) {
  const [query, search] = useState('');
  const { value: reports = [] } = useLoaded(isAdmin && services.reports?.fetchAll, []);
  const waiting = reports.filter(isOpenReport).length;
  const groups = findTools({ isOwner: isAdmin, roles }, query);

  return (
    <>
      <header class="page-head">
        <h1>🎛️ Control room</h1>
        <p>
          Every admin and helper tool in one place.
          {!isAdmin && ` Showing what your role allows, ${name}.`}
        </p>
      </header>
      <div class={styles.find}>
        <SearchField
          label="Search tools"
          placeholder="🔎 Search tools…"
          value={query}
          onType={search}
        />
        <WhatsNewButton name={name} level={audienceLevel(isAdmin, roles)} />
      </div>
      {!groups.size && <Notice text="No tool matches." />}
      <div class={styles.groups}>
        {[...groups].map(([group, tools]) => (
          <section key={group} aria-label={group} style={{ '--keys': tools.length }}>
            <h2 class="kicker">{group}</h2>
            <div class={styles.keys}>
              {tools.map(tool => (
                <ToolKey
                  key={tool.id}
                  {...{ tool, go }}
                  waiting={tool.id === 'admin-reports' ? waiting : 0}
                />
              ))}
            </div>
          </section>
        ))}
      </div>
    </>
  );
}
