import { SHARED_PHOTO } from '../src/domain/alerts/workerCaches';

/** Another app shares a picture with this one: the photo desk finds it in the cache. */
export const takeSharedPhoto = async (request: Request): Promise<Response> => {
  try {
    const photo = (await request.formData()).get('photo');
    if (photo instanceof File && photo.type.startsWith('image/')) {
      const cache = await caches.open(SHARED_PHOTO.cache);
      const headers = { 'Content-Type': photo.type };
      await cache.put(SHARED_PHOTO.path, new Response(photo, { headers }));
    }
  } catch {}
  return Response.redirect('/?shared=1#/admin-stars', 303);
};
