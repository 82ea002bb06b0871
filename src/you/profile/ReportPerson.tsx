import type { Services } from '../../core/services';
import { ReportButton } from '../../core/ui/ReportButton';
import styles from './ReportPerson.module.css';

interface Props {
  reports: Pick<Services['reports'], 'submit'>;
  reporter: string;
  person: string;
  bio: string;
}

const KINDS = [
  ['user', 'person'],
  ['avatar', 'photo'],
  ['bio', 'bio'],
] as const;

/** Tells the team what is wrong with somebody's profile. */
export function ReportPerson({ reports, reporter, person, bio }: Props) {
  return (
    <div class={styles.report}>
      <span class="muted">Report: </span>
      {KINDS.map(([type, label]) => (
        <ReportButton
          key={type}
          label={label}
          onSend={reason =>
            reports.submit(
              reporter,
              { type, parts: [person], owner: person, text: type === 'bio' ? bio : '' },
              reason,
            )
          }
        />
      ))}
    </div>
  );
}
