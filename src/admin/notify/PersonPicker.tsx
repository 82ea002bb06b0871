/*
 * Shows a search field with a list of matching accounts, usable by mouse and keyboard. The typed
 * text belongs to the parent: each keystroke and each choice goes up through onChange, and the
 * parent sends back the person that the text names. The accounts are loaded here once and also
 * passed up, because the parent needs them to find that person. Hints below the list tell when the
 * person has no phone or when the last delivery failed.
 */
import { useEffect, useId, useRef, useState } from 'preact/hooks';
import { useLoaded } from '../../core/page/useLoaded';
import { useBackCloses } from '../../core/ui/useBackCloses';
import { counted } from '../../domain/base/counted';
import styles from './AdminNotify.module.css';
import { isFailing, type PushPerson } from './pushApi';

const MOST_OPTIONS = 8;

/**
 * Having no phone is checked first, so the warning sign only ever stands beside a number of
 * phones.
 */
const phonesText = (person: PushPerson): string => {
  const { devices } = person;
  if (!devices) return 'no phone on';
  return `📱 ${counted(devices, 'phone')}${isFailing(person) ? ' ⚠' : ''}`;
};

interface Props {
  /** What is typed. */
  value: string;
  onChange(value: string): void;
  load(): Promise<PushPerson[]>;
  /** The person meant; null while nobody has that name. */
  picked: PushPerson | null;
  /**
   * Must reach the parent's state: picked is worked out from these people, and stays null without
   * them.
   */
  onPeople(people: PushPerson[]): void;
}

/** Finds one person among all accounts. */
export function PersonPicker({ value, onChange, load, picked, onPeople }: Props) {
  const [isOpen, setOpen] = useState(false);
  // Index into the options shown; -1 while none is highlighted.
  const [place, setPlace] = useState(-1);
  const listId = useId();
  const field = useRef<HTMLInputElement>(null);
  // The names open below the field, where the keyboard and the dock would cover them.
  useEffect(() => {
    // Scrolls only if the field starts below the top third of the window: with a height of 900, at
    // a top of more than 300.
    const { top } = field.current!.getBoundingClientRect();
    if (isOpen && top > innerHeight / 3) field.current!.scrollIntoView();
  }, [isOpen]);
  useBackCloses(isOpen ? () => setOpen(false) : null, { byEscape: true });
  const { value: people } = useLoaded(async () => {
    // A failed load counts as an empty list, so the field stops saying that it is loading and the
    // list reads "No accounts found."
    const all = await load().catch(() => []);
    onPeople(all);
    return all;
  }, []);

  const query = value.trim().toLowerCase();
  // An empty query matches everybody, so focusing the empty field offers the first eight accounts.
  const found = (people ?? [])
    .filter(({ name }) => name.toLowerCase().includes(query))
    .slice(0, MOST_OPTIONS);
  // Without a match there is nobody to choose, and the list stays open. A click on an option
  // leaves the focus in the field, because the options cancel the default action of mousedown.
  const choose = (person: PushPerson | undefined): void => {
    if (!person) return;
    onChange(person.name);
    setOpen(false);
  };
  const onKey = (event: KeyboardEvent): void => {
    // Any key but the two arrows gives undefined here and falls through to the Enter check.
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    if (step) {
      event.preventDefault();
      setOpen(true);
      // Wraps around at both ends. With 3 options, down from 2 gives (2 + 1 + 3) % 3 = 0 and up
      // from 0 gives 2. Dividing by 1 when nothing is found avoids NaN.
      setPlace(now => (now + step + found.length) % (found.length || 1));
    } else if (event.key === 'Enter' && isOpen) {
      event.preventDefault();
      // A name typed in full means that person, even if other names contain it.
      choose(found[place] ?? picked ?? found[0]);
    }
  };

  return (
    <div
      class={styles.picker}
      onFocusOut={({ relatedTarget, currentTarget }) => {
        // Focus that moves within the picker keeps the list open. When it goes nowhere,
        // relatedTarget is null, contains gives false and the list closes.
        if (!currentTarget.contains(relatedTarget as Node | null)) setOpen(false);
      }}
    >
      <input
        ref={field}
        class="input"
        role="combobox"
        aria-label="Search people"
        aria-expanded={isOpen}
        aria-controls={listId}
        aria-autocomplete="list"
        aria-activedescendant={isOpen && place >= 0 ? `${listId}-${place}` : undefined}
        autocomplete="off"
        autocapitalize="none"
        spellcheck={false}
        placeholder={people ? `Search ${people.length} accounts` : 'Loading accounts…'}
        value={value}
        onFocus={() => setOpen(true)}
        onInput={event => {
          onChange(event.currentTarget.value);
          // The options change with the text, so an old index could point at somebody else and
          // Enter would choose them.
          setPlace(-1);
          setOpen(true);
        }}
        onKeyDown={onKey}
      />
      {isOpen && people && !found.length && (
        <p class="small muted" role="status">
          {people.length ? 'No account matches that name.' : 'No accounts found.'}
        </p>
      )}
      <div id={listId} role="listbox" aria-label="People" hidden={!isOpen || !found.length}>
        {found.map((person, at) => (
          // biome-ignore lint/a11y/useKeyWithClickEvents: the field handles the keys.
          <div
            key={person.name}
            id={`${listId}-${at}`}
            role="option"
            tabIndex={-1}
            aria-selected={at === place || person === picked}
            onMouseDown={event => event.preventDefault()}
            onClick={() => choose(person)}
          >
            <b>{person.name}</b>
            <span class={!person.devices || isFailing(person) ? 'error-text' : ''}>
              {phonesText(person)}
            </span>
          </div>
        ))}
      </div>
      {picked && !picked.devices && (
        <p class={`small ${styles.hint}`}>
          {picked.name} has no working phone, so no push can go out. Your message is still saved in
          their Notifications list for when they open the app. They can reconnect their phone from
          Settings &gt; Phone notifications.
        </p>
      )}
      {picked && picked.devices > 0 && isFailing(picked) && (
        <p class={`small ${styles.hint}`}>
          The last delivery to {picked.name} failed ({picked.err || 'unknown'}). Their phone may
          need to be reopened.
        </p>
      )}
    </div>
  );
}
