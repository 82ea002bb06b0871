import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { AskFirst } from './AskFirst';

interface Props {
  /** Names what would be lost. */
  question: string;
  yes: string;
  onYes(): Promise<unknown>;
  class?: string;
  disabled?: boolean;
  children: ComponentChildren;
}

/** A button for something that can't be undone. A tap replaces it with the question. */
export function AskedButton({ question, yes, onYes, class: className = 'btn', ...rest }: Props) {
  const [isAsking, ask] = useState(false);
  const close = (): void => ask(false);
  return isAsking ? (
    <AskFirst question={question} yes={yes} onYes={() => onYes().then(close)} onNo={close} />
  ) : (
    <button type="button" class={className} {...rest} onClick={() => ask(true)} />
  );
}
