import { useState } from 'preact/hooks';
import { readText, tabStorage, writeText } from '../../core/device/deviceStorage';
import type { PageProps } from '../../core/pageProps';
import { Notice } from '../../core/ui/Notice';
import { turnTabs } from '../../core/ui/turnTabs';
import AdminRivalries from '../rivalries/AdminRivalries';
import AdminCardStudio from './AdminCardStudio';
import styles from './AdminCards.module.css';
import { EffectsLibrary } from './EffectsLibrary';

export const CARD_TABS = [
  { id: 'studio', label: '🎬 Design & test', role: 'photo', Screen: AdminCardStudio },
  { id: 'fx', label: '🧰 Effects library', role: 'photo', Screen: EffectsLibrary },
  { id: 'rivalries', label: '⚔️ Rivalries', role: 'rivalry', Screen: AdminRivalries },
] as const;

const TAB_KEY = 'cards_tab';

type Props = PageProps & { roles?: PageProps['roles']; isAdmin?: boolean };

/** The tools for match cards under one roof. A tab that has been opened keeps what was begun there. */
export default function AdminCards(props: Props) {
  const { roles = [], isAdmin = false } = props;
  const tabs = CARD_TABS.filter(({ role }) => isAdmin || roles.includes(role));
  const [wanted, want] = useState(() => readText(TAB_KEY, tabStorage()));
  const chosen = tabs.find(({ id }) => id === wanted) ?? tabs[0];
  const [opened] = useState(() => new Set<string>());
  if (!chosen) return <Notice text="Your role does not include card tools." />;
  opened.add(chosen.id);

  return (
    <>
      <div
        class={`tabs ${styles.tabs}`}
        role="tablist"
        aria-label="Card tools"
        onKeyDown={turnTabs}
      >
        {tabs.map(({ id, label }) => (
          <button
            key={id}
            type="button"
            role="tab"
            class="tab"
            id={`cards-tab-${id}`}
            aria-controls={`cards-${id}`}
            aria-selected={id === chosen.id}
            tabIndex={id === chosen.id ? 0 : -1}
            onClick={() => {
              want(id);
              writeText(TAB_KEY, id, tabStorage());
            }}
          >
            {label}
          </button>
        ))}
      </div>
      {tabs.map(({ id, Screen }) => (
        <div
          key={id}
          role="tabpanel"
          id={`cards-${id}`}
          aria-labelledby={`cards-tab-${id}`}
          hidden={id !== chosen.id}
        >
          {opened.has(id) && <Screen {...props} />}
        </div>
      ))}
    </>
  );
}
