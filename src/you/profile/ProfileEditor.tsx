import { useHasSaveButton } from '../../core/page/fillsScreen';
import type { Services } from '../../core/services';
import { Failure } from '../../core/ui/Failure';
import type { ProfileRecord } from '../../domain/people/profile';
import styles from './ProfileEditor.module.css';
import { AboutYouEditor, AvatarPicker, FavouritesPicker } from './ProfileParts';
import { forgetUnsavedProfile, useProfileDraft } from './useProfileDraft';

interface Props {
  services: Pick<Services, 'profiles' | 'matches'>;
  name: string;
  start: ProfileRecord;
  /** The stored profile shows a photo. */
  hasPhoto: boolean;
  onDone(): void;
}

/** Everything that others see of a person, on one page. */
export function ProfileEditor({ services, name, start, hasPhoto, onDone }: Props) {
  const draft = useProfileDraft({
    services,
    name,
    start,
    hadPhoto: hasPhoto,
    isKept: true,
    onSaved: onDone,
  });
  const { error, isSaving, save } = draft;
  useHasSaveButton();
  return (
    <section class={`card ${styles.editor}`} aria-label="Edit profile">
      <h2>Avatar</h2>
      <AvatarPicker name={name} {...draft} />
      <h2>Favourite clubs & players</h2>
      <FavouritesPicker services={services} {...draft} />
      <h2>About you</h2>
      <AboutYouEditor {...draft} />
      <footer>
        <Failure text={error} />
        <button type="button" class="btn primary" disabled={isSaving} onClick={save}>
          {isSaving ? 'Saving…' : 'Save profile'}
        </button>
        <button
          type="button"
          class="btn"
          disabled={isSaving}
          onClick={() => {
            forgetUnsavedProfile(name);
            onDone();
          }}
        >
          Cancel
        </button>
      </footer>
    </section>
  );
}
