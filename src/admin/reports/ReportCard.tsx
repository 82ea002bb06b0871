import { useState } from 'preact/hooks';
import { pageNow } from '../../core/page/pageClock';
import type { ReportSummary } from '../../core/stores/reportStore';
import { ActionButton } from '../../core/ui/ActionButton';
import { AskFirst } from '../../core/ui/AskFirst';
import { AvatarByName } from '../../core/ui/Avatar';
import { counted } from '../../domain/base/counted';
import { timeAgo } from '../../domain/match/matchTimes';
import { REPORT_KINDS, REPORT_REASONS, type ReportKind } from '../../domain/rooms/communityReports';
import styles from './AdminReports.module.css';
import { type Decision, roomOf } from './decisions';

const BIG_FACE = 92;

const reasonsText = ({ reasons }: ReportSummary): string =>
  Object.entries(reasons)
    .map(([id, count]) => {
      const label = REPORT_REASONS.find(reason => reason.id === id)?.label ?? id;
      return `${label} ×${count}`;
    })
    .join(' · ');

/** What is about to be deleted, and whose it is. */
const thingOf = (report: ReportSummary, owner: string): string => {
  if (report.type !== 'comment') return `${owner}'s ${kindOf(report).toLowerCase()}`;
  return `${owner}'s ${roomOf(report) === null ? 'comment' : 'room message'}`;
};

const kindOf = ({ type }: ReportSummary): string =>
  Object.hasOwn(REPORT_KINDS, type) ? REPORT_KINDS[type as ReportKind].label : type;

interface Props {
  report: ReportSummary;
  onDecide(decision: Decision): Promise<void>;
}

/** One reported thing, and what the owner can do about it. */
export function ReportCard({ report, onDecide }: Props) {
  const [isAsking, ask] = useState(false);
  const { type, meta, count, hidden, status, reporters, ts } = report;
  const { owner = '', text } = meta;
  // Its state now, and what the owner decided: both can be "hidden". A person never is.
  const states =
    type === 'user' ? [status === 'hidden' ? 'noted' : status] : [hidden && 'hidden', status];
  const state = [counted(count, 'report'), ...states].filter(Boolean);
  return (
    <li class={`card ${styles.report}`}>
      <div class={styles.top}>
        <b>
          {owner && type !== 'avatar' && <AvatarByName name={owner} size={28} />}
          <span>
            {kindOf(report)}
            {owner && ` · ${owner}`}
          </span>
        </b>
        <span class="numbers">{state.join(' · ')}</span>
      </div>
      {/* After a decision, the person may have another picture. */}
      {type === 'avatar' && <AvatarByName key={status} name={owner} size={BIG_FACE} />}
      {text && <blockquote dir="auto">“{text}”</blockquote>}
      <p class="small muted">
        {reasonsText(report)} · by {reporters.join(', ')}
        {ts > 0 && ` · ${timeAgo(ts, pageNow())}`}
      </p>
      {isAsking ? (
        <AskFirst
          question={`Delete ${thingOf(report, owner || 'this person')} for good?`}
          yes="Delete the content"
          onYes={() => onDecide('remove').then(() => ask(false))}
          onNo={() => ask(false)}
        />
      ) : (
        <div class={styles.acts}>
          {type !== 'user' && (
            <button type="button" class="btn danger" onClick={() => ask(true)}>
              Delete the content
            </button>
          )}
          {/* A room hides its messages by its own count of reports. */}
          {roomOf(report) === null && (
            <ActionButton onAct={() => onDecide('hide')}>Keep hidden</ActionButton>
          )}
          <ActionButton onAct={() => onDecide('restore')}>Restore / it is fine</ActionButton>
          <ActionButton onAct={() => onDecide('clear')}>Clear report</ActionButton>
        </div>
      )}
    </li>
  );
}
