import { Waiting } from '../core/ui/Waiting';

/** Holds the next match's place, at its height. */
export function HeroSkeleton() {
  return <Waiting blocks={[16, 84, 268, 44]} label="Loading your next match" />;
}
