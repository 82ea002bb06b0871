import type { ComponentChildren } from 'preact';

interface Props {
  /** What the game does when it is pressed. */
  act: string;
  look?: 'primary' | 'ghost' | 'daily' | 'ghost small' | 'ghost small dm-x' | 'small';
  /** The seat that it is about. */
  seat?: number;
  label?: string;
  isDisabled?: boolean;
  /** Gets the focus when its panel opens. */
  isFirst?: boolean;
  children: ComponentChildren;
}

/** A button of the game. The game hears presses on all of them in one place, by their `data-act`. */
export function Button({ act, look, seat, label, isDisabled, isFirst, children }: Props) {
  return (
    <button
      type="button"
      class={look ? `dm-btn ${look}` : 'dm-btn'}
      data-act={act}
      data-seat={seat}
      data-first={isFirst}
      aria-label={label}
      disabled={isDisabled}
    >
      {children}
    </button>
  );
}
