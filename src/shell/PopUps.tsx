import type { PageProps } from '../core/pageProps';
import { lazyPage } from '../core/staleGuard';
import { FeatureBoundary } from '../core/ui/FeatureBoundary';
import { audienceLevel } from '../domain/audience';
import { InstallBanner } from './InstallBanner';
import { useResultsPopup } from './useResultsPopup';
import { useWhatsNew } from './useWhatsNew';

const WhatsNew = lazyPage(() => import('../alerts/WhatsNew'));
const ResultsPopup = lazyPage(() => import('../predict/ResultsPopup'));
const QuickPredict = lazyPage(async () => (await import('../predict/QuickPredict')).QuickPredict);

type Props = Omit<PageProps, 'arg' | 'onSignOut'>;

/** Everything that may open over a page. At most one of them opens by itself at a time. */
export function PopUps({ name, user, roles, isAdmin, services, go }: Props) {
  const level = audienceLevel(isAdmin, roles);
  const news = useWhatsNew(name, level);
  const results = useResultsPopup(name, user, news.mode !== null);
  return (
    <FeatureBoundary name="the pop-ups">
      <InstallBanner />
      {news.mode && (
        <WhatsNew
          lastSeen={news.lastSeen}
          all={news.mode === 'all'}
          level={level}
          onClose={news.close}
        />
      )}
      {results.isOpen && (
        <ResultsPopup
          rows={results.rows}
          fresh={results.fresh}
          user={user}
          onClose={results.close}
          go={go}
        />
      )}
      <QuickPredict matchesRepo={services.matches} repo={services.repo} user={user} name={name} />
    </FeatureBoundary>
  );
}
