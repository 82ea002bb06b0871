/** Where the video site keeps its pages, its pictures and its embedded player. */
const site = {
  pages: 'https://www.youtube.com',
  pictures: 'https://i.ytimg.com',
  embeds: 'https://www.youtube-nocookie.com',
};

export const videoSite: Readonly<typeof site> = site;

/** A one-machine deployment lets its own backend stand in for some of these hosts. */
export const pointVideoSite = (hosts: Partial<typeof site>): void => {
  Object.assign(site, hosts);
};

export const VIDEO_ID_PATTERN = /^[A-Za-z0-9_-]{11}$/;

export const isVideoId = (value: unknown): value is string =>
  typeof value === 'string' && VIDEO_ID_PATTERN.test(value);

export const videoThumb = (id: string): string => `${site.pictures}/vi/${id}/hqdefault.jpg`;

export const videoWatchUrl = (id: string): string => `${site.pages}/watch?v=${id}`;
