import {
  detectPhoneBrand,
  PHONE_BRANDS,
  type SetupChecklistItem,
} from '../../domain/alerts/phoneSetup';
import { ChecklistRow } from './ChecklistRow';
import styles from './checklist.module.css';
import type { PhoneSetup } from './usePhoneSetup';

interface Props {
  status: SetupChecklistItem['status'];
  phone: PhoneSetup;
}

export function BrandRow({ status, phone }: Props) {
  const { brandDone, setBrandDone } = phone;
  const key = detectPhoneBrand(navigator.userAgent);
  const own = PHONE_BRANDS.find(brand => brand.key === key);
  const others = PHONE_BRANDS.filter(brand => brand !== own);
  return (
    <ChecklistRow
      status={status}
      title={`Your phone's own battery manager${own ? ` (${own.label})` : ''}`}
    >
      <p>
        Some makers add a second battery manager that stops apps in the background. Android cannot
        tell us whether it is stopping Trovalo, so this one is a checklist for you.
      </p>
      <p>
        {own
          ? `${own.label}: ${own.steps}`
          : 'Not sure who made your phone? Open the list below and look for yours. Google Pixel and most other phones need nothing more.'}
      </p>
      <details class={styles.makers}>
        <summary>{own ? 'Other phone makers' : 'Steps for each phone maker'}</summary>
        <ul>
          {others.map(({ key, label, steps }) => (
            <li key={key}>
              <b>{label}</b>: {steps}
            </li>
          ))}
        </ul>
      </details>
      <button
        type="button"
        class="btn small"
        aria-pressed={brandDone}
        onClick={() => setBrandDone(!brandDone)}
      >
        {brandDone ? '✓ I did this (tap to undo)' : 'I did this'}
      </button>
    </ChecklistRow>
  );
}
