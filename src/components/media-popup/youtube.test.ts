import { parseYoutubeVideoId } from './youtube';

const ID = 'vQ4w9WgXcQ_';

it.each([
  ['https://www.youtube.com/watch?v=' + ID, ID],
  ['https://youtu.be/' + ID + '?t=30', ID],
  ['https://www.youtube.com/embed/' + ID + '#x', ID],
  ['https://www.youtube.com/v/' + ID, ID],
  ['https://www.youtube.com/watch?app=desktop&v=' + ID, ''],
  ['https://youtu.be/' + ID.slice(1), ''],
  ['https://youtu.be/<script>abc', ''],
  ['https://example.com/a.mp4', ''],
])('parseYoutubeVideoId(%s) returns "%s"', (link, id) => expect(parseYoutubeVideoId(link)).toBe(id));
