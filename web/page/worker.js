// Keeps what this child needs for times without a network. A newer version is fetched beside the one that runs, only what
// has changed of it, and takes its place when the game is started the next time: files.js. web/pack.py fills in FILES.
const FILES = ALL_FILES, addressOf = name => FILES[name] ? `${name}?${FILES[name]}` : name;
const always = ['./', 'manifest.json', 'icon.png', 'sumwise.script', 'sumwise.data', 'sumwise.code'];
const isOurs = name => always.includes(name) || name in FILES;

// What is kept belongs to the whole host, where other apps and other versions may lie in other folders.
const folder = new URL('./', location), own = `sumwise ${folder.pathname} `, now = own + 'VERSION';
const keptByUs = async () => (await caches.keys()).filter(name => name.startsWith(own));
const nameOf = request => new URL(request.url).pathname.slice(folder.pathname.length).replace(/^(index\.html)?$/, './');

addEventListener('install', event => event.waitUntil((async () => {
    const kept = await caches.open(now), names = new Set(always);
    for (const version of await keptByUs())
        for (const request of await (await caches.open(version)).keys()) names.add(nameOf(request));
    const load = async name => {
        const address = addressOf(name), same = FILES[name] && await caches.match(address);
        await (same ? kept.put(address, same) : kept.add(new Request(address, {cache: FILES[name] ? 'default' : 'no-cache'})));
    };
    await Promise.all([...names].filter(isOurs).map(load));
})()));

addEventListener('message', () => skipWaiting());

addEventListener('activate', event => event.waitUntil((async () => {
    for (const version of await keptByUs()) if (version != now) await caches.delete(version);
    await clients.claim();
})()));

addEventListener('fetch', event => {
    const name = nameOf(event.request);
    if (!isOurs(name)) return;
    event.respondWith((async () => {
        const kept = await caches.open(now), known = await kept.match(name == './' ? name : event.request);
        if (known && event.request.cache != 'reload') return known;
        const answer = await fetch(event.request);
        if (answer.ok && name in FILES) kept.put(event.request, answer.clone());
        return answer;
    })());
});
