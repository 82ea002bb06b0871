import { nativeApp } from '../../core/device/nativeBridge';
import type { PageProps } from '../../core/pageProps';
import { Failure } from '../../core/ui/Failure';
import { type SetupChecklistItem, setupChecklist } from '../../domain/alerts/phoneSetup';
import { counted } from '../../domain/base/counted';
import { OpenSettings } from '../OpenSettings';
import { BatteryRow } from './BatteryRow';
import { BrandRow } from './BrandRow';
import { ChecklistRow } from './ChecklistRow';
import styles from './checklist.module.css';
import { NotificationsRow } from './NotificationsRow';
import { type PhoneSetup, usePhoneSetup } from './usePhoneSetup';

const summaryText = (isKnown: boolean, todo: number): string => {
  if (!isKnown) return 'Checking your phone…';
  if (!todo) return '✅ All set. Trovalo can alert you.';
  return `⚠️ ${counted(todo, 'thing')} to fix`;
};

function Item({ id, status, phone }: SetupChecklistItem & { phone: PhoneSetup }) {
  switch (id) {
    case 'notifications':
      return <NotificationsRow status={status} phone={phone} />;
    case 'battery':
      return <BatteryRow status={status} phone={phone} />;
    case 'brand':
      return <BrandRow status={status} phone={phone} />;
    case 'types':
      return (
        <ChecklistRow status={status} title="Choose which kinds of alert you hear">
          <p>
            Android lists goals, reminders, predictions and messages separately, so you can silence
            one kind without losing the others.
          </p>
          <OpenSettings label="Open Android alert settings" say={phone.say} />
        </ChecklistRow>
      );
    case 'amount':
      return (
        <ChecklistRow status={status} title="Too many alerts?">
          <p>Pick Fewer, Only important or None, switch single kinds off, or pause for a while.</p>
          <a class="link-btn" href="#/notifications">
            Choose how many alerts you get
          </a>
        </ChecklistRow>
      );
  }
}

/** Everything that can keep alerts from arriving in time, with one tap to fix each. */
export default function KeepWorkingPage({ name, services }: Pick<PageProps, 'name' | 'services'>) {
  const phone = usePhoneSetup(services.push, name);
  const { notifications, message } = phone;
  const { items, todo } = setupChecklist({ ...phone, native: nativeApp() });
  return (
    <>
      <header class="page-head">
        <h1>Keep Trovalo working</h1>
        <p>A few checks so goals and reminders reach you on time</p>
      </header>
      <div class={styles.page}>
        <div class={styles.summary} aria-live="polite">
          <h2>{summaryText(notifications !== null, todo)}</h2>
          {todo > 0 && <p>Fix the ⚠️ lines below. Each one is one tap.</p>}
        </div>
        <Failure text={message} />
        <ul class={styles.list}>
          {items.map(item => (
            <Item key={item.id} {...item} phone={phone} />
          ))}
        </ul>
      </div>
    </>
  );
}
