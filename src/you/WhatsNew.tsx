import { Dialog } from '../core/ui/Dialog';
import { type Audience, filterChangelog, newChangesSince } from '../domain/app/audience';
import './WhatsNew.css';

export const CHANGE_SECTIONS = [
  ['added', 'New'],
  ['changed', 'Changed'],
  ['fixed', 'Fixed'],
] as const;

interface Props {
  lastSeen: number;
  /** The whole history, not only what is new. */
  all?: boolean;
  level?: Audience;
  onClose(): void;
}

/** The release notes that this person may read. */
export default function WhatsNew({ lastSeen, all = false, level = 'admin', onClose }: Props) {
  const entries = all ? filterChangelog(level) : newChangesSince(level, lastSeen);
  if (!entries.length) return null;
  return (
    <Dialog title="What's new" class="whats-new" onClose={onClose}>
      {entries.map(entry => (
        <section key={entry.id}>
          <h3>
            {entry.title} <small class="muted">{entry.date}</small>
          </h3>
          {CHANGE_SECTIONS.map(
            ([kind, label]) =>
              entry[kind].length > 0 && (
                <div key={kind}>
                  <b>{label}</b>
                  <ul>
                    {entry[kind].map(line => (
                      <li key={line}>{line}</li>
                    ))}
                  </ul>
                </div>
              ),
          )}
        </section>
      ))}
      <button type="button" class="btn primary wide" onClick={onClose}>
        Got it
      </button>
    </Dialog>
  );
}
