import { raiseRequest } from '../../core/page/requests';
import type { PageProps } from '../../core/pageProps';
import { audienceLevel } from '../../domain/app/audience';
import { OPEN_TOUR_EVENT } from '../../domain/app/tour';
import { WhatsNewButton } from '../WhatsNewButton';
import { BugReportCard } from './BugReportCard';
import { DeleteAccountCard } from './DeleteAccountCard';
import { EmailCard } from './EmailCard';
import { GraphicsCard } from './GraphicsCard';
import { LiveAlertsCard } from './LiveAlertsCard';
import { MatchCardsCard } from './MatchCardsCard';
import { PhoneNotificationsCard } from './PhoneNotificationsCard';
import { QuietHoursCard } from './QuietHoursCard';
import { SecureSignInCard } from './SecureSignInCard';
import { SettingCard } from './SettingCard';
import { SoundCard } from './SoundCard';
import styles from './settings.module.css';
import { ThemeCard } from './ThemeCard';
import { TroubleshootingCard } from './TroubleshootingCard';

/** Everything that people can adjust: first this device, where every tap takes effect at once, then the account. */
export default function Settings({ name, services, roles, isAdmin, onSignOut }: PageProps) {
  return (
    <>
      <header class="page-head">
        <h1>Settings</h1>
        <p>Signed in as {name}</p>
      </header>
      <div class={styles.settings}>
        <ThemeCard />
        <GraphicsCard />
        <SoundCard />
        <SettingCard
          title="What's new"
          text="See everything that was added, changed or fixed in each update."
        >
          <WhatsNewButton name={name} level={audienceLevel(isAdmin, roles)} />
        </SettingCard>
        <SettingCard
          title="Welcome tour"
          text="Pick your avatar, favourite clubs and players again."
        >
          <button type="button" class="btn small" onClick={() => raiseRequest(OPEN_TOUR_EVENT)}>
            Replay welcome tour
          </button>
        </SettingCard>
        <MatchCardsCard />
        <PhoneNotificationsCard push={services.push} name={name} />
        <LiveAlertsCard />
        <SecureSignInCard name={name} services={services} />
        <QuietHoursCard name={name} services={services} />
        <EmailCard name={name} isAdmin={isAdmin} />
        <BugReportCard name={name} />
        <p class={styles.links}>
          <a href="/privacy.html" target="_blank" rel="noreferrer">
            Privacy
          </a>
          {' · '}
          <a href="/terms.html" target="_blank" rel="noreferrer">
            Terms
          </a>
        </p>
        <DeleteAccountCard onDeleted={onSignOut} isAdmin={isAdmin} />
        <TroubleshootingCard />
        <SettingCard>
          <button type="button" class="btn danger wide" onClick={onSignOut}>
            Sign out
          </button>
        </SettingCard>
      </div>
    </>
  );
}
