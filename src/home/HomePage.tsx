import { useRef } from 'preact/hooks';
import { afterFirstPicture } from '../core/loading/firstPicture';
import { lazyPage } from '../core/loading/lazyPage';
import type { PageProps } from '../core/pageProps';
import { greeting } from './greeting';
import { NextMatchHero } from './NextMatchHero';
import { useHomeMatches } from './useHomeMatches';
import './HomePage.css';

const HomeSide = lazyPage(
  async () => {
    await afterFirstPicture();
    return (await import('./HomeSide')).HomeSide;
  },
  <span aria-busy="true" />,
);
const BuildProgress = lazyPage(async () => (await import('./BuildProgress')).BuildProgress);

/** From this length on, a name gets smaller letters, so that it stays on one line on a phone. */
const LONG_NAME = 16;

/** The first page after sign-in: the next match, today, and how the person stands. */
export function HomePage({ user, name, services, isAdmin }: PageProps) {
  const matches = useHomeMatches(services.matches, user);
  const next = useRef<HTMLDivElement>(null);
  return (
    <div class="home-page">
      <header class="page-head">
        <h1>
          {greeting()}, <em class={name.length < LONG_NAME ? '' : 'long-name'}>{name}</em>
        </h1>
        <p>Lock your picks before kick-off and climb the table.</p>
      </header>
      <div ref={next} class="next-match">
        <NextMatchHero matches={matches} user={user} name={name} services={services} />
      </div>
      <HomeSide above={next} name={name} user={user} services={services} />
      {isAdmin && <BuildProgress />}
    </div>
  );
}
