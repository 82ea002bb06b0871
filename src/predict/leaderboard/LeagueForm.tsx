import type { InputHTMLAttributes } from 'preact';
import { useState } from 'preact/hooks';

interface Props {
  title: string;
  action: string;
  /** The field's name, and whatever else it needs. */
  field: InputHTMLAttributes<HTMLInputElement> & { 'aria-label': string };
  /** Answers what is kept of a typed text. */
  clean?(typed: string): string;
  isReady(text: string): boolean;
  isBusy: boolean;
  /** Answers whether it worked; the field keeps its text when it did not. */
  onSubmit(text: string): Promise<boolean>;
}

/** A way into a friends' league: one field and its button. */
export function LeagueForm(props: Props) {
  const { title, action, field, clean = text => text, isReady, isBusy, onSubmit } = props;
  const [text, setText] = useState('');
  return (
    <form
      class="card league-form"
      onSubmit={async event => {
        event.preventDefault();
        if (await onSubmit(text)) setText('');
      }}
    >
      <h2>{title}</h2>
      <div class="league-entry">
        <input
          class="input"
          autocomplete="off"
          {...field}
          value={text}
          onInput={event => {
            const typed = clean(event.currentTarget.value);
            // Characters that were dropped must leave the field even when the kept text stays the same.
            event.currentTarget.value = typed;
            setText(typed);
          }}
        />
        <button type="submit" class="btn primary" disabled={isBusy || !isReady(text)}>
          {action}
        </button>
      </div>
    </form>
  );
}
