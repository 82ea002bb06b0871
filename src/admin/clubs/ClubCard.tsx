import type { ComponentChildren } from 'preact';
import { ClubBadge } from '../../core/ui/ClubBadge';
import { LevelWord } from '../../core/ui/Level';
import { shareLevel } from '../../core/ui/shareLevel';
import { ThinBar } from '../../core/ui/ThinBar';
import styles from './AdminClubs.module.css';
import type { ClubRow } from './leagueClubs';

interface Props {
  row: ClubRow;
  isOpen: boolean;
  /** Can't be opened for now. */
  isLocked: boolean;
  isUnsaved: boolean;
  onToggle(): void;
  /** The editor. */
  children: ComponentChildren;
}

/** How much is known about a club; it unfolds into its editor. */
export function ClubCard({ row, isOpen, isLocked, isUnsaved, onToggle, children }: Props) {
  const { id, name, crest, data, percent, missing } = row;
  const level = shareLevel(percent);
  return (
    <li class={`card ${styles.club}`} data-open={isOpen ? '' : undefined}>
      <button
        type="button"
        class={styles.head}
        aria-expanded={isOpen}
        disabled={isLocked}
        onClick={onToggle}
      >
        <ClubBadge src={crest} id={id} name={name} mute size={44} />
        <b>{name}</b>
        <LevelWord level={level}>{percent}%</LevelWord>
        <ThinBar percent={Math.max(1, percent)} level={level} />
        {missing.length > 0 && (
          <span class="small muted">Missing: {missing.map(({ label }) => label).join(', ')}</span>
        )}
        {!data && <span class="small muted">The feeds' own facts could not be loaded.</span>}
        {isUnsaved && !isOpen && <span class={`small ${styles.unsaved}`}>Not saved yet</span>}
      </button>
      {isOpen && children}
    </li>
  );
}
