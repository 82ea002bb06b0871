import * as fairPlay from '../../../../domain/picks/fairPlay';
import { broken } from '../../broken';

const { scanFairPlay } = fairPlay;

export default [
  broken('fairPlayScan', 'nobody is ever flagged', fairPlay, 'scanFairPlay', accounts => ({
    ...scanFairPlay(accounts),
    flagged: [],
  })),
  broken('fairPlayScan', 'the honest one is flagged too', fairPlay, 'scanFairPlay', accounts => ({
    checked: Object.keys(accounts).length,
    flagged: Object.keys(accounts).map(name => ({ name, reasons: ['1', '2', '3'] })),
  })),
];
