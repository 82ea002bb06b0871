import { useEffect, useRef } from 'preact/hooks';
import { firstPictureStands } from '../core/loading/firstPicture';
import type { PageProps } from '../core/pageProps';
import { FeatureBoundary } from '../core/ui/FeatureBoundary';
import { Notice } from '../core/ui/Notice';
import { ProfilesContext } from '../core/ui/ProfilesContext';
import type { Feature } from '../domain/app/pages';
import { PAGE_SKELETON, PAGES } from './pages';

interface Props {
  page: Feature;
  isOff: boolean;
  /** It isn't known yet whether this person has the asked page. */
  isWaiting: boolean;
  /** Raised to build the open page afresh. */
  rebuilds: number;
  /** Where the page is, seen from the last one: it comes in from that side. */
  direction: 'fwd' | 'back';
  pageProps: PageProps;
}

/** The page that the app opens with doesn't slide in. */
const STANDS = { animation: 'none' };

/** One page, separate from all others: when it fails, the rest of the app goes on. */
export function PageFrame(props: Props) {
  const { page, isOff, isWaiting, rebuilds, direction, pageProps } = props;
  const key = `${page.id}:${rebuilds}`;
  const firstKey = useRef(key);
  const hasMoved = useRef(false);
  if (key !== firstKey.current) hasMoved.current = true;

  // What isn't there by now, only the database can tell.
  useEffect(firstPictureStands, []);

  const Page = PAGES[page.id]!;
  return (
    <main class="page-frame" id="page" tabIndex={-1} aria-label={page.label}>
      <div
        class="page"
        key={key}
        data-direction={direction}
        style={hasMoved.current ? undefined : STANDS}
      >
        <ProfilesContext.Provider value={pageProps.services.profiles}>
          <FeatureBoundary name={page.label} resetKey={key}>
            {isOff ? (
              <Notice
                title="⏸️ Switched off for now"
                text="This part of Trovalo is paused. It will be back soon."
              />
            ) : isWaiting ? (
              PAGE_SKELETON
            ) : (
              <Page {...pageProps} />
            )}
          </FeatureBoundary>
        </ProfilesContext.Provider>
      </div>
    </main>
  );
}
