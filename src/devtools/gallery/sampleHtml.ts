/*
 * Two pieces of markup for rich text: one with ordinary formatting, one with scripts, handlers and
 * broken nesting.
 */
import { longText } from './sampleTexts';

/**
 * The ordered list is flat: only the class ql-indent-1 puts 'By card' and 'By voucher' beneath
 * 'Pay'.
 */
export const sampleHtml = `<h1>Terms of use</h1>
<p>Plain, <strong>bold</strong>, <em>slanted</em>, <u>underlined</u> and <s>struck</s> words, and <a href="https://operator.example/privacy">a link</a>.</p>
<h3>What you get</h3>
<ul><li>Live channels</li><li>Seven days of replay, on every screen of the household that is signed in</li></ul>
<ol><li>Order</li><li>Pay</li><li class="ql-indent-1">By card</li><li class="ql-indent-1">By voucher</li><li>Watch</li></ol>
<p class="ql-align-center">In the centre</p><p class="ql-align-right">At the end of the line</p>
<p class="ql-align-justify">${longText}</p><p><br></p><h6>The last line</h6>`;

/**
 * Each alert has its own number, so a message names the element it came from: 3 is the image, 6
 * the link.
 */
export const hostileHtml = `<p style="position:fixed" onclick="alert(1)">Only the words stay:</p>
<script>alert(2)</script><img src="/missing" onerror="alert(3)"><style>* { display: none }</style>
<iframe srcdoc="<script>alert(4)</script>"></iframe><svg onload="alert(5)"></svg>
<p><a href="javascript:alert(6)">a script link</a>, &lt;b&gt;escaped&lt;/b&gt; and <b>never closed`;
