/*
 * Shows a club's star photo with its state and history, and lets an editor approve, pin, replace,
 * hide or reset it. `useStarPhoto` supplies the squad, the squad photo and the log, while the star
 * and the stored pick come from the parent. Simple changes run through `change`; an uploaded file
 * takes the longer way through `PhotoReview`. Both end in `refresh`, which lets the parent and the
 * log catch up. None of them closes the dialog.
 */
import { useState } from 'preact/hooks';
import { lazyPage } from '../core/loading/lazyPage';
import { Dialog } from '../core/ui/Dialog';
import { FileButton } from '../core/ui/FileButton';
import { ImageSelect } from '../core/ui/ImageSelect';
import { PasteButton } from '../core/ui/PasteButton';
import { PlayerPhoto } from '../core/ui/PlayerPhoto';
import { Portal } from '../core/ui/Portal';
import { isSecureLink } from '../domain/base/links';
import { isAcceptablePhoto } from '../domain/clubs/photoLinks';
import {
  formatLogTime,
  STAR_LOG_ACTIONS,
  type StarLogEntry,
  starPickStatus,
} from '../domain/clubs/starLog';
import type { Star, StarPick } from '../domain/clubs/stars';
import { PictureLink } from './PictureLink';
import styles from './StarPhotoModal.module.css';
import { useChange } from './useChange';
import { type StarStores, useStarPhoto } from './useStarPhoto';

/**
 * Loaded on demand, as most of its code matters only after a file was chosen.
 */
const PhotoReview = lazyPage(async () => (await import('./PhotoReview')).PhotoReview);

/**
 * The side of the small portrait beside the button that confirms a new cover player.
 */
const COVER_PX = 48;

interface Props {
  /** The club, with its short name. */
  team: { id: number | string; name: string };
  /** As the card shows it. */
  star?: Star | null;
  /**
   * What was stored for the club. Without it there is nothing to reset, so that button is left
   * out; a status of "hidden" also changes the text in the empty frame.
   */
  pick?: StarPick | null;
  services: StarStores;
  /** The editor's name. */
  me: string;
  /** Called after every attempt to change it: somebody else may have stored another one. */
  onChanged(): void;
  /**
   * Called when the dialog is closed, not after a change, so several changes can follow one
   * another.
   */
  onClose(): void;
}

/**
 * Expects a loaded log: the modal leaves this section out until there is one, so "Nothing yet."
 * means an empty history and not a pending one. An action without a label in `STAR_LOG_ACTIONS` is
 * shown by its raw name.
 */
function History({ log }: { log: readonly StarLogEntry[] }) {
  return (
    <section class={styles.history}>
      <h3>What was done to this photo</h3>
      {!log.length && <p class="small muted">Nothing yet.</p>}
      <ul aria-label="Star photo history">
        {log.map(({ action, name, by, ts }) => (
          <li key={`${ts} ${action}`}>
            {STAR_LOG_ACTIONS[action] ?? action}
            {name && ` · ${name}`}
            <span class="small muted">
              {by}, {formatLogTime(ts)}
            </span>
          </li>
        ))}
      </ul>
    </section>
  );
}

