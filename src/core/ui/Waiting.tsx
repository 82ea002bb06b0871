import { useLine } from '../line/line';
import { Skeleton } from './Skeleton';
import './Waiting.css';

interface Props {
  /** Heights in pixels, in the shape of what is coming. */
  blocks: readonly number[];
  label: string;
  what?: string;
}

const WHY = { slow: ' The connection is slow.', lost: ' Check your connection.' } as const;

/** Holds the place of something that is being loaded. If that takes long, it says so, and why. */
export function Waiting({ blocks, label, what = 'the matches' }: Props) {
  const { trouble } = useLine();
  return (
    <div class="still-loading">
      <Skeleton blocks={blocks} label={label} />
      <p>
        📡 Still waiting for {what}.{trouble && WHY[trouble]}
      </p>
    </div>
  );
}
