import { useEffect } from 'preact/hooks';
import { DominoMeta } from '../../stats';
import { DailyPanel } from '../panels/DailyPanel';
import { SettingsPanel } from '../panels/SettingsPanel';
import { StatsPanel } from '../panels/StatsPanel';
import { TutorialPanel } from '../panels/TutorialPanel';
import { Button } from '../screens/Button';
import { Menu } from '../screens/Menu';
import { SetupScreen } from '../screens/SetupScreen';
import type { DailyState, ScreenModel } from '../screens/screenModel';
import { t } from '../texts/i18n';
import { friends } from './friends';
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

const AGAIN_MS = 3_000;

/** Shown while a room is still on its way. */
function Loading({ shell }: { shell: Shell }) {
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    let isGone = false;
    const fetch = async (): Promise<void> => {
      const screens = friends.here ?? (await friends.fetch());
      if (isGone) return;
      if (screens) shell.set({});
      else timer = setTimeout(fetch, AGAIN_MS);
    };
    if (!friends.here && shell.room.mode !== 'local') void fetch();
    return () => {
      isGone = true;
      clearTimeout(timer);
    };
  }, []);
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
}

/** The screen before a table; the table itself is a separate element. */
export function Screen({ shell }: { shell: Shell }) {
  const { view, snapshot } = shell.state;
  const screens = friends.here;
  switch (view) {
    case 'menu':
      return <Menu {...modelOf(shell)} />;
    case 'online':
      return screens ? <screens.OnlineMenu {...modelOf(shell)} /> : <Loading shell={shell} />;
    case 'setup':
      return <SetupScreen {...modelOf(shell)} />;
    case 'lobby':
      if (snapshot && screens) {
        const { pub, offline } = snapshot;
        const { uid } = shell.user;
        return <screens.Lobby pub={pub} uid={uid} canShare={canShare()} isLost={offline} />;
      }
      return <Loading shell={shell} />;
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
