import type { Services } from '../../core/services';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { Skeleton } from '../../core/ui/Skeleton';
import { Dock } from '../ui/Dock';
import { useAnswer } from '../ui/useAnswer';
import { useStored } from '../ui/useStored';
import styles from './AdminControls.module.css';
import { BannerCard } from './BannerCard';
import { MaintenanceCard } from './MaintenanceCard';
import { PageSwitches } from './PageSwitches';
import { VideoChannelsCard } from './VideoChannelsCard';

interface Props {
  services: Pick<Services, 'control'> & Partial<Pick<Services, 'matches'>>;
}

/** Where the owner talks to everybody, pauses the app, and lets single pages rest. */
export default function AdminControls({ services: { control, matches } }: Props) {
  const { value: controls, hasFailed, retry } = useStored(control.subscribe);
  const [answer, say] = useAnswer();

  const save = async (write: Promise<unknown>, done: string): Promise<boolean> => {
    say('');
    try {
      const isStored = (await write) !== false;
      if (isStored) say(done);
      else say('Another banner has taken its place meanwhile, and stays.', 'bad');
      return isStored;
    } catch (error) {
      say('Could not save. Sign in securely (Settings) and try again.', 'bad', error);
      return false;
    }
  };

  return (
    <>
      <header class="page-head">
        <h1>🎚️ App controls</h1>
        <p>
          Talk to everybody, pause the app for maintenance, or switch one feature off if it
          misbehaves. Changes reach phones within seconds.
        </p>
      </header>
      {hasFailed && <LoadFailed text="Could not load." onRetry={retry} />}
      {!controls && !hasFailed && <Skeleton blocks={[150, 320, 260]} label="Loading controls" />}
      <div class={styles.desk}>
        {controls && (
          <>
            <BannerCard
              banner={controls.banner}
              onChange={(seen, next, done) => save(control.changeBanner(seen, next), done)}
            />
            <MaintenanceCard
              maintenance={controls.maintenance}
              onSave={(maintenance, done) =>
                save(control.savePart('maintenance', maintenance), done)
              }
            />
            <PageSwitches
              off={controls.off}
              onSwitch={(page, off) => save(control.savePart(`off/${page}`, off || null), 'Saved.')}
            />
          </>
        )}
        {matches && (controls || hasFailed) && <VideoChannelsCard {...{ matches, say }} />}
      </div>
      <Dock answer={answer} />
    </>
  );
}
