import { DominoMeta } from '../../stats';
import type { DailyRecord, DominoStats } from '../../types';
import { Button } from '../screens/Button';
import { type TextName, t } from '../texts/i18n';
import { Panel } from './Panel';

interface Props {
  stats: DominoStats;
  daily: DailyRecord;
  /** The run of daily wins that can still go on. */
  streak: number;
}

/** What this device remembers of its player's games. */
export function StatsPanel({ stats, daily, streak }: Props) {
  const { games, gamesWon } = stats;
  const figures: [TextName, number | string][] = [
    ['st_games', games],
    ['st_wins', gamesWon],
    ['st_rate', games ? `${Math.round((gamesWon / games) * 100)}%` : '–'],
    ['st_streak', stats.streak],
    ['st_best', stats.best],
    ['st_rounds', stats.roundsWon],
    ['st_dom', stats.dominoWins],
    ['st_block', stats.blockWins],
  ];
  const { ids } = DominoMeta;
  return (
    <Panel
      name="stats"
      title={t('stats_title')}
      look="tall"
      foot={
        <Button act="closeov" look="primary" isFirst>
          {t('close')}
        </Button>
      }
    >
      <dl class="dm-figures">
        {figures.map(([label, figure]) => (
          <div key={label}>
            <dt>{t(label)}</dt>
            <dd>{figure}</dd>
          </div>
        ))}
      </dl>
      <h3>{t('daily_title')}</h3>
      <p>{t('daily_streak_line', { n: streak, b: daily.best })}</p>
      <h3>
        {t('st_ach')} · {Object.keys(stats.ach).length}/{ids.length}
      </h3>
      <ul class="dm-achs">
        {ids.map(id => {
          const isEarned = Object.hasOwn(stats.ach, id);
          return (
            <li key={id} class={isEarned ? 'on' : undefined}>
              <i aria-hidden="true">{isEarned ? '★' : '☆'}</i>
              <span>
                <b>{t(`ach_${id}`)}</b>
                <small>{t(`ach_${id}_d`)}</small>
              </span>
            </li>
          );
        })}
      </ul>
      <p class="dm-fine">{t('st_note')}</p>
    </Panel>
  );
}
