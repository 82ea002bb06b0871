/*
 * Offers the emojis and ready phrases as buttons and sends the id of the tapped one to the referee
 * as an emote command.
 */
import { useLayoutEffect } from 'preact/hooks';
import { EMOJIS, PHRASES } from '../../emotes';
import type { TableDesk } from '../tableState';
import { t } from '../texts/i18n';
import { usePanelFocus } from './usePanelFocus';

export function EmoteMenu({ desk }: { desk: TableDesk }) {
  const { panel, close, onKeyDown } = usePanelFocus<HTMLFieldSetElement>(desk);
  // Runs once, before the first paint, so the keyboard starts on the first emoji.
  useLayoutEffect(() => panel.current?.querySelector('button')?.focus(), []);
  // Closes without waiting for the answer; `sendCommand` itself tells of a refusal.
  const send = (id: string): void => {
    close();
    void desk.sendCommand({ type: 'emote', id });
  };
  return (
    <fieldset ref={panel} class="dm-emotes" aria-label={t('emotes')} onKeyDown={onKeyDown}>
      {Object.entries(EMOJIS).map(([id, emoji]) => (
        <button key={id} type="button" class="emoji" aria-label={id} onClick={() => send(id)}>
          {emoji}
        </button>
      ))}
      {PHRASES.map(id => (
        <button key={id} type="button" onClick={() => send(id)}>
          {t(`e_${id}`)}
        </button>
      ))}
    </fieldset>
  );
}
