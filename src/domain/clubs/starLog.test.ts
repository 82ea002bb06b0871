/*
 * Checks the code, label and detail that starPickStatus gives for no pick, a full one and partly
 * filled ones.
 */
import { expect, test } from 'vitest';
import { starPickStatus } from './starLog';
import type { StarPick } from './stars';

/**
 * Built from local parts, month 9 being October, because the log prints the device's own clock.
 */
const ts = new Date(2026, 9, 5, 14, 3).getTime();

test.each<[StarPick | null, string, string, string]>([
  [null, 'auto', 'Automatic photo', 'Nobody has changed it yet.'],
  [
    { status: 'hidden', by: 'Lina', ts },
    'hidden',
    'Hidden: no star picture shows',
    'by Lina · 5 Oct, 14:03',
  ],
  [{ status: 'replaced', ts }, 'replaced', 'Replaced by hand', '5 Oct, 14:03'],
  [{ by: 'Lina' }, 'auto', 'Automatic photo', 'by Lina'],
])('%j reads as %s', (pick, code, label, detail) => {
  expect(starPickStatus(pick)).toEqual({ code, label, detail });
});
