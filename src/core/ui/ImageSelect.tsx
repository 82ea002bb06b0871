import { useEffect, useRef, useState } from 'preact/hooks';
import { ClubBadge } from './ClubBadge';
import './ImageSelect.css';
import { PlayerPhoto } from './PlayerPhoto';
import { useBackCloses } from './useBackCloses';

export interface ImageOption {
  value: string | number;
  label: string;
  sub?: string;
  kind?: 'club' | 'player';
  image?: string | null;
}

interface Props {
  options: readonly ImageOption[];
  value?: string | number | null;
  onChange(value: string): void;
  placeholder?: string;
  label?: string;
  disabled?: boolean;
  /** The size of the pictures, in px. */
  size?: number;
}

function OptionPicture({ option, size }: { option: ImageOption; size: number }) {
  const { kind, image, value, label } = option;
  // The name is beside the picture.
  return (
    <span aria-hidden="true">
      {kind === 'club' ? (
        <ClubBadge src={image} id={value} name={label} size={size} />
      ) : (
        <PlayerPhoto src={image} name={label} size={size} />
      )}
    </span>
  );
}

/** Moves the focus up or down a list; returns whether the key was meant for that. */
const moveFocus = (list: HTMLElement, key: string): boolean => {
  const step = { ArrowDown: 1, ArrowUp: -1 }[key];
  if (!step) return false;
  const items = [...list.querySelectorAll<HTMLElement>('[role="option"]')];
  const place = items.indexOf(document.activeElement as HTMLElement);
  items[(place + step + items.length) % items.length]?.focus();
  return true;
};

/** A dropdown whose options show a crest or a face. */
export function ImageSelect({
  options,
  value,
  onChange,
  placeholder = 'Choose…',
  label,
  disabled = false,
  size = 30,
}: Props) {
  const [isOpen, setOpen] = useState(false);
  const whole = useRef<HTMLDivElement>(null);
  const button = useRef<HTMLButtonElement>(null);
  const isChosen = (option: ImageOption): boolean => String(option.value) === String(value);
  const chosen = options.find(isChosen);

  useEffect(() => {
    if (!isOpen) return;
    const closeOutside = ({ target }: Event): void => {
      if (!whole.current?.contains(target as Node)) setOpen(false);
    };
    document.addEventListener('pointerdown', closeOutside);
    whole.current?.querySelector<HTMLElement>('[role="option"].on, [role="option"]')?.focus();
    return () => document.removeEventListener('pointerdown', closeOutside);
  }, [isOpen]);

  const close = (): void => {
    setOpen(false);
    button.current?.focus();
  };
  useBackCloses(isOpen ? close : null, { byEscape: true });

  return (
    <div class="isel" ref={whole}>
      <button
        ref={button}
        type="button"
        class="input isel-btn"
        aria-haspopup="listbox"
        aria-expanded={isOpen}
        disabled={disabled}
        onClick={() => setOpen(!isOpen)}
      >
        {label && <span class="visually-hidden">{label}: </span>}
        {chosen ? (
          <>
            <OptionPicture option={chosen} size={size} />
            <span class="isel-name">
              {chosen.label}
              {chosen.sub && <small class="muted"> · {chosen.sub}</small>}
            </span>
          </>
        ) : (
          <span class="isel-name muted">{placeholder}</span>
        )}
        <span aria-hidden="true">▾</span>
      </button>
      {isOpen && (
        <div
          class="isel-list"
          role="listbox"
          aria-label={label}
          tabIndex={-1}
          onKeyDown={event => {
            if (moveFocus(event.currentTarget, event.key)) event.preventDefault();
          }}
        >
          {!options.length && <p class="muted">Nothing to choose yet</p>}
          {options.map(option => (
            <button
              key={option.value}
              type="button"
              role="option"
              class={isChosen(option) ? 'on' : ''}
              aria-selected={isChosen(option)}
              onClick={() => {
                onChange(String(option.value));
                close();
              }}
            >
              <OptionPicture option={option} size={size} />
              <span class="isel-name">
                {option.label}
                {option.sub && <small class="muted">{option.sub}</small>}
              </span>
            </button>
          ))}
        </div>
      )}
    </div>
  );
}
