// All that the game reads and writes. Its files are in memory while it runs: its own come from the server, the family's
// from the browser's database, which gets each change in the same moment. FS, ENV and ccall are in sumwise.js.
{
const FAMILY = '/family', NAME = 'sumwise';

// ---- The game's own: what every start needs comes packed, the rest one by one
async function unpack() {
    const all = await Module.data, begin = 4 + new DataView(all).getUint32(0, true);
    const {first, languages, names} = JSON.parse(new TextDecoder().decode(new Uint8Array(all, 4, begin - 4)));
    let at = begin;
    for (const [name, size] of Object.entries(first)) {
        Object.assign(add(name), {contents: new Uint8Array(all, at, size), usedBytes: size});
        at += size;
    }
    soon.push(...inLanguage(names) ?? []);
    await bringLater(languages);
}
const folders = {};
function add(name) {
    const end = name.lastIndexOf('/'), path = name.slice(0, end);
    const folder = folders[path] ??= (FS.mkdirTree(path), FS.lookupPath(path).node);
    return folder.node_ops.mknod(folder, name.slice(end + 1), 0o100444, 0);
}

// Of the others a child needs few: those of its language, which are here before the first picture, the sounds, now and
// then a font for a name. What the game opens before it is here comes at once, and is here from the beginning next time.
const later = Object.keys(FILES).filter(file => file.startsWith('later/')).map(file => file.slice('later'.length));
const fileOf = name => 'later' + name, sizeOf = name => parseInt(FILES[fileOf(name)]);
const brought = {}, coming = {}, opened = new Set();
const soon = later.filter(name => name.endsWith('.ogg'));  // after the first picture
// What doesn't fit may be of a newer version: the next start begins with that.
function fits(name, content) {
    if (content.length == sizeOf(name)) return true;
    worker?.ready.then(registration => registration.update());
    return false;
}
Module.bring = async name => brought[name] ??= await (coming[name] ??= Module.get(fileOf(name), async body => {
    const content = new Uint8Array(await new Response(body).arrayBuffer());
    if (!fits(name, content)) throw Error(name + ' is cut or newer');
    return content;
}).finally(() => delete coming[name]));
function bringNow(name) {
    const request = new XMLHttpRequest();
    request.open('GET', addressOf(fileOf(name)), false);
    request.overrideMimeType('text/plain; charset=x-user-defined');
    try {
        request.send();
    } catch {}
    const {status, responseText} = request;
    return status == 200 && fits(name, responseText) ? Uint8Array.from(responseText, sign => sign.charCodeAt()) : null;
}
async function bringLater(languages) {
    for (const name of later) {
        const contents = () => {
            if (!opened.has(name)) {
                note('sumwise.opened', JSON.stringify([...opened.add(name)]));
                brought[name] ??= bringNow(name) ?? bringNow(name);
            }
            if (brought[name]) return brought[name];
            Module.bring(name).catch(() => {});  // later, without a wait
            throw new FS.ErrnoError(5);
        };
        Object.defineProperties(add(name), {contents: {get: contents}, usedBytes: {value: sizeOf(name)}});
    }
    const bringLanguage = tag => Promise.all((inLanguage(languages, tag) ?? []).map(Module.bring));
    const states = {};
    Module.hasLanguage = tag => {  // 1: it is here, 0: it is on its way, -1: it can't be had now
        if (!(tag in states)) {
            states[tag] = 0;
            bringLanguage(tag).then(() => states[tag] = 1, () => states[tag] = -1);
        }
        const state = states[tag];
        if (state < 0) delete states[tag];
        return state;
    };
    const before = JSON.parse(notes['sumwise.opened'] ?? '[]').filter(name => later.includes(name));
    delete notes['sumwise.opened'];
    await Promise.all([bringLanguage(), Promise.allSettled(before.map(Module.bring))]);
}

// What has gone through the worker is there without a network. At the first visit it comes after the first picture.
const worker = navigator.serviceWorker, folder = new URL('./', location).href;
Module.postRun = [() => setTimeout(async () => {
    await worker?.register('worker.js');
    if (worker && worker.controller?.scriptURL != folder + 'worker.js') {
        await new Promise(done => worker.oncontrollerchange = done);
        for (const name in brought) fetch(addressOf(fileOf(name)));
    }
    for (const name of soon) await Module.bring(name).catch(() => {});
}, 1000)];

// ---- The family's
let database;
const late = new Set();  // what the database couldn't take

const answerOf = asked => new Promise((done, fail) => {
    asked.onsuccess = () => done(asked.result);
    asked.onerror = () => fail(asked.error);
});

// Only one page writes: the one that was opened last. Each raises the version, which closes the database to the others.
function connect(version) {
    const asked = indexedDB.open(NAME, version);
    asked.onupgradeneeded = () => asked.result.objectStoreNames.length || asked.result.createObjectStore('files');
    return answerOf(asked);
}
async function own(version) {
    database = await connect(version);
    database.onversionchange = () => {
        database.close();
        Module.sleep();
    };
}
// A page that the browser has frozen couldn't let go of it.
document.addEventListener('freeze', () => database?.close());
document.addEventListener('resume', () => database && !Module.isAsleep && own(database.version).catch(() => Module.sleep()));

// The browser may not clear it away. Firefox asks the family, so once is enough.
addEventListener('pointerup', () => navigator.storage?.persist?.(), {once: true});

async function readFamily() {
    FS.mkdirTree(FAMILY);
    const before = await connect();
    before.close();
    await own(before.version + 1 + Math.floor(Math.random() * 1e6));
    const files = () => database.transaction('files').objectStore('files');
    const names = await answerOf(files().getAllKeys());
    // One that the disk has lost fails: the others are there.
    await Promise.allSettled(names.map(async name => {
        const content = await answerOf(files().get(name));
        FS.mkdirTree(name.slice(0, name.lastIndexOf('/')));
        FS.writeFile(name, content);
    }));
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
setInterval(() => late.size && keep(), 60000);  // there may be room now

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
Module.instantiateWasm = (imports, done) => Module.code.then(code => WebAssembly.instantiate(code, imports)).then(done) && {};
Module.preRun = [async () => {
    const {language, script, region} = new Intl.Locale(navigator.language);
    const locale = [language, script].filter(Boolean).join('-') + (region ? '_' + region : '');
    Object.assign(ENV, {LANG: locale, SUMWISE_ASSETS: '/assets', SUMWISE_DATA: FAMILY, ICU_DATA: '/assets/icu'});
    addRunDependency('files');
    const family = readFamily().catch(error => {
        if (error.name == 'VersionError') return Module.sleep();  // another page was opened in the same moment
        console.log('Nothing is kept: ' + error);
        database = database?.close();  // what couldn't be read may be there the next time
        Module.postRun.push(() => _onStoringFailed());
    });
    try {
        await unpack();
    } catch (error) {
        return Module.stop(error);
    }
    await family;
    if (Module.isAsleep) return;  // the start page stays, with its button
    keepChanges();
    removeRunDependency('files');
}];
}
