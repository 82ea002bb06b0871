import { useEffect, useRef, useState } from 'preact/hooks';
import type { PageProps } from '../core/pageProps';
import { FeatureBoundary } from '../core/ui/FeatureBoundary';
import { routeOf, useHashRoute } from '../core/ui/useHashRoute';
import { closeOver, forgetVisit } from '../core/ui/useVisitState';
import type { AppControls } from '../domain/app/appControls';
import { buildNav } from '../domain/app/navGroups';
import { type Feature, navPages, type Viewer, visiblePages } from '../domain/app/pages';
import { hasVisibleGames } from '../games/registry';
import { AnnouncementBar } from './AnnouncementBar';
import { BottomBar } from './BottomBar';
import './frame.css';
import { loadLast, rememberPage } from './lastPages';
import { PageFrame } from './PageFrame';
import { askForPage } from './pages';
import { isHelpersPage, resolveRoute } from './resolveRoute';
import { SubTabs } from './SubTabs';
import './shell.css';
import { afterFirstPicture, quietMoment } from '../core/loading/firstPicture';
import { lazyPage } from '../core/loading/lazyPage';
import type { UncheckedResults } from './PopUps';
import { isTourReady } from './tourReady';
import { useIsWide } from './useIsWide';
import { useScrollMemory } from './useScrollMemory';
import { wideScreen } from './wideScreen';

/** Phones never fetch it. */
const Sidebar = lazyPage(
  async () => (await import('./Sidebar')).Sidebar,
  <div class="side" aria-hidden="true" />,
);
const NotificationBell = lazyPage(async () => {
  await afterFirstPicture();
  return (await import('../you/inbox/NotificationBell')).NotificationBell;
});
const LostLine = lazyPage(async () => {
  await afterFirstPicture();
  return (await import('./LostLine')).LostLine;
});
const PopUps = lazyPage(async () => {
  if (!isTourReady()) await quietMoment();
  return (await import('./PopUps')).PopUps;
});

/** What else has to be there for the first picture on this screen. */
export const prepareShell = async (): Promise<void> => {
  await askForPage(routeOf(location.hash));
  if (wideScreen().matches) await Sidebar.preload();
};

interface Props extends Omit<PageProps, 'go' | 'arg'> {
  controls: AppControls | null;
  /** A role that was taken away leaves the menu before it leaves the page that is open. */
  menuRoles: PageProps['roles'];
  /** Until the roles are known, a page that only helpers have waits. */
  knowsRoles: boolean;
}

/** Whether this page comes before or after the last one in the navigation. */
const useDirection = (place: number): 'fwd' | 'back' => {
  const last = useRef({ place, direction: 'fwd' as 'fwd' | 'back' });
  if (place !== last.current.place) {
    last.current = { place, direction: place > last.current.place ? 'fwd' : 'back' };
  }
  return last.current.direction;
};

/** Phones have no sidebar, so pages that the bar doesn't list lead back. */
function BackButton({ page, go }: { page: Feature; go(route: string): void }) {
  const isTool = page.adminOnly && !page.hub;
  if (!page.adminOnly && page.id !== 'settings') return null;
  return (
    <button
      type="button"
      class="link-btn back-btn"
      onClick={() => go(isTool ? 'admin-hub' : 'home')}
    >
      {isTool ? '‹ Back to Control room' : '‹ Back to Home'}
    </button>
  );
}

/** The frame around every page: navigation, banners and pop-ups. */
export function Shell({ controls, knowsRoles, menuRoles, ...person }: Props) {
  const { name, roles, isAdmin, services, onSignOut } = person;
  const [route, go] = useHashRoute();
  const isWide = useIsWide();
  const [rebuilds, setRebuilds] = useState(0);
  const [lastPages, setLastPages] = useState(loadLast);

  const viewer = { isOwner: isAdmin, roles };
  const pagesFor = (viewer: Viewer): Feature[] =>
    visiblePages({ ...viewer, seesGames: hasVisibleGames(viewer) }, controls);
  const pages = pagesFor(viewer);
  const listed = navPages(pagesFor({ ...viewer, roles: menuRoles }));
  const { page, arg, isOff } = resolveRoute(route, pages, viewer, controls);
  const { items, strip } = buildNav(listed, page.id, lastPages);
  const [results, setResults] = useState<UncheckedResults>();
  const direction = useDirection(pages.indexOf(page));
  const layoutKey = `${page.id}:${items.length}`;

  useEffect(() => {
    const [opened = ''] = route.split('/');
    setLastPages(last => rememberPage(last, opened));
  }, [route]);
  useScrollMemory(`${route}:${rebuilds}`);
  const rebuild = (): void => {
    // Otherwise there would be two entries for the page beneath, and "Back" would seem to do nothing.
    if (closeOver()) return;
    forgetVisit();
    setRebuilds(count => count + 1);
  };

  return (
    <div class="app">
      <button
        type="button"
        class="skip-link btn"
        onClick={() => document.getElementById('page')?.focus()}
      >
        Skip to the page
      </button>
      {isWide && (
        <Sidebar
          pages={listed}
          current={page.id}
          layoutKey={layoutKey}
          name={name}
          profiles={services.profiles}
          onSame={rebuild}
          onSignOut={onSignOut}
        />
      )}
      <div class="main">
        <AnnouncementBar banner={controls?.banner} />
        <FeatureBoundary quiet name="the bell" resetKey={page.id}>
          <NotificationBell
            {...results}
            hidden={page.id === 'notifications'}
            server={person.user.inbox}
          />
        </FeatureBoundary>
        <BackButton page={page} go={go} />
        {/* A match room has tabs of its own, and its head leads back. */}
        {page.id !== 'room' && <SubTabs strip={strip} onSame={rebuild} />}
        <PageFrame
          page={page}
          isOff={isOff}
          isWaiting={!knowsRoles && isHelpersPage(route, page)}
          rebuilds={rebuilds}
          direction={direction}
          pageProps={{ ...person, go, arg }}
        />
      </div>
      <FeatureBoundary quiet name="the helpers" resetKey={page.id}>
        <PopUps {...person} go={go} onResults={setResults} />
      </FeatureBoundary>
      <FeatureBoundary quiet name="the line">
        <LostLine />
      </FeatureBoundary>
      <BottomBar items={items} current={page.id} layoutKey={layoutKey} onSame={rebuild} />
    </div>
  );
}
