import { Waiting } from '../core/ui/Waiting';

/** The place of the next match: as high as what comes. */
export function HeroSkeleton() {
  return <Waiting blocks={[16, 84, 268, 44]} label="Loading your next match" />;
}
