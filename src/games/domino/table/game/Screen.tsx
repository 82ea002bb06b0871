import { DominoMeta } from '../../stats';
import { DailyPanel } from '../panels/DailyPanel';
import { SettingsPanel } from '../panels/SettingsPanel';
import { StatsPanel } from '../panels/StatsPanel';
import { TutorialPanel } from '../panels/TutorialPanel';
import { Button } from '../screens/Button';
import { Lobby } from '../screens/Lobby';
import { Menu } from '../screens/Menu';
import { OnlineMenu } from '../screens/OnlineMenu';
import { SetupScreen } from '../screens/SetupScreen';
import type { DailyState, ScreenModel } from '../screens/screenModel';
import { t } from '../texts/i18n';
import { canShare } from './invite';
import type { Shell } from './shell';

const dailyState = (): DailyState => ({
  done: DominoMeta.doneToday(),
  res: DominoMeta.get().daily.res,
  streak: DominoMeta.streakNow(),
});

const modelOf = ({ user, options, state }: Shell): ScreenModel => ({
  user,
  online: Boolean(options.transport),
  onExit: Boolean(options.onExit),
  quick: Boolean(options.transport?.quickMatch),
  code: state.code,
  setup: state.setup,
  kind: state.kind,
  resume: state.resume,
  daily: dailyState(),
});

/** The screen before a table; the table itself stands beside it. */
export function Screen({ shell }: { shell: Shell }) {
  const { view, snapshot } = shell.state;
  switch (view) {
    case 'menu':
      return <Menu {...modelOf(shell)} />;
    case 'online':
      return <OnlineMenu {...modelOf(shell)} />;
    case 'setup':
      return <SetupScreen {...modelOf(shell)} />;
    case 'lobby':
      if (snapshot) {
        const { pub, offline } = snapshot;
        return <Lobby pub={pub} uid={shell.user.uid} canShare={canShare()} isLost={offline} />;
      }
      return (
        <div class="dm-screen">
          <div class="dm-wrap middle">
            <p class="dm-sub" role="status">
              {t('loading')}
            </p>
            <div class="dm-stack">
              <Button act="leave" look="ghost">
                {t('leave')}
              </Button>
            </div>
          </div>
        </div>
      );
    case 'game':
      return null;
  }
}

/** What lies over the game, or nothing. */
export function OpenPanels({ shell }: { shell: Shell }) {
  const { panel } = shell.state;
  switch (panel?.name) {
    case 'settings':
      return <SettingsPanel atRules={panel.atRules} />;
    case 'stats':
      return <StatsPanel {...DominoMeta.get()} streak={DominoMeta.streakNow()} />;
    case 'daily':
      return <DailyPanel {...dailyState()} best={DominoMeta.get().daily.best} />;
    case 'tutorial':
      return <TutorialPanel step={panel.step} />;
    default:
      return null;
  }
}
