/** Football data that no first picture needs, loaded as one file. */
export { createChannelFeeds } from '../channelFeeds';
export { createMatchVideoStore } from './matchVideoStore';
export { createServerRecords } from './serverRecords';
export { createTeamNews } from './teamNews';
