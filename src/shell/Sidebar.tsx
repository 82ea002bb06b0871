import { useEffect, useRef } from 'preact/hooks';
import { useBrand } from '../core/look/brandDisplay';
import { raiseRequest } from '../core/page/requests';
import { useLoaded } from '../core/page/useLoaded';
import { Avatar } from '../core/ui/Avatar';
import { InstallButton } from '../core/ui/InstallButton';
import { useNavIndicator } from '../core/ui/navIndicator';
import type { ProfileReader } from '../core/ui/ProfilesContext';
import { OPEN_NEWS_EVENT, PROFILE_SAVED_EVENT } from '../domain/app/appEvents';
import { brandLogoUrl } from '../domain/app/brand';
import type { Feature } from '../domain/app/pages';
import type { ProfileRecord } from '../domain/people/profile';
import { NavIcon } from './NavIcon';

interface Props {
  pages: readonly Feature[];
  current: string;
  /** Changes whenever the marked link may have moved. */
  layoutKey: string;
  name: string;
  profiles: ProfileReader;
  /** Called when the open page is chosen again. */
  onSame(): void;
  onSignOut(): void;
}

/** The person's own profile, fetched again whenever they have saved it. */
const useOwnProfile = (profiles: ProfileReader, name: string): ProfileRecord | null => {
  const { value, reload } = useLoaded(() => profiles.fetch(name), [profiles, name]);
  useEffect(() => {
    window.addEventListener(PROFILE_SAVED_EVENT, reload);
    return () => window.removeEventListener(PROFILE_SAVED_EVENT, reload);
  }, []);
  return value ?? null;
};

/** The navigation of wide screens: every page by its name. */
export function Sidebar(props: Props) {
  const { pages, current, layoutKey, name, profiles, onSame, onSignOut } = props;
  const brand = useBrand();
  const profile = useOwnProfile(profiles, name);
  const links = useRef<HTMLDivElement>(null);
  useNavIndicator(links, layoutKey);
  const sections = [...new Set(pages.map(page => page.section))];

  return (
    <nav class="side" aria-label="Sidebar">
      <div class="side-brand">
        <img src={brandLogoUrl(brand)} alt="" width="34" height="34" />
        <span>{brand.name}</span>
      </div>
      <div class="side-links" ref={links}>
        {sections.map(section => (
          <section key={section}>
            <h2 class="kicker">{section}</h2>
            {pages
              .filter(page => page.section === section)
              .map(({ id, label, icon }) => (
                <a
                  key={id}
                  class={`nav-item ${id === current ? 'active' : ''}`}
                  href={`#/${id}`}
                  aria-current={id === current ? 'page' : undefined}
                  onClick={id === current ? onSame : undefined}
                >
                  <NavIcon id={id} icon={icon} />
                  {label}
                </a>
              ))}
          </section>
        ))}
      </div>
      <footer class="side-foot">
        <InstallButton />
        <div class="side-person">
          {profile ? (
            <Avatar name={name} profile={profile} repo={profiles} size={38} />
          ) : (
            <span class="side-letter" aria-hidden="true">
              {[...name][0]?.toUpperCase()}
            </span>
          )}
          <b>{name}</b>
        </div>
        <button
          type="button"
          class="btn small side-foot-half"
          onClick={() => raiseRequest(OPEN_NEWS_EVENT)}
        >
          What's new
        </button>
        <button type="button" class="btn small side-foot-half" onClick={onSignOut}>
          Sign out
        </button>
      </footer>
    </nav>
  );
}
