import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { Dialog } from '../../core/ui/Dialog';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { Skeleton } from '../../core/ui/Skeleton';
import { WelcomeTour } from './Welcome';

interface Props {
  services: Pick<Services, 'profiles' | 'matches'>;
  name: string;
  /** Somebody asked for it, and may have a profile already. */
  isReplay: boolean;
  /** Whether it was finished or skipped; without a word when it never began. */
  onClose(done?: boolean): void;
}

/** The welcome tour from what is stored. Without knowing that, "Finish" would wipe it out. */
export default function Tour({ services, name, isReplay, onClose }: Props) {
  const { profiles } = services;
  const stored = useLoaded(isReplay && (() => profiles.fetch(name)), [profiles, name, isReplay]);
  const start = isReplay ? stored.value : null;
  if (start !== undefined) {
    return (
      <WelcomeTour
        services={services}
        name={name}
        start={start}
        hadPhoto={start?.avatar.type === 'photo'}
        onClose={onClose}
      />
    );
  }
  return (
    <Dialog title="Welcome tour" onClose={() => onClose()}>
      {stored.isLoading ? (
        <Skeleton blocks={[96, 220]} label="Loading your profile" />
      ) : (
        <LoadFailed text="Could not load this profile." onRetry={stored.reload} />
      )}
    </Dialog>
  );
}
