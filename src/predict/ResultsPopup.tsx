import { useEffect, useRef, useState } from 'preact/hooks';
import { playBurst } from '../card/effects/lockBurst';
import { Dialog } from '../core/ui/Dialog';
import { Portal } from '../core/ui/Portal';
import type { UserRecord } from '../domain/people/user';
import { popupItems, recentResultStatuses } from '../domain/picks/recentResults';
import { resultCaption } from '../domain/picks/resultCaption';
import { computeResultStats } from '../domain/picks/resultStats';
import type { ResultRow } from '../domain/picks/results';
import { composeResultsSummary } from '../domain/picks/resultsSummary';
import { playEventSound } from '../effects/sound/recipes';
import { CountMark } from '../you/inbox/CountMark';
import { useUnread } from '../you/inbox/useUnread';
import './ResultsPopup.css';
import { RecordSoFar } from './results/RecordSoFar';
import { ResultItem } from './results/ResultItem';
import { type Opening, useReveal } from './results/useReveal';

const FLASH_MS = 420;
const SPARKS = { colors: ['#ffd54f', '#fff3b0', '#ffb300'], count: 70, rings: false } as const;

interface Props {
  /** All results of the person, newest first. */
  rows: readonly ResultRow[];
  /** Those that the person hasn't seen yet. */
  fresh: readonly ResultRow[];
  user: UserRecord;
  /** Is told which results were opened. */
  onClose(opened: readonly ResultRow[]): void;
  go(page: string): void;
}

/** Everything that the pop-up says, settled once, as the wording is partly random. */
const readBatch = ({ rows, fresh, user }: Props) => {
  const items = popupItems(rows, fresh);
  return {
    isNew: fresh.length > 0,
    items,
    captions: items.map(row => resultCaption(row)),
    unlisted: Math.max(0, fresh.length - items.length),
    summary: composeResultsSummary({ fresh, rows, user }),
    stats: computeResultStats(rows, user),
    form: recentResultStatuses(rows),
  };
};

const isRight = (row: ResultRow | undefined): boolean => row?.status === 'correct';

/** Sparks over the dialog, from the middle of one item. */
const celebrate = (stage: HTMLElement | null, item: Element | undefined): void => {
  if (!stage || !item) return;
  const from = stage.getBoundingClientRect();
  const box = item.getBoundingClientRect();
  const x = box.left - from.left + box.width / 2;
  const y = box.top - from.top + box.height / 2;
  playBurst(stage, { ...SPARKS, x, y });
};

const waitingText = (count: number): string =>
  `⏳ ${count} prediction${count === 1 ? ' is' : 's are'} still waiting for the match to finish.`;

/** Opens the new results one by one and says how the round went. */
export default function ResultsPopup(props: Props) {
  const [{ isNew, items, captions, unlisted, summary, stats, form }] = useState(() =>
    readBatch(props),
  );
  const unread = useUnread(props.user.inbox);
  const [flash, setFlash] = useState<'gold' | 'dull' | null>(null);
  const stage = useRef<HTMLDivElement>(null);
  const list = useRef<HTMLOListElement>(null);
  const mainButton = useRef<HTMLButtonElement>(null);

  const onOpen = ({ place, solo }: Opening): void => {
    const right = isRight(items[place]);
    playEventSound(right ? 'correct' : 'wrong');
    if (!solo) return;
    setFlash(right ? 'gold' : 'dull');
    if (right) celebrate(stage.current, list.current?.children[place]);
  };
  const reveal = useReveal(items.length, isNew, onOpen);
  const isSealed = reveal.opened < items.length;

  useEffect(() => {
    if (!flash) return;
    const timer = setTimeout(() => setFlash(null), FLASH_MS);
    return () => clearTimeout(timer);
  }, [flash]);
  useEffect(() => {
    mainButton.current?.focus({ preventScroll: true });
  }, [isSealed]);

  const close = (): void => {
    reveal.stop();
    props.onClose(items.slice(0, reveal.opened));
  };
  const leaveFor = (page: string): void => {
    close();
    props.go(page);
  };

  return (
    <Portal>
      <Dialog
        class={`results-popup${flash ? ` rp-flash-${flash}` : ''}`}
        tone={isSealed ? 'wait' : summary.tone}
        title={
          isSealed ? (
            'Your results are in'
          ) : (
            <>
              <span class="rp-emoji">{summary.emoji}</span> {summary.title}
            </>
          )
        }
        onClose={close}
      >
        <div class="rp-stage" ref={stage} />
        <p class="rp-sub" aria-live="polite">
          {isSealed ? 'Opening them one by one…' : summary.sub}
        </p>
        {!isSealed && summary.extra.length > 0 && (
          <div class="rp-late">
            <ul class="rp-extra">
              {summary.extra.map(line => (
                <li key={line}>{line}</li>
              ))}
            </ul>
          </div>
        )}
        {!isNew && items.length > 0 && <h3 class="kicker">Your latest results</h3>}
        <ol class="rp-list" ref={list}>
          {items.map((row, place) => (
            <ResultItem
              key={row.id}
              row={row}
              caption={captions[place]!}
              isOpen={place < reveal.opened}
              isNext={place === reveal.next}
            />
          ))}
        </ol>
        {unlisted > 0 && <p>{`+ ${unlisted} more settled results (see My history)`}</p>}
        {stats.pending > 0 && <p>{waitingText(stats.pending)}</p>}
        {!isSealed && form.length > 0 && (
          <div class="rp-late">
            <RecordSoFar form={form} record={summary.record} points={stats.pts} />
          </div>
        )}
        <footer class="rp-actions">
          {isSealed ? (
            <button
              key="skip"
              ref={mainButton}
              type="button"
              class="btn wide"
              onClick={reveal.skip}
            >
              Skip
            </button>
          ) : (
            <button
              key="done"
              ref={mainButton}
              type="button"
              class="btn primary wide"
              // The second half of a double tap on "Skip" lands here, and must not close the pop-up.
              onClick={event => event.detail < 2 && close()}
            >
              Got it
            </button>
          )}
          <button type="button" class="btn" onClick={() => leaveFor('history')}>
            My history
          </button>
          <button type="button" class="btn" onClick={() => leaveFor('notifications')}>
            Alerts
            {/* The bell counts alerts as well, and leads here: nobody should think that nothing is new. */}
            <CountMark count={unread} />
          </button>
        </footer>
      </Dialog>
    </Portal>
  );
}