/** A club's cover player on match cards: to check the photo, and replace it if it is wrong. */
export function StarPhotoModal(props: Props) {
  const { team, star, pick, services, me, onChanged, onClose } = props;
  const { starPicks } = services;
  // The id may be a number or a string; the stores get one form of it, so 57 and "57" mean the
  // same club.
  const id = String(team.id);
  // Empty when no star is known. The dialog then says so, and an upload or link is stored with
  // this empty name.
  const name = star?.name ?? '';
  const { squad, squadPhoto, log, reloadLog } = useStarPhoto(services, id, name);
  // Holds the id as text. The empty string stands for no choice, and choosing alone stores
  // nothing: the button below the list does.
  const [coverId, chooseCover] = useState('');
  // A chosen file opens the review on top of this dialog; null closes it.
  const [file, review] = useState<File | null>(null);
  // Two sources need renewing: the parent holds the star and the pick, while the log is read here.
  const refresh = (): void => {
    onChanged();
    reloadLog();
  };
  const { isBusy, note, say, change: run } = useChange(refresh);
  // Adds the same ending to each message, so "Marked correct." becomes "Marked correct. Everybody
  // sees it at once." The boolean from `run` is passed on, because `PictureLink` clears its field
  // only when the link was stored.
  const change = (save: () => Promise<void>, done: string): Promise<boolean> =>
    run(save, `${done} Everybody sees it at once.`);

  // Looked up again on each render and compared as text, since a player's id need not be a string.
  // If the squad no longer holds the chosen player, this is undefined and the confirming button
  // disappears.
  const cover = squad.find(player => String(player.id) === coverId);
  // A player whose photo fails the check gives null, which disables the button and changes its
  // label to suggest an upload. That is why the click handler can rely on `coverPhoto` being set.
  const coverPhoto = isSecureLink(cover?.photo) ? cover.photo : null;
  // A photo that is not acceptable is treated like a missing one, so the frame shows a text
  // instead of a broken image.
  const photo = isAcceptablePhoto(star?.photo) ? star.photo : null;
  // Worked out from the pick alone: `code` selects the styling, `label` and `detail` are the words
  // beside the photo.
  const status = starPickStatus(pick);

  // Pinning the squad photo keeps the current star's name, while choosing a cover player stores
  // that player's name with the photo, which is what changes the star. The review is placed next
  // to the dialog, not inside it, so the dialog stays open beneath.
  return (
    <Portal>
      <Dialog
        title={`${team.name} star photo`}
        label={`Star photo of ${team.name}`}
        onClose={onClose}
      >
        <div class={styles.editor}>
          <div class={styles.now}>
            <div class={styles.frame}>
              {photo ? (
                <img referrerPolicy="no-referrer" src={photo} alt={name} />
              ) : (
                <span class="small">{pick?.status === 'hidden' ? 'Hidden' : 'No picture'}</span>
              )}
            </div>
            <div>
              <p class={styles.star}>
                {name ? `Star: ${name}` : 'No star player found for this club yet.'}
              </p>
              <p class={styles.state} data-state={status.code}>
                {status.label}
              </p>
              <p class="small muted">{status.detail}</p>
            </div>
          </div>
          <div class={styles.acts}>
            <button
              type="button"
              class="btn primary"
              disabled={isBusy}
              onClick={() => change(() => starPicks.approve(id, me), 'Marked correct.')}
            >
              Looks right ✓
            </button>
            {squadPhoto && (
              <button
                type="button"
                class="btn"
                disabled={isBusy}
                onClick={() =>
                  change(
                    () => starPicks.setUrl(id, squadPhoto, name, me, 'squad'),
                    'Squad photo pinned.',
                  )
                }
              >
                Pin the squad photo
              </button>
            )}
            <FileButton
              label="Upload a picture"
              accept="image/*"
              disabled={isBusy}
              onChoose={review}
            >
              Upload a picture
            </FileButton>
            <PasteButton />
            <button
              type="button"
              class="btn"
              disabled={isBusy}
              onClick={() => change(() => starPicks.hide(id, me), 'Photo hidden.')}
            >
              Hide photo
            </button>
            {pick && (
              <button
                type="button"
                class="btn"
                disabled={isBusy}
                onClick={() => change(() => starPicks.clear(id, me), 'Back to automatic.')}
              >
                Reset to automatic
              </button>
            )}
          </div>
          <p class={styles.note} role="status">
            {note}
          </p>
          {squad.length > 0 && (
            <section class={styles.cover}>
              <h3>⭐ Change the cover player</h3>
              <ImageSelect
                label="Cover player"
                placeholder={`Choose a player of ${team.name}…`}
                value={coverId}
                onChange={chooseCover}
                disabled={isBusy}
                options={squad.map(player => ({
                  value: player.id,
                  label: player.name,
                  sub: player.position,
                  image: player.photo,
                  kind: 'player',
                }))}
              />
              {cover && (
                <div class={styles.chosen}>
                  {coverPhoto && <PlayerPhoto src={coverPhoto} name={cover.name} size={COVER_PX} />}
                  <button
                    type="button"
                    class="btn"
                    disabled={isBusy || !coverPhoto}
                    onClick={() =>
                      change(
                        () => starPicks.setUrl(id, coverPhoto!, cover.name, me, 'squad'),
                        `${cover.name} is now the cover player.`,
                      )
                    }
                  >
                    {coverPhoto ? `Use ${cover.name}` : 'No photo: upload one instead'}
                  </button>
                </div>
              )}
            </section>
          )}
          <PictureLink
            label="Picture link"
            placeholder="or paste a picture link (https://…, already transparent)"
            isBusy={isBusy}
            onUse={link => change(() => starPicks.setUrl(id, link, name, me), 'Saved.')}
          />
          {log && <History log={log} />}
        </div>
      </Dialog>
      {file && (
        <PhotoReview
          file={file}
          title="Check the star picture"
          onCancel={() => review(null)}
          onSave={async picture => {
            // `refresh` runs even after a failure, as somebody else may have changed the photo
            // meanwhile. The rejection still reaches `PhotoReview`, which shows the reason and
            // stays open.
            await starPicks.setBlob(id, picture, name, me).finally(refresh);
            review(null);
            // Written out in full because this path goes past `change`, which would have added the
            // second sentence.
            say('Saved. Everybody sees it at once.');
          }}
        />
      )}
    </Portal>
  );
}
