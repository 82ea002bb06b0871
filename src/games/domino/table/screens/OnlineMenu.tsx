/*
 * Draws the menu that leads to an online table: create a room, take a quick match if the model
 * offers one, or type a code and join. No handler is attached here; the buttons name an act and
 * the code field is marked with data-input. What was typed comes back in through the model's code.
 */
import { t } from '../texts/i18n';
import { Button } from './Button';
import { Pendant } from './Pendant';
import type { ScreenModel } from './screenModel';

/**
 * Limits what a player can type. A value set by the program isn't cut by maxLength.
 */
const CODE_LENGTH = 8;

/** The ways to a table with friends. */
export function OnlineMenu({ resume, quick, code }: ScreenModel) {
  // An open room adds its notice and takes the primary look from the create button, so that only
  // going back stands out.
  return (
    <div class="dm-screen">
      <Pendant />
      <div class="dm-wrap middle">
        <h2 class="dm-title smaller">{t('play_online')}</h2>
        {resume && (
          <div class="dm-notice" role="status">
            <p>{t('err_already_in_room')}</p>
            <Button act="resume" look="primary">
              {t('go_back_room')} · {resume.code}
            </Button>
          </div>
        )}
        <div class="dm-stack">
          <Button act="create" look={resume ? undefined : 'primary'}>
            {t('create_room')}
          </Button>
          {quick && <Button act="quick">{t('quick_match')}</Button>}
        </div>
        <label class="dm-field">
          <span>{t('room_code')}</span>
          <input
            class="dm-input code"
            type="text"
            dir="ltr"
            data-input="code"
            maxLength={CODE_LENGTH}
            placeholder={t('enter_code')}
            autocapitalize="characters"
            autocomplete="off"
            spellcheck={false}
            enterkeyhint="go"
            value={code}
          />
        </label>
        <div class="dm-stack">
          <Button act="join">{t('join_room')}</Button>
          <Button act="menu" look="ghost">
            {t('back')}
          </Button>
        </div>
      </div>
    </div>
  );
}
