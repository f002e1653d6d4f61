// All that the game reads and writes. Its files are in memory while it runs: its own come from the server, the family's
// from the browser's database, which gets each change in the same moment. FS, ENV and ccall are in sumwise.js.
{
const FAMILY = '/family', NAME = 'sumwise';
const get = name => fetch(Module.locateFile(name)).then(answer => answer.ok ? answer : Promise.reject(Error(name)));

// ---- The game's own: what every start needs comes packed, the rest one by one
const packed = get('sumwise.data').then(answer => new Response(answer.body.pipeThrough(new DecompressionStream('gzip'))).arrayBuffer());

async function unpack() {
    const all = await packed, begin = 4 + new DataView(all).getUint32(0, true);
    const {first, later} = JSON.parse(new TextDecoder().decode(new Uint8Array(all, 4, begin - 4)));
    let at = begin;
    for (const [name, size] of Object.entries(first)) {
        Object.assign(add(name), {contents: new Uint8Array(all, at, size), usedBytes: size});
        at += size;
    }
    await bringLater(later);
}
const folders = {};
function add(name) {
    const end = name.lastIndexOf('/'), path = name.slice(0, end);
    const folder = folders[path] ??= (FS.mkdirTree(path), FS.lookupPath(path).node);
    return folder.node_ops.mknod(folder, name.slice(end + 1), 0o100444, 0);
}

// What other languages need comes after the first picture, and at once when the game opens it before that. The game
// can't wait for a worker, so that what it has once opened is there from the beginning the next time.
let notes = {};
try { notes = localStorage; } catch {}  // a browser may refuse it
const opened = new Set(JSON.parse(notes.opened ?? '[]'));
const brings = {};
Module.bring = name => brings[name]();
async function bringLater(later) {
    for (const [name, size] of Object.entries(later)) {
        const address = 'later' + name;
        let content;
        brings[name] = async () => content ??= new Uint8Array(await (await get(address)).arrayBuffer());
        const contents = () => {
            if (!opened.has(name)) notes.opened = JSON.stringify([...opened.add(name)]);
            return content ??= bringNow(address) ?? new Uint8Array(size);
        };
        Object.defineProperties(add(name), {contents: {get: contents}, usedBytes: {value: size}});
    }
    Module.postRun.push(() => setTimeout(async () => {
        const missing = Object.keys(later).filter(name => !name.endsWith('-whole.ttc'));  // a rare one
        const bringSome = async () => {
            while (missing.length) await Module.bring(missing.shift()).catch(() => {});
        };
        await Promise.all([1, 2, 3, 4].map(bringSome));
        navigator.serviceWorker?.register('worker.js');
    }, 1000));
    await Promise.allSettled([...opened].filter(name => name in later).map(Module.bring));
}
function bringNow(address) {
    const request = new XMLHttpRequest();
    request.open('GET', Module.locateFile(address), false);
    request.overrideMimeType('text/plain; charset=x-user-defined');
    try {
        request.send();
    } catch {}
    return request.status == 200 ? Uint8Array.from(request.responseText, sign => sign.charCodeAt()) : null;
}

// ---- The family's
let database;
const late = new Set();  // what the database couldn't take

// Only one page writes: the one that was opened last. Each raises the version, which closes the database to the others.
const open = version => new Promise((done, fail) => {
    const asked = indexedDB.open(NAME, version);
    asked.onupgradeneeded = () => asked.result.objectStoreNames.length || asked.result.createObjectStore('files');
    asked.onsuccess = () => done(asked.result);
    asked.onerror = () => fail(asked.error);
});
async function own(version) {
    database = await open(version);
    database.onversionchange = () => {
        database.close();
        Module.sleep();
    };
}
// A page that the browser has frozen couldn't let go of it.
document.addEventListener('freeze', () => database?.close());
document.addEventListener('resume', () => database && !Module.isAsleep && own(database.version).catch(() => Module.sleep()));

async function readFamily() {
    FS.mkdirTree(FAMILY);
    const before = await open();
    before.close();
    await own(before.version + 1 + Math.floor(Math.random() * 1000));
    await new Promise((done, fail) => {
        const reading = database.transaction('files'), files = reading.objectStore('files');
        files.openCursor().onsuccess = ({target: {result: entry}}) => {
            if (!entry) return;
            FS.mkdirTree(entry.key.slice(0, entry.key.lastIndexOf('/')));
            FS.writeFile(entry.key, entry.value);
            entry.continue();
        };
        reading.oncomplete = done;
        reading.onabort = () => fail(reading.error);
    });
}

function keep(...names) {
    const all = new Set([...late, ...names]);
    const fail = () => {
        for (const name of all) late.add(name);
        _onStoringFailed();
    };
    late.clear();
    try {
        // "strict" would wait for the disk each time: with a slow one, the last answers would be lost when the browser is killed.
        const change = database.transaction('files', 'readwrite', {durability: 'relaxed'}), files = change.objectStore('files');
        for (const name of all) FS.analyzePath(name).exists ? files.put(FS.readFile(name), name) : files.delete(name);
        change.onabort = fail;
        change.commit();
    } catch {
        fail();
    }
}
// A file of the game is complete when it gets its name.
function keepChanges() {
    const {rename, unlink} = FS;
    FS.rename = (from, to) => {
        const before = FS.analyzePath(to).object;
        rename(from, to);
        // Else FS would find the old content again, once the new one has gone.
        if (before && before != FS.analyzePath(to).object) FS.destroyNode(before);
        keep(from, to);
    };
    FS.unlink = name => {
        unlink(name);
        keep(name);
    };
}

// ---- The beginning
// A newer version has been fetched: now, before anyone plays, is the time to change to it.
async function isNewest() {
    const waiting = (await navigator.serviceWorker?.getRegistration())?.waiting;
    if (!waiting) return true;
    const follow = () => /installed|activating/.test(waiting.state) || location.reload();
    waiting.onstatechange = follow;
    waiting.postMessage('begin');
    follow();
}

Module.postRun = [];
Module.preRun = [async () => {
    const {language, script, region} = new Intl.Locale(navigator.language);
    const locale = [language, script].filter(Boolean).join('-') + (region ? '_' + region : '');
    Object.assign(ENV, {LANG: locale, SUMWISE_ASSETS: '/assets', SUMWISE_DATA: FAMILY, ICU_DATA: '/assets/icu'});
    addRunDependency('files');
    if (!await isNewest()) return;
    await Promise.all([unpack(), readFamily().catch(error => {
        console.log('Nothing is kept: ' + error);
        Module.postRun.push(() => _onStoringFailed());
    })]);
    keepChanges();
    removeRunDependency('files');
}];
}
