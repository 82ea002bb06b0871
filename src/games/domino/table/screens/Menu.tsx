import type { CSSProperties } from 'preact';
import { t } from '../texts/i18n';
import { TilePicture } from '../tiles/TilePicture';
import { Button } from './Button';
import { Pendant } from './Pendant';
import type { DailyState, ScreenModel } from './screenModel';

/** The tiles under the lamp: how far each one's shadow leans, how high it stands, and when it bobs. */
const HERO = [
  { tile: [6, 6], lean: 24, up: 0, wait: 0 },
  { tile: [3, 5], lean: 11, up: -10, wait: -1.2 },
  { tile: [0, 4], lean: 0, up: -16, wait: -2.6 },
  { tile: [2, 2], lean: -11, up: -10, wait: -0.6 },
  { tile: [1, 6], lean: -24, up: 0, wait: -3.4 },
] as const;

function Hero() {
  return (
    <div class="dm-hero" aria-hidden="true">
      {HERO.map(({ tile: [a, b], lean, up, wait }) => (
        <span
          key={wait}
          class="dm-tile"
          style={
            { '--lean': `${lean}deg`, '--up': `${up}px`, '--wait': `${wait}s` } as CSSProperties
          }
        >
          <TilePicture a={a} b={b} upright />
        </span>
      ))}
    </div>
  );
}

/** "Won today · Streak 3" */
const dailyNews = ({ done, res, streak }: DailyState): string => {
  const today = done && t(res === 'win' ? 'daily_done_win' : 'daily_done_loss');
  return [today, streak > 0 && t('daily_streak', { n: streak })].filter(Boolean).join(' · ');
};

export function Menu({ user, online, onExit, daily }: ScreenModel) {
  const news = dailyNews(daily);
  return (
    <div class="dm-screen dm-menu">
      <div class="dm-room" />
      <Pendant />
      <div class="dm-wrap">
        <Hero />
        <h2 class="dm-title">{t('title')}</h2>
        <p class="dm-sub">{user.name}</p>
        <div class="dm-stack">
          <Button act="bots" look="primary">
            {t('play_bots')}
          </Button>
          <Button act="daily" look="daily">
            <span>
              {t('daily')}
              {news && <small>{news}</small>}
            </span>
          </Button>
          {online && <Button act="online">{t('play_online')}</Button>}
        </div>
        <div class="dm-row">
          <Button act="rules" look="ghost">
            {t('rules')}
          </Button>
          <Button act="stats" look="ghost">
            {t('stats')}
          </Button>
          <Button act="settings" look="ghost">
            {t('settings')}
          </Button>
        </div>
        {onExit && (
          <Button act="exit" look="ghost">
            {t('back')}
          </Button>
        )}
      </div>
    </div>
  );
}
