/*
 * Shows one player as a row with the picture, its state and any open report, and unfolds the tools
 * for changing the picture. The parent works out state and report and passes them in; the row
 * itself only remembers whether it is open. Links chosen in either picture search go through
 * `use`, which writes them with `wrapped` and reports the outcome through `say`, while the editor
 * gets the same writer directly. After a change, `onChanged` tells the parent to bring its data up
 * to date.
 */
import { useEffect, useState } from 'preact/hooks';
import { whyNotSaved } from '../../../core/session/whyNotSaved';
import type { OpenPhotoReport } from '../../../core/stores/photoReportStore';
import { ActionButton } from '../../../core/ui/ActionButton';
import { ClubBadge } from '../../../core/ui/ClubBadge';
import { OutsideLink } from '../../../core/ui/OutsideLink';
import { PlayerPhoto } from '../../../core/ui/PlayerPhoto';
import { useClubColor } from '../../../football/useClubColors';
import { PlayerPhotoEditor } from '../../../photos/PlayerPhotoEditor';
import type { Say } from '../../ui/useAnswer';
import pictures from '../pictures.module.css';
import { PictureSearch } from '../search/PictureSearch';
import type { DeskPlayer } from './deskPlayer';
import { OtherSquadPhotos } from './OtherSquadPhotos';
import styles from './PlayerFixRow.module.css';
import type { PlayerPhotoState } from './playerState';
import type { DeskServices, PhotoWriter } from './settleReports';

/**
 * The type asks for one text per state, so a new member of `PlayerPhotoState` does not compile
 * until it is named here too.
 */
const BADGES: Readonly<Record<PlayerPhotoState, string>> = {
  reported: 'Reported',
  missing: 'No photo',
  borrowed: 'Borrowed',
  fixed: 'Fixed',
  ok: '',
};
const WHY = { wrong: 'wrong', outdated: 'outdated (old kit)' } as const;

const PHOTO_PX = 84;
const CREST_PX = 30;

interface Props {
  p: DeskPlayer;
  st: PlayerPhotoState;
  report?: OpenPhotoReport;
  services: Pick<DeskServices, 'matches'>;
  me: string;
  say: Say;
  /** Where the player's pictures are written. */
  wrapped: PhotoWriter;
  /**
   * Also called when a save has failed, so it means "read this player again" and not "this was
   * saved".
   */
  onChanged(id: DeskPlayer['id']): void;
  /** Called when somebody starts or stops working on the player. */
  onWork?(isAtWork: boolean): void;
  /** Called when the reported picture turns out to be right. */
  onKeep(report: OpenPhotoReport): Promise<unknown>;
  /** A picture from another app. */
  shared?: Blob | null;
  onSharedUsed?(): void;
}

/**
 * Rendered only while the row is open. Closing the row unmounts the tools, so both picture
 * searches lose their text and results and start afresh next time.
 */
function Tools(props: Props) {
  const { p, report, services, me, say, wrapped, onChanged, onKeep, shared, onSharedUsed } = props;
  /** The pictures to choose from are far below the row that shows the chosen one, so the answer is said in words. */
  const use = async (link: string): Promise<void> => {
    say('');
    try {
      // Uses the writer from the props and not the store itself, because that writer may do more:
      // the one made by `settleReports` also settles an open report on the player.
      await wrapped.setUrl(p, link, me);
    } catch (error) {
      // The reason is awaited first, so the message is out before the parent is told to reload.
      // The error ends here: the promise of `use` resolves, and the button that called it sees no
      // rejection.
      say(`Not saved: ${await whyNotSaved(error)}`, 'bad', error);
      // Somebody else may have changed it: show what is stored now.
      onChanged(p.id);
      return;
    }
    say(`${p.name}: saved for everybody.`);
    onChanged(p.id);
  };
  return (
    <div class={styles.tools}>
      {report && (
        <div class={styles.reported}>
          <span>
            Reported picture: <OutsideLink href={report.photo}>open</OutsideLink>
          </span>
          <ActionButton onAct={() => onKeep(report)}>It is fine, dismiss the report</ActionButton>
        </div>
      )}
      <PlayerPhotoEditor
        player={p}
        playerPhotos={wrapped}
        me={me}
        onDone={() => onChanged(p.id)}
        sharedFile={shared}
        onSharedUsed={onSharedUsed}
      />
      <OtherSquadPhotos player={p} services={services} onUse={use} />
      <PictureSearch player={p} club={p.clubName} onUse={use} />
    </div>
  );
}

/** A player's picture with its state, and what can be done about it. */
export function PlayerFixRow(props: Props) {
  const { p, st, report, onWork } = props;
  const [isOpen, open] = useState(false);
  // The cleanup runs when the row closes and also when it is removed while open, so each `true` is
  // followed by a `false`. A row that was never opened reports nothing. Only `isOpen` is a
  // dependency: a new `onWork` function on a later render must not look like stopping and starting
  // again.
  useEffect(() => {
    if (!isOpen) return;
    onWork?.(true);
    return () => onWork?.(false);
  }, [isOpen]);
  const color = useClubColor({ id: p.teamId, crest: p.crest });
  return (
    <li class={styles.row} data-open={isOpen ? '' : undefined} style={{ '--club': color }}>
      <div class={`${pictures.stage} ${styles.photo}`}>
        <PlayerPhoto src={p.photo} name={p.name} size={PHOTO_PX} />
        <ClubBadge src={p.crest} id={p.teamId} name={p.clubName} size={CREST_PX} />
      </div>
      <div class={styles.who}>
        <b>{p.name}</b>
        {BADGES[st] && (
          <span class={`pill ${styles.state}`} data-state={st}>
            {BADGES[st]}
          </span>
        )}
        <span class="small muted">
          {p.position || '—'}
          {report && ` · reported ${report.count}× as ${WHY[report.reason]}`}
        </span>
      </div>
      <button
        type="button"
        class="btn"
        aria-expanded={isOpen}
        aria-label={`${isOpen ? 'Close' : 'Fix'} ${p.name}`}
        onClick={() => open(!isOpen)}
      >
        {isOpen ? 'Close' : 'Fix'}
      </button>
      {isOpen && <Tools {...props} />}
    </li>
  );
}
