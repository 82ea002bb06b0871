/** What no first picture asks of the football data, fetched as one. */
export { createChannelFeeds } from '../channelFeeds';
export { createMatchVideoStore } from './matchVideoStore';
export { createServerRecords } from './serverRecords';
export { createTeamNews } from './teamNews';
