import { useEffect, useLayoutEffect, useState } from 'preact/hooks';
import { lazyPage } from '../core/loading/lazyPage';
import { preloadWhenIdle } from '../core/loading/preloadWhenIdle';
import { useIsAboutToSave, useIsScreenFilled } from '../core/page/fillsScreen';
import type { PageProps } from '../core/pageProps';
import { FeatureBoundary } from '../core/ui/FeatureBoundary';
import { Float } from '../core/ui/Float';
import { FloatFailure } from '../core/ui/FloatFailure';
import { audienceLevel } from '../domain/app/audience';
import { settledRows } from '../domain/picks/resultStats';
import { QuickPredict } from '../predict/QuickPredict';
import { useQuickPredict } from '../predict/quick/useQuickPredict';
import { AndroidUpdateBanner } from '../you/prompts/AndroidUpdateBanner';
import { BatteryPrompt } from '../you/prompts/BatteryPrompt';
import { PushPrompt } from '../you/prompts/PushPrompt';
import { PushStopped } from '../you/prompts/PushStopped';
import { useAlertPromptDue } from '../you/prompts/useAlertPrompt';
import { useAppUpdateDue } from '../you/prompts/useAppUpdate';
import { useBatteryPromptDue } from '../you/prompts/useBatteryPrompt';
import { usePushRepair } from '../you/prompts/usePushRepair';
import { DeniedBanner } from './DeniedBanner';
import { InstallBanner, useInstallOffer } from './InstallBanner';
import { UpdateBanner, useNewBuild } from './UpdateBanner';
import { useOpenInTurn, useResultsPopup } from './useResultsPopup';
import { useSystemCheckWindow } from './useSystemCheckWindow';
import { useTour } from './useTour';
import { useTurn } from './useTurn';
import { useWhatsNew } from './useWhatsNew';

const Tour = lazyPage(() => import('../you/tour/Tour'));
const WhatsNew = lazyPage(() => import('../you/WhatsNew'));
const LiveAlerts = lazyPage(async () => (await import('../match/alerts/LiveAlerts')).LiveAlerts);
const RoomReminders = lazyPage(
  async () => (await import('../match/alerts/RoomReminders')).RoomReminders,
);
const ResultsPopup = lazyPage(() => import('../predict/ResultsPopup'));
const SystemCheck = lazyPage(() => import('../health/check/SystemCheck'));

const FAILURE_MS = 5000;

/** What the bell says about them, and what a tap on it does. */
export interface UncheckedResults {
  unchecked: number;
  /** Missing before the first result. */
  onOpen?(): void;
}

interface Props extends Omit<PageProps, 'arg' | 'onSignOut'> {
  onResults(results: UncheckedResults): void;
}

