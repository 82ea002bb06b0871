import type { CSSProperties } from 'preact';
import { useEffect } from 'preact/hooks';
import { Button } from '../screens/Button';
import { botLang, pace, replies, talk } from '../settings/choices';
import { gfx } from '../settings/graphics';
import { acc, ctrl, HAND_ORDERS } from '../settings/records';
import { soundSettings } from '../settings/sound';
import { DominoI18n, type TextName, t } from '../texts/i18n';
import { Panel } from './Panel';

const LANG_NAMES: Readonly<Record<string, string>> = { en: 'English', ar: 'العربية' };

export const langName = (lang: string): string => LANG_NAMES[lang] ?? lang.toUpperCase();

interface RowProps {
  label: TextName;
  act: string;
}

/** A switch that also says in words how it is set. */
function Toggle({ label, act, isOn }: RowProps & { isOn: boolean }) {
  return (
    <div class="dm-set">
      <span id={`dm-l-${act}`}>{t(label)}</span>
      <button
        type="button"
        id={`dm-c-${act}`}
        class="dm-toggle"
        data-act={act}
        aria-pressed={isOn}
        aria-labelledby={`dm-l-${act} dm-c-${act}`}
      >
        <span>{t(isOn ? 'yes' : 'no')}</span>
      </button>
    </div>
  );
}

type Option = readonly [value: string, words: string];

function Pick({ label, act, chosen, options }: RowProps & { chosen: string; options: Option[] }) {
  return (
    <label class="dm-set">
      <span>{t(label)}</span>
      <select class="dm-pick" data-input={act} value={chosen}>
        {options.map(([value, words]) => (
          <option key={value} value={value} selected={value === chosen}>
            {words}
          </option>
        ))}
      </select>
    </label>
  );
}

const named = (values: readonly string[], prefix: string): Option[] =>
  values.map(value => [value, t(`${prefix}${value}` as TextName)]);

function Volume() {
  const percent = Math.round(soundSettings.volume * 100);
  return (
    <label class="dm-set">
      <span>{t('volume')}</span>
      <input
        class="dm-slide"
        type="range"
        min="0"
        max="100"
        data-input="vol"
        value={percent}
        style={{ '--part': `${percent}%` } as CSSProperties}
      />
    </label>
  );
}

const RULES_ID = 'dm-rules';

const showRules = (): void => document.getElementById(RULES_ID)?.scrollIntoView({ block: 'start' });

/** The game's settings as they are stored, with the rules and keys below. */
export function SettingsPanel({ atRules }: { atRules?: boolean }) {
  const langs = DominoI18n.langs();
  useEffect(() => {
    if (atRules) showRules();
  }, []);
  return (
    <Panel
      name="settings"
      title={t('settings')}
      look="tall"
      foot={
        <Button act="closeov" look="primary" isFirst>
          {t('close')}
        </Button>
      }
    >
      <Toggle label="sound" act="mute" isOn={!soundSettings.muted} />
      <Volume />
      <Pick
        label="game_speed"
        act="pace"
        chosen={pace.get()}
        options={named(pace.list(), 'pace_')}
      />
      <Pick
        label="graphics"
        act="gfx"
        chosen={gfx.own || 'auto'}
        options={named(['auto', ...gfx.list()], 'gfx_')}
      />
      <Pick
        label="hand_order"
        act="handorder"
        chosen={ctrl.order}
        options={named(HAND_ORDERS, 'hand_')}
      />
      <Pick
        label="play_by"
        act="playmode"
        chosen={ctrl.play}
        options={named(ctrl.plays(), 'play_')}
      />
      <Toggle label="magnify" act="magnify" isOn={ctrl.magnify} />
      <Toggle label="set_askopen" act="askopen" isOn={ctrl.askopen} />
      <Pick
        label="set_size"
        act="accsize"
        chosen={acc.size}
        options={named(acc.sizes(), 'size_')}
      />
      <Toggle label="set_cb" act="acccb" isOn={acc.cb} />
      <Toggle label="set_lefty" act="acclefty" isOn={acc.lefty} />
      <Toggle label="set_last" act="acclast" isOn={acc.last} />
      <div class="dm-set">
        <span>{t('set_tutorial')}</span>
        <Button act="tutorial" look="small" label={`${t('show_btn')}: ${t('set_tutorial')}`}>
          {t('show_btn')}
        </Button>
      </div>
      <Toggle label="talk" act="talk" isOn={talk.on} />
      <Toggle label="replies" act="replies" isOn={replies.on} />
      <Pick
        label="bot_lang"
        act="botlang"
        chosen={botLang.code}
        options={[['', t('bot_lang_same')], ...langs.map((lang): Option => [lang, langName(lang)])]}
      />
      <Toggle label="vibration" act="haptics" isOn={soundSettings.haptics} />
      <Pick
        label="language"
        act="lang"
        chosen={DominoI18n.lang}
        options={langs.map(lang => [lang, lang.toUpperCase()])}
      />
      <h3 id={RULES_ID}>{t('rules')}</h3>
      <p class="dm-rules">{t('rules_text')}</p>
      <h3>{t('keys')}</h3>
      <p class="dm-rules">{t('keys_text')}</p>
    </Panel>
  );
}
