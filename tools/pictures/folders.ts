/** Where pictures lie. A test has folders of its own. */
export const folders = { cache: '.cache/pictures', handmade: 'resource/assets/pictures' };