/** Everything that may open over a page by itself, one at a time, and what the person opened there. */
export function PopUps({ name, user, roles, isAdmin, services, go, onResults }: Props) {
  const results = useResultsPopup(name, user);
  const level = audienceLevel(isAdmin, roles);
  const tour = useTour(name, services.profiles, go);
  const news = useWhatsNew(name, level);
  const quick = useQuickPredict({ matchesRepo: services.matches, repo: services.repo, user, name });
  const isNewBuild = useNewBuild();
  const offer = useInstallOffer();
  const { push } = services;
  const stopped = usePushRepair(push, name);
  const android = useAppUpdateDue(services.matches);
  const alerts = useAlertPromptDue(push, name);
  const battery = useBatteryPromptDue();
  const check = useSystemCheckWindow();
  const isScreenFilled = useIsScreenFilled();
  const isAboutToSave = useIsAboutToSave();
  const { over, strip: turn } = useTurn(
    {
      tour: tour.reason === 'newcomer',
      news: news.mode === 'auto',
      results: results.isDue,
      quick: quick.isDue,
      pushStopped: stopped.due,
      androidApp: android.due !== null,
      alerts: alerts.due !== null,
      battery: battery.due,
      install: offer !== null,
    },
    isScreenFilled ||
      check.isOpen ||
      results.isOpen ||
      news.mode === 'all' ||
      tour.reason === 'asked',
  );
  // Several rows of picks need the space, and must not move under the thumb.
  const isPicking = turn === 'quick' && !quick.isFolded;
  useOpenInTurn(over === 'results', () => results.open());
  useLayoutEffect(
    () =>
      onResults({
        unchecked: results.fresh.length,
        onOpen: settledRows(results.rows).length ? results.open : undefined,
      }),
    [results],
  );
  // The bell opens the results as well, and on a slow line nobody should have to tap twice.
  const hasPicks = results.rows.length > 0;
  useEffect(() => (hasPicks ? preloadWhenIdle([ResultsPopup]) : undefined), [hasPicks]);

  const [failure, say] = useState('');
  useEffect(() => {
    const timer = setTimeout(say, FAILURE_MS, '');
    return () => clearTimeout(timer);
  }, [failure]);
  /** A window whose file doesn't come is closed, so that the next tap tries again. */
  const orSay = (window: string, close: () => void) => (): void => {
    close();
    // Nobody misses a window that would have opened by itself.
    if (!over) say(`Could not open ${window}. Try again.`);
  };

  const offerOf = () => {
    switch (turn) {
      case 'pushStopped':
        return <PushStopped push={push} name={name} onClose={stopped.close} />;
      case 'androidApp':
        return android.due && <AndroidUpdateBanner update={android.due} onClose={android.putOff} />;
      case 'alerts':
        return (
          alerts.due && (
            <PushPrompt kind={alerts.due} push={push} name={name} onClose={alerts.putOff} />
          )
        );
      case 'battery':
        return <BatteryPrompt onClose={battery.putOff} />;
      case 'install':
        return offer && <InstallBanner offer={offer} />;
      default:
        return null;
    }
  };

  return (
    <>
      <Float at="top">
        <DeniedBanner />
        <FeatureBoundary quiet name="live alerts">
          <LiveAlerts
            matchesRepo={services.matches}
            user={user}
            celebrations={services.celebrations}
            social={services.social}
            name={name}
          />
        </FeatureBoundary>
      </Float>
      <Float at="foot">
        <FeatureBoundary quiet name="room reminders">
          <RoomReminders matchesRepo={services.matches} user={user} isWaiting={isPicking} />
        </FeatureBoundary>
        {turn === 'quick' && (
          <FeatureBoundary quiet name="quick predict">
            <QuickPredict {...quick} />
          </FeatureBoundary>
        )}
        {!isAboutToSave && offerOf()}
        {isNewBuild && !isPicking && <UpdateBanner />}
      </Float>
      <FloatFailure text={failure} />
      {check.isOpen && (
        <FeatureBoundary
          quiet
          name="the System check"
          onFailed={orSay('the System check', check.close)}
        >
          <SystemCheck services={services} name={name} onClose={check.close} />
        </FeatureBoundary>
      )}
      {(over === 'tour' || tour.reason === 'asked') && (
        <FeatureBoundary
          quiet
          name="the welcome tour"
          onFailed={orSay('the welcome tour', tour.close)}
        >
          <Tour
            services={services}
            name={name}
            isReplay={tour.reason === 'asked'}
            onClose={tour.close}
          />
        </FeatureBoundary>
      )}
      {(news.mode === 'all' || over === 'news') && (
        <FeatureBoundary quiet name="What’s new" onFailed={orSay('What’s new', news.giveUp)}>
          <WhatsNew
            lastSeen={news.lastSeen}
            all={news.mode === 'all'}
            level={level}
            onClose={news.close}
          />
        </FeatureBoundary>
      )}
      {results.isOpen && (
        <FeatureBoundary
          quiet
          name="the results"
          onFailed={orSay('the results', () => results.close([]))}
        >
          <ResultsPopup
            rows={results.rows}
            fresh={results.fresh}
            user={user}
            onClose={results.close}
            go={go}
          />
        </FeatureBoundary>
      )}
    </>
  );
}
