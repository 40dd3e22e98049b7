/*
 * Answers with one fixed HTML page, the same for each call. The page is made to sit in a frame: a
 * press on a button goes to the parent window as a JSON string, and messages that come in move the
 * clock and swap the two playback buttons.
 */
import { HttpStatus, RequestHeadersKeys } from '../../src/backoffice/core/http/httpVocabulary';
import type { Reply } from '../reply';

/**
 * A button's name is also the method that it sends, so renaming one changes the message. Incoming
 * data may be a JSON string or an object. A time of 65.8 is floored to 65 and shows as 1:05.
 */
const PAGE = `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<title>Quiz</title>
<style>
  form { position: absolute; top: 25%; right: 5%; width: 13rem; padding: 1rem; border-radius: 0.5rem;
    background: #000b; color: #fff; font: 16px/1.5 system-ui, sans-serif; }
  button { margin-top: 0.5rem; padding: 0.5rem; font: inherit; }
</style>
<form>
  Who has the key? You have until the end. <output>0:00</output><br>
  <button type="button" name="pause">Let me think</button>
  <button type="button" name="play" hidden>Go on</button>
  <button type="button" name="click">Close</button>
</form>
<script>
  const { pause, play, click } = document.forms[0].elements;
  const showPaused = (isPaused) => { pause.hidden = isPaused; play.hidden = !isPaused; };
  for (const button of [pause, play, click]) {
    button.onclick = () => {
      parent.postMessage(JSON.stringify({ method: button.name }), '*');
      if (button !== click) showPaused(button === pause);
    };
  }
  addEventListener('message', ({ data }) => {
    const { method, time } = typeof data === 'string' ? JSON.parse(data) : data;
    if (method === 'pause' || method === 'play') showPaused(method === 'pause');
    if (method === 'setCurrentTime') {
      const seconds = Math.floor(time);
      document.querySelector('output').value = Math.floor(seconds / 60) + ':' + String(seconds % 60).padStart(2, '0');
    }
  });
</script>
</html>`;

/** For over a film. It follows the playback, and steers it by the messages that clients take from such a page. */
export function answerQuiz(): Reply {
  return {
    status: HttpStatus.Ok,
    headers: { [RequestHeadersKeys.ContentType]: 'text/html; charset=utf-8' },
    body: PAGE,
  };
}
