import { useEffect, useRef, useState } from 'preact/hooks';
import type { Services } from '../../core/services';
import { Failure } from '../../core/ui/Failure';
import { openModal } from '../../core/ui/Float';
import { closeTopmost, useBackCloses } from '../../core/ui/useBackCloses';
import { useEscape } from '../../core/ui/useEscape';
import { TOUR_STEPS, type TourStepId } from '../../domain/app/tour';
import type { ProfileRecord } from '../../domain/people/profile';
import { FanCard } from '../profile/FanCard';
import { AboutYouEditor, AvatarPicker, FavouritesPicker } from '../profile/ProfileParts';
import { forgetUnsavedProfile, useProfileDraft } from '../profile/useProfileDraft';
import { useFlight } from './useFlight';
import styles from './Welcome.module.css';

interface Props {
  services: Pick<Services, 'profiles' | 'matches'>;
  name: string;
  /** The stored profile, or null for a first one. */
  start: ProfileRecord | null;
  /** The stored profile shows a photo. */
  hadPhoto: boolean;
  /** True once the profile is stored. */
  onClose(done: boolean): void;
}

/** A browser's "Back" skips history entries made without a tap, so each step has its own, made by tapping "Next". */
function StepEntry({ onBack }: { onBack(): void }) {
  useBackCloses(onBack);
  return null;
}

/** Builds a person's card with them, in three steps. Nothing is stored before the last one. */
export function WelcomeTour({ services, name, start, hadPhoto, onClose }: Props) {
  const dialog = useRef<HTMLDialogElement>(null);
  const [place, setPlace] = useState(0);
  const draft = useProfileDraft({
    services,
    name,
    start,
    hadPhoto,
    isKept: !start,
    onSaved: () => onClose(true),
  });
  const { v, photo, error, isSaving, save } = draft;
  const noteTap = useFlight(dialog, [...v.favClubs, ...v.favPlayers]);
  const { id, title, text } = TOUR_STEPS[place]!;
  const isLast = place === TOUR_STEPS.length - 1;

  /** What was chosen so far is kept for the profile page. */
  const leave = (): void => {
    if (!isSaving) onClose(false);
  };
  const skip = (): void => {
    forgetUnsavedProfile(name);
    leave();
  };
  const goBack = (): void => {
    if (!isSaving) setPlace(place - 1);
  };
  useBackCloses(leave);
  useEscape(leave);

  useEffect(() => openModal(dialog.current!), []);

  const part = (step: TourStepId) => {
    switch (step) {
      case 'avatar':
        return <AvatarPicker name={name} {...draft} />;
      case 'favourites':
        return <FavouritesPicker services={services} {...draft} />;
      case 'interests':
        return <AboutYouEditor {...draft} />;
    }
  };

  return (
    <dialog
      ref={dialog}
      class={`dialog ${styles.tour}`}
      aria-label="Welcome tour"
      // Browsers close a dialog at the third Escape, whatever the page says, unless it is marked "none".
      {...{ closedby: isSaving ? 'none' : 'closerequest' }}
      // The phone's own "Back" goes back one step, as the button does. Android sends it as the dialog's "cancel".
      onCancel={event => {
        // A file chooser that was dismissed sends the same event, from inside.
        if (event.target !== event.currentTarget) return;
        event.preventDefault();
        closeTopmost();
      }}
      onClose={({ currentTarget: shown }) => {
        if (shown.isConnected && !shown.open) openModal(shown);
      }}
      onClickCapture={noteTap}
    >
      {TOUR_STEPS.slice(0, place).map(step => (
        <StepEntry key={step.id} onBack={goBack} />
      ))}
      <div class={styles.card}>
        <FanCard
          name={name}
          profile={v}
          bio={v.bio || 'Add a short bio.'}
          photo={photo}
          repo={services.profiles}
          folded={id === 'interests' ? 'words' : 'favourites'}
        />
      </div>
      <div class={styles.step} key={id}>
        <header aria-live="polite">
          <p class={styles.place}>
            Step {place + 1} of {TOUR_STEPS.length}
            {TOUR_STEPS.map((step, at) => (
              <i key={step.id} data-done={at <= place} />
            ))}
          </p>
          <h2>{title}</h2>
          <p class="muted">{text}</p>
        </header>
        {part(id)}
      </div>
      <footer class={styles.foot}>
        <Failure text={error} />
        {place > 0 && (
          <button type="button" class="btn" disabled={isSaving} onClick={goBack}>
            Back
          </button>
        )}
        <button
          type="button"
          class={`btn primary ${styles.next}`}
          // Whoever taps twice leaves one step, and not the next as well.
          value={id}
          disabled={isSaving}
          onClick={isLast ? save : () => setPlace(place + 1)}
        >
          {isLast ? (isSaving ? 'Saving…' : 'Finish') : 'Next'}
        </button>
        <button type="button" class={`link-btn ${styles.skip}`} disabled={isSaving} onClick={skip}>
          Skip for now
        </button>
      </footer>
    </dialog>
  );
}
