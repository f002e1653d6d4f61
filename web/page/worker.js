// Keeps what this device needs for times without a network. Of a newer version it fetches what has changed, beside the one
// that runs; the next start begins with it. web/pack.py fills in FILES and VERSION.
const FILES = ALL_FILES, addressOf = name => FILES[name] ? `${name}.txt?${FILES[name]}` : name;
const always = ['./', 'manifest.json', 'icon.png', 'sumwise.script', 'sumwise.data', 'sumwise.code'];
const isOurs = name => always.includes(name) || name in FILES;

// What is kept belongs to the whole host, where other apps and other versions may lie in other folders.
const folder = new URL('./', location).pathname, own = `sumwise ${folder} `;
const versions = async () => (await caches.keys()).filter(name => name.startsWith(own));  // the newest last
const nameOf = request => new URL(request.url).pathname.slice(folder.length).replace(/(^index\.html|\.txt)$/, '') || './';

addEventListener('install', event => event.waitUntil((async () => {
    skipWaiting();
    const names = new Set(always);
    for (const version of await versions())
        for (const request of await (await caches.open(version)).keys()) names.add(nameOf(request));
    const kept = await caches.open(own + 'VERSION');
    const load = async name => {
        const address = addressOf(name), same = FILES[name] && await caches.match(address);
        await (same ? kept.put(address, same) : kept.add(new Request(address, {cache: FILES[name] ? 'default' : 'no-cache'})));
    };
    await Promise.all([...names].filter(name => isOurs(name) && name != './').map(load));
    await load('./');  // with it this version is complete
})()));

addEventListener('activate', event => event.waitUntil(clients.claim()));

addEventListener('fetch', event => {
    const name = nameOf(event.request), isStart = name == './';
    if (!isOurs(name)) return;
    event.respondWith((async () => {
        const complete = [];
        for (const version of await versions()) if (await caches.match('./', {cacheName: version})) complete.push(version);
        const newest = complete.pop(), wanted = isStart ? './' : event.request;
        if (isStart) complete.forEach(version => caches.delete(version));
        const known = await caches.match(wanted, {cacheName: newest}) ?? await caches.match(wanted);
        if (known && event.request.cache != 'reload') return known;
        const answer = await fetch(event.request), copy = answer.clone();
        if (answer.ok && name in FILES) caches.open(newest ?? own + 'VERSION').then(kept => kept.put(event.request, copy));
        return answer;
    })());
});
