import type { PageProps } from '../../core/pageProps';
import { audienceLevel } from '../../domain/audience';
import { WhatsNewButton } from '../WhatsNewButton';
import { GraphicsCard } from './GraphicsCard';
import { LiveAlertsCard } from './LiveAlertsCard';
import { MatchCardsCard } from './MatchCardsCard';
import './settings.css';
import { SoundCard } from './SoundCard';
import { ThemeCard } from './ThemeCard';

/** What a person tunes on this device. Nothing needs saving: every tap counts at once. */
export default function Settings({ name, roles, isAdmin, onSignOut }: PageProps) {
  return (
    <>
      <header class="page-head">
        <h1>Settings</h1>
        <p>Signed in as {name}</p>
      </header>
      <div class="settings">
        <ThemeCard />
        <GraphicsCard />
        <SoundCard />
        <section class="card setting">
          <h2>What's new</h2>
          <p>See everything that was added, changed or fixed in each update.</p>
          <WhatsNewButton name={name} level={audienceLevel(isAdmin, roles)} />
        </section>
        <MatchCardsCard />
        <LiveAlertsCard />
        <section class="card setting">
          <button type="button" class="btn danger wide" onClick={onSignOut}>
            Sign out
          </button>
        </section>
      </div>
    </>
  );
}
