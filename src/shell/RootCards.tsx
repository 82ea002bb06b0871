import type { ComponentChildren } from 'preact';
import { Ground } from './Ground';
import './root.css';

/** While a saved sign-in is being confirmed. */
export function Booting() {
  return (
    <div class="root-wait" role="status" aria-label="Loading">
      <img src="/logo.svg" alt="" width="72" height="72" />
    </div>
  );
}

interface CardProps {
  title: string;
  text: string;
  lights: 0 | 1;
  children: ComponentChildren;
}

function RootCard({ title, text, lights, children }: CardProps) {
  return (
    <div class="root-card">
      <Ground lights={lights} />
      <main>
        <h1>{title}</h1>
        <p>{text}</p>
        {children}
      </main>
    </div>
  );
}

export function OfflineCard({ onRetry }: { onRetry(): void }) {
  return (
    <RootCard
      title="Cannot reach the server"
      text="You are still signed in. Check your connection and try again."
      lights={0}
    >
      <button type="button" class="btn primary wide" onClick={onRetry}>
        Retry
      </button>
    </RootCard>
  );
}

export function MaintenanceCard({ text }: { text: string }) {
  return (
    <RootCard title="🛠️ Back soon" text={text} lights={1}>
      <button type="button" class="btn primary wide" onClick={() => location.reload()}>
        Try again
      </button>
    </RootCard>
  );
}
