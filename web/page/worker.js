// Keeps the whole game for times without a network. A newer version is fetched beside the one that runs, and takes its
// place when the game is started the next time: files.js. VERSION and FILES are filled in by web/pack.py.
const version = 'VERSION', files = FILES;

addEventListener('install', event => event.waitUntil(
    caches.open(version).then(kept => kept.addAll(['./', 'manifest.json', 'icon.png'].map(name => new Request(name, {cache: 'no-cache'}))
        .concat(files.map(name => `${name}?${version}`))))));

addEventListener('message', () => skipWaiting());

addEventListener('activate', event => event.waitUntil(
    caches.keys().then(all => Promise.all(all.filter(name => name != version).map(name => caches.delete(name))))));

addEventListener('fetch', event => event.respondWith((async () => {
    const kept = await caches.open(version), known = await kept.match(event.request, {ignoreSearch: true});
    if (known) return known;
    const answer = await fetch(event.request);
    if (answer.ok) kept.put(event.request, answer.clone());  // a font for a rare name: it will be needed again
    return answer;
})()));
