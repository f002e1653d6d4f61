// The window of the game: src/platform/web/window.cpp calls Module, and is told what happens here. ccall and all that
// begins with _ is in sumwise.js.
{
const TOUCH = matchMedia('(pointer: coarse)').matches;
const MOST_PIXELS = 1.3e6;  // all are painted by the processor: a dense screen gets the picture scaled up
const canvas = document.querySelector('canvas'), field = document.querySelector('input');
const pen = canvas.getContext('2d', {alpha: false});

Module.features = TOUCH ? ['android.hardware.vibrator'].filter(() => navigator.vibrate)
    : [/CrOS/.test(navigator.userAgent) ? 'org.chromium.arc' : 'com.google.android.play.feature.HPE_EXPERIENCE'];

// ---- The picture
let needsWidth = false, turned = false, scale = 1;
// A game that needs the width is shown sideways until the phone is turned.
const isSideways = () => needsWidth && TOUCH && innerWidth < innerHeight;
function fit() {
    turned = isSideways();
    const [wide, high] = turned ? [innerHeight, innerWidth] : [innerWidth, innerHeight];
    scale = Math.min(devicePixelRatio, Math.sqrt(MOST_PIXELS / (wide * high)));
    canvas.width = Math.round(wide * scale);
    canvas.height = Math.round(high * scale);
    canvas.style.cssText = `width:${wide}px;height:${high}px` + (turned ? `;transform:translateX(${high}px) rotate(90deg)` : '');
    _onSize(canvas.width, canvas.height);
    wake();
}
Module.show = (pixels, left, top, wide, high) =>
    pen.putImageData(new ImageData(new Uint8ClampedArray(HEAPU8.buffer, pixels, wide * high * 4), wide, high), left, top);

Module.turn = wanted => {
    needsWidth = wanted;
    if (isSideways() != turned) fit();
};

// ---- Frames, only while something happens
let asked = 0, timer = 0, last = 0, seen = 0;
Module.seen = () => seen = performance.now();
const isForNothing = event => event.timeStamp < seen;  // its finger came down before the new screen could be seen
function frame(now) {
    cancelAnimationFrame(asked);  // a touch comes between
    asked = 0;
    const due = _onFrame(Math.max(0, now - last) / 1000);
    last = now;
    if (Module.isAsleep) return;
    if (due < 0.03) wake();
    else timer = setTimeout(wake, Math.min(due, 1000) * 1000 - 10);
}
function wake() {
    clearTimeout(timer);
    if (!Module.isAsleep) asked ||= requestAnimationFrame(frame);
}
Module.begin = () => {
    fit();
    addEventListener('resize', fit);
    canvas.oncontextrestored = fit;  // while another app is in front, a phone may throw the picture away
};
Module.postRun.push(() => {
    if (location.search) ccall('onLink', null, ['string'], [location.href]);
    last = performance.now();
    requestAnimationFrame(() => Module.isAsleep || start.remove());  // with the first picture
});
// The game goes on in another window, or the child has left it. A touch begins it here again.
Module.sleep = () => {
    Module.isAsleep = true;
    Module.silence();
    document.body.className = 'asleep';
    document.body.append(start);  // with its button
    onclick = () => location.reload();
    onpopstate = null;
    if (held) history.go(-held);  // the next back key leaves
};
Module.leave = () => {
    Module.sleep();
    if (held) onpopstate = () => history.back();  // once all that it has added is behind it
    else history.back();
    close();  // only what was opened from the home screen may do so
};

// ---- Fingers and the mouse
const at = event => {
    const [x, y] = turned ? [event.clientY, innerWidth - event.clientX] : [event.clientX, event.clientY];
    return [x * scale, y * scale];
};
const finger = event => event.pointerType == 'mouse' ? -1 : event.pointerId % 1000;
const tell = act => event => {
    if (Module.isAsleep) return;
    act(event);
    wake();
};
canvas.onpointerdown = tell(event => {
    if (event.button || isForNothing(event)) return;
    canvas.setPointerCapture(event.pointerId);
    _onPress(finger(event), ...at(event));
});
canvas.onpointermove = tell(event => event.buttons && _onMove(finger(event), ...at(event)));
canvas.onpointerup = tell(event => {
    _onRelease(finger(event), ...at(event));
    frame(performance.now());  // at once: only within a touch may a page call for the keyboard on the screen
    if (isWriting()) field.blur(), field.focus();  // it may have been put away
    fillScreen();
});
canvas.onpointercancel = tell(() => _onCancel());
canvas.onwheel = tell(event => _onWheel(...at(event), -event.deltaX / 100, -event.deltaY / 100));
canvas.onmousedown = canvas.oncontextmenu = event => event.preventDefault();  // else the field loses the keyboard
addEventListener('blur', tell(() => _onFocus(false)));
addEventListener('focus', tell(() => _onFocus(true)));

// ---- Keys
const pad = {Add: 'Plus', Subtract: 'Minus', Multiply: 'Times', Divide: 'Divide', Decimal: 'Point'};
const press = (name, shift = false, again = false) => ccall('onKey', null, ['string', 'number', 'number'], [name, shift, again]);
const isWriting = () => document.activeElement == field;
addEventListener('keydown', tell(event => {
    const {key, code} = event, isSign = [...key].length == 1;
    if (event.ctrlKey || event.altKey && !event.getModifierState('AltGraph') || event.metaKey || /^F([1-9]|11)$/.test(key)) return;
    if (/^(Enter| )$/.test(key) && isForNothing(event)) return;
    if (isWriting() && (isSign || event.isComposing || ['Backspace', 'Unidentified', 'Process'].includes(key))) return;
    const digit = code.startsWith('Numpad') && code.slice(6);
    press(digit ? 'Pad' + (pad[digit] ?? digit) : key == ' ' ? 'Space' : key.replace('Arrow', ''), event.shiftKey, event.repeat);
    if (isSign) ccall('onText', null, ['string'], [key]);
    event.preventDefault();
}));

// ---- Writing: what stands in the field of the page is what the game's own shows, which lies at the same place. So the
// browser keeps it in sight above its keyboard.
Module.write = (text, isReplaced) => {
    field.value = text;
    field.focus();
    field.setSelectionRange(isReplaced ? 0 : text.length, text.length);
};
Module.placeField = (left, top, width, height) => {
    for (const [side, pixels] of Object.entries({left, top, width, height})) field.style[side] = pixels / scale + 'px';
};
Module.endWriting = () => field.blur();
field.oninput = tell(event => {
    const written = ccall('onWritten', 'string', ['string'], [field.value]);
    if (!event.isComposing && written != field.value) field.value = written;
});

// ---- The device
// The back key of a phone closes a screen, also where it first ends the full screen.
const goBack = tell(() => press('Escape'));
// Each time takes an entry of the history. Browsers pass over those that were made without a touch, so a touch makes as many
// as there are screens above each other. A PC has Escape for that.
let held = history.state;
function hold() {
    while (held < (TOUCH ? 5 : 1)) history.pushState(++held, '');
}
onpopstate = ({state}) => {
    if (state < held) goBack();
    held = state;
    if (!held) hold();
};
function fillScreen() {
    hold();
    const page = document.documentElement;
    if (/Android/.test(navigator.userAgent) && !document.fullscreenElement && matchMedia('(display-mode: browser)').matches)
        page.requestFullscreen?.({navigationUI: 'hide'}).catch(() => {});
}
// The browser also ends it when the page is put away, and tells of that a moment before or when the page is back.
let isFull = false, soonBack = 0;
document.onvisibilitychange = () => {
    isFull = false;
    clearTimeout(soonBack);
};
document.onfullscreenchange = () => {
    if (isFull && !document.fullscreenElement) soonBack = setTimeout(goBack, 300);
    isFull = !!document.fullscreenElement;
};

Module.date = (people, seconds, withTime) => new Intl.DateTimeFormat([people, 'en'], {
    year: 'numeric', month: 'short', day: 'numeric', timeZone: 'UTC', numberingSystem: 'latn',
    ...withTime && {hour: 'numeric', minute: 'numeric'}
}).format(seconds * 1000);

// The page speaks as the game does, also the next time before the game is there.
Module.speak = tag => note('sumwise.language', document.documentElement.lang = tag);

// Returns whether the words are ready to be pasted. Of the picture the browser says itself what becomes of it.
Module.share = (path, text) => {
    const file = new File([FS.readFile(path)], 'Sumwise.png', {type: 'image/png'});
    if (navigator.canShare?.({files: [file]})) {
        navigator.share({files: [file], text}).catch(() => {});
        return false;
    }
    Object.assign(document.createElement('a'), {href: URL.createObjectURL(file), download: file.name}).click();
    document.addEventListener('copy', event => {
        event.clipboardData.setData('text/plain', text);
        event.preventDefault();
    }, {once: true});
    return document.execCommand('copy');  // which also works without https
};
}
