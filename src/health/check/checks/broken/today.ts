/*
 * Lists deliberately wrong replacements for the daily report and its push messages. Three of them
 * hide something from the real function: failed sources, earlier alerts or the last morning
 * message.
 */
import * as build from '../../../../domain/health/buildPulse';
import * as pulseAlerts from '../../../../domain/health/pulseAlerts';
import { broken } from '../../broken';

const { buildPulse } = build;
const { alertsDue, isMorningWindow, pulsePushText } = pulseAlerts;

export default [
  broken('pulseFresh', 'a source that refuses is fine', build, 'buildPulse', inputs =>
    buildPulse({ ...inputs, espn: null, errors: null }),
  ),
  broken('pulseFresh', 'the phone rings every hour', pulseAlerts, 'alertsDue', (report, _, now) =>
    alertsDue(report, {}, now),
  ),
  broken('pulseFresh', 'a second message on one morning', pulseAlerts, 'isMorningWindow', now =>
    isMorningWindow(now, null),
  ),
  broken('pulseFresh', 'too long for a phone', pulseAlerts, 'pulsePushText', report => {
    const { title, body } = pulsePushText(report);
    // padEnd fills a short body with dots and leaves a longer one alone, so the length is at least
    // 201.
    return { title, body: body.padEnd(201, '.') };
  }),
];
