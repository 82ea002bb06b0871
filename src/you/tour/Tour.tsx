import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { Dialog } from '../../core/ui/Dialog';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { Skeleton } from '../../core/ui/Skeleton';
import { WelcomeTour } from './Welcome';

interface Props {
  services: Pick<Services, 'profiles' | 'matches'>;
  name: string;
  /** The person asked for the tour, and may already have a profile. */
  isReplay: boolean;
  /** True if it was finished, false if it was skipped, and undefined if it never began. */
  onClose(done?: boolean): void;
}

/** The welcome tour, starting from the stored profile: if that weren't known, "Finish" would wipe it out. */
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
