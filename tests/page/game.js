// Opens the built page in Debian's Chromium, and plays as a child does: with real touches, keys and a mouse.
const {chromium} = require('playwright-core'), {spawn} = require('child_process'), fs = require('fs');

const devices = {
    phone: {viewport: {width: 412, height: 915}, deviceScaleFactor: 2.6, hasTouch: true, isMobile: true,
        userAgent: 'Mozilla/5.0 (Linux; Android 14; Phone) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/156.0.0.0 Mobile Safari/537.36'},
    pc: {viewport: {width: 1366, height: 768}, deviceScaleFactor: 1},
};

function serve(page, port) {
    const server = spawn('node', [__dirname + '/server.js', page, port], {stdio: 'inherit'});
    return new Promise(done => setTimeout(() => done(server), 400));
}

// Notes when pictures come and how long they take, in the page itself.
function watch() {
    const notes = window.notes = {first: 0, frames: []};
    const put = CanvasRenderingContext2D.prototype.putImageData, ask = window.requestAnimationFrame;
    let drew = 0;
    CanvasRenderingContext2D.prototype.putImageData = function (...all) {
        const start = performance.now();
        put.apply(this, all);
        drew += performance.now() - start + 1e-6;
        notes.first ||= performance.now();
    };
    window.requestAnimationFrame = call => ask.call(window, now => {
        const start = performance.now();
        drew = 0;
        call(now);
        if (drew) notes.frames.push([start, performance.now() - start, drew]);
    });
}

async function open(device, profile, address, options = {}) {
    const context = await chromium.launchPersistentContext(profile, {...devices[device], ...options,
        executablePath: '/usr/bin/chromium', args: ['--no-sandbox', '--disable-dev-shm-usage', '--autoplay-policy=user-gesture-required', ...options.args ?? []]});
    await context.addInitScript(watch);
    const page = context.pages()[0];
    page.on('crash', () => console.log('  FAULT: the page crashed'));
    page.on('console', line => (options.log ?? console.log)('  page: ' + line.text().slice(0, 400)));
    page.on('pageerror', error => console.log('  FAULT: ' + String(error.stack ?? error).slice(0, 1500)));
    await page.goto(address);
    const game = {context, page, device,
        where: async name => {
            const answer = await page.evaluate(name => window.Module?.calledRun ? Module.ccall('whereIs', 'string', ['string'], [name]) : '', name);
            if (!answer) return null;
            const [x, y] = answer.split(' ', 2).map(Number), text = answer.split(' ').slice(2).join(' ');
            const scale = await page.evaluate(() => document.querySelector('canvas').width / document.querySelector('canvas').clientWidth);
            return {x: x / scale, y: y / scale, text};
        },
        waitFor: async (name, seconds = 20) => {
            for (let i = 0; i < seconds * 20; ++i) {
                const found = await game.where(name);
                if (found) return found;
                await page.waitForTimeout(50);
            }
            await page.screenshot({path: `${process.env.SEEN}/missing.png`});
            throw new Error('missing: ' + name);
        },
        tap: async name => {
            let {x, y} = await game.waitFor(name), before;
            do {  // until it stands still
                before = [x, y];
                await page.waitForTimeout(300);
                ({x, y} = await game.where(name) ?? {x, y});
            } while (x != before[0] || y != before[1]);
            device == 'phone' ? await page.touchscreen.tap(x, y) : await page.mouse.click(x, y);
        },
        wait: seconds => page.waitForTimeout(seconds * 1000),
        picture: name => page.screenshot({path: `${process.env.SEEN}/${name}.png`}),
        show: name => page.evaluate(name => Module.ccall('openScreen', 'number', ['string'], [name]), name),
        back: async () => { await page.keyboard.press('Escape'); await page.waitForTimeout(700); },
        family: () => page.evaluate(() => Object.fromEntries(FS.readdir('/family').filter(name => FS.isFile(FS.stat('/family/' + name).mode))
            .map(name => [name, new TextDecoder().decode(FS.readFile('/family/' + name))]))),
        kill: async () => {
            const found = require('child_process').execSync(`pgrep -f -- '--user-data-dir=${profile}'`).toString().trim().split('\n');
            for (const id of found) try { process.kill(Number(id), 'SIGKILL'); } catch {}
            await new Promise(done => setTimeout(done, 1000));
        },
        notes: () => page.evaluate(() => { const now = window.notes, frames = now.frames; now.frames = []; return {first: now.first, frames}; }),
    };
    return game;
}
module.exports = {serve, open};
