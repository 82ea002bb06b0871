/*
 * Draws the form for a new table, against bots or for an online room, from the kind and the setup
 * in the model. Each question is a row of buttons that carry their field and value as text. No
 * click is handled here, so a choice looks pressed only once a changed setup is passed in. Seats
 * are asked for in solo mode only; pace, turn time and filling up with bots only online.
 */
import { BANTER } from '../../talk/counts';
import { PACE } from '../../timings';
import { BOT_LEVELS } from '../../types';
import { type TextName, t } from '../texts/i18n';
import { Button } from './Button';
import type { ScreenModel, Setup } from './screenModel';

/**
 * The value ends up as text in data-v, so whoever reads the button gets "true" or "30" and has to
 * turn it back into the type of the field.
 */
type Choice = readonly [value: string | number | boolean, label: string];

interface SegmentsProps {
  /**
   * Written to data-seg, the only mark on the row that tells which field its buttons belong to.
   */
  field: keyof Setup;
  label: TextName;
  /**
   * Compared as text, so 4 and "4" press the same button. A value that isn't among the choices
   * leaves the whole row unpressed.
   */
  chosen: unknown;
  /**
   * The values must differ within a row, as they are the keys of the buttons too.
   */
  choices: readonly Choice[];
}

/** One choice out of a few. The game reads the value off the button. */
function Segments({ field, label, chosen, choices }: SegmentsProps) {
  const name = t(label);
  return (
    <fieldset class="dm-field">
      <legend>{name}</legend>
      <div class="dm-seg" data-seg={field}>
        {choices.map(([value, words]) => (
          <button
            key={value}
            type="button"
            data-v={String(value)}
            aria-pressed={String(value) === String(chosen)}
          >
            {words}
          </button>
        ))}
      </div>
    </fieldset>
  );
}

/**
 * Teams mode hides this row, but nothing here changes setup.seats when that happens.
 */
const SEATS = [2, 3, 4];
/**
 * The 30 seconds of FIRST_SETUP have to stay in this list, or the row would start with nothing
 * pressed.
 */
const TURN_SECONDS = [20, 30, 45, 60];

/**
 * The cast turns off the check of the text's name, so a text must exist for each value: "teams"
 * with the prefix "mode_" asks for mode_teams, while the bot levels, without a prefix, are text
 * names themselves.
 */
const asChoices = <Value extends string>(values: readonly Value[], prefix = ''): Choice[] =>
  values.map(value => [value, t(`${prefix}${value}` as TextName)]);

/** What kind of table it is going to be. */
export function SetupScreen({ kind, setup }: ScreenModel) {
  const isOnline = kind === 'online';
  return (
    <div class="dm-screen">
      <div class="dm-wrap middle">
        <h2 class="dm-title smaller">{t(isOnline ? 'create_room' : 'play_bots')}</h2>
        {!isOnline && <p class="dm-note">{t('single_note')}</p>}
        <Segments
          field="mode"
          label="mode"
          chosen={setup.mode}
          choices={asChoices(['teams', 'solo'], 'mode_')}
        />
        {setup.mode === 'solo' && (
          <Segments
            field="seats"
            label="players"
            chosen={setup.seats}
            choices={SEATS.map(seats => [seats, String(seats)])}
          />
        )}
        <Segments
          field="botLevel"
          label="bot_level"
          chosen={setup.botLevel}
          choices={asChoices(BOT_LEVELS)}
        />
        <Segments
          field="direction"
          label="direction"
          chosen={setup.direction}
          choices={asChoices(['cw', 'ccw'], 'dir_')}
        />
        <Segments
          field="banter"
          label="banter"
          chosen={setup.banter}
          choices={asChoices(Object.keys(BANTER), 'banter_')}
        />
        <p class="dm-note" aria-live="polite">
          {t(`banter_${setup.banter}_hint`)}
        </p>
        {isOnline && (
          <>
            <Segments
              field="pace"
              label="game_speed"
              chosen={setup.pace}
              choices={asChoices(Object.keys(PACE), 'pace_')}
            />
            <Segments
              field="turnSeconds"
              label="turn_time"
              chosen={setup.turnSeconds}
              choices={TURN_SECONDS.map(seconds => [seconds, `${seconds} ${t('seconds')}`])}
            />
            <Segments
              field="fillBots"
              label="fill_bots"
              chosen={setup.fillBots}
              choices={[
                [true, t('yes')],
                [false, t('no')],
              ]}
            />
          </>
        )}
        <div class="dm-stack end">
          <Button act="go" look="primary">
            {t(isOnline ? 'create_room' : 'start')}
          </Button>
          <Button act="back" look="ghost">
            {t('back')}
          </Button>
        </div>
      </div>
    </div>
  );
}
