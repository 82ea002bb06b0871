import * as channelJob from '../../../../providers/channelJob';
import * as youtube from '../../../../providers/youtube';
import * as youtubeApi from '../../../../providers/youtubeApi';
import { broken } from '../../broken';

const { runChannelJob } = channelJob;
const { feedText } = youtube;
const { makeYoutubeApiClient } = youtubeApi;

const readOnce: typeof feedText = (read, path) => read(path);

export default [
  broken('videoApiFallback', 'a missing feed is given up', youtube, 'feedText', readOnce),
  broken(
    'videoApiFallback',
    'a refusal is followed by the API',
    youtube,
    'feedText',
    async (read, path, channelId, api) =>
      read(path).catch(async () => (await api?.feed(channelId ?? '')) ?? ''),
  ),
  broken(
    'videoApiFallback',
    'there is an API without a key',
    youtubeApi,
    'makeYoutubeApiClient',
    options => makeYoutubeApiClient({ ...options, key: options.key || 'none' }),
  ),
  broken('videoFeedFallback', 'a missing feed is given up', youtube, 'feedText', readOnce),
  broken('videoFeedFallback', 'a refusal is tried again', youtube, 'feedText', (read, path, id) =>
    feedText(read, path, id).catch(() => read(path)),
  ),
  broken(
    'recapFresh',
    'phones are told of every run',
    channelJob,
    'runChannelJob',
    async options => {
      const summary = await runChannelJob(options);
      await options.db.set('cache_v2/meta/vidver', Number(options.now?.()));
      return summary;
    },
  ),
  broken(
    'recapFresh',
    'every run forgets what was new',
    channelJob,
    'runChannelJob',
    async options => {
      await options.db.set('cache_v2/meta/vidids', null);
      return runChannelJob(options);
    },
  ),
];
