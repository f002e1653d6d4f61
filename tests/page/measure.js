// How quick the page is: node measure.js FOLDER_OF_THE_PAGE [phone|pc] [times that the processor is slowed down]
const {serve, open} = require('./game'), fs = require('fs'), os = require('os'), path = require('path'), {execSync} = require('child_process');
const [folder, device = 'phone', slower = 1] = process.argv.slice(2);
const sorted = list => [...list].sort((a, b) => a - b), at = (list, part) => sorted(list)[Math.floor(list.length * part)] ?? 0;

(async () => {
    const port = 8200 + Math.floor(Math.random() * 500), server = await serve(folder, port), address = `http://localhost:${port}/`;
    const profile = fs.mkdtempSync(path.join(os.tmpdir(), 'measure-'));
    try {
        for (const start of ['first start', 'second start']) {
            const game = await open(device, profile, 'about:blank');
            const session = await game.context.newCDPSession(game.page);
            await session.send('Emulation.setCPUThrottlingRate', {rate: Number(slower)});
            await game.page.goto(address);
            await game.waitFor('MainScreen', 60);
            await game.wait(3);
            const {first} = await game.notes();
            console.log(`${device} x${slower}, ${start}: first picture after ${Math.round(first)} ms`);
            if (start == 'second start') {
                const look = async (what, act, seconds) => {
                    await game.wait(1);
                    await game.notes();
                    await act();
                    await game.wait(seconds);
                    const {frames} = await game.notes(), times = frames.map(f => f[1]), put = frames.map(f => f[2]);
                    console.log(`  ${what}: ${frames.length} frames in ${seconds} s, median ${at(times, .5).toFixed(1)}, 95% ${at(times, .95).toFixed(1)}, longest ${Math.max(0, ...times).toFixed(1)} ms (of which the canvas ${at(put, .5).toFixed(1)})`);
                };
                const show = game.show;
                for (let i = 0; i < 6; ++i) await game.page.keyboard.press('Escape'), await game.wait(0.3);
                await look('popup opens (settings)', () => show('Settings'), 1);
                await look('popup opens again', async () => { await game.page.keyboard.press('Escape'); await game.wait(0.6); await game.notes(); await show('Settings'); }, 1);
                await game.page.keyboard.press('Escape');
                await look('game opens', () => show('Addition/txt_2DigitAdd'), 1.5);
                await look('balloons', () => show(process.env.BUSY ?? 'FunMath/txt_BalloonPop'), 5);
                await game.picture('busy-' + device);
                const wasm = await game.page.evaluate(() => Module.HEAPU8?.length ?? 0);
                const rss = execSync(`ps -eo rss,args | grep -- '--type=renderer' | grep -- '${profile}' | grep -v grep | sort -n | tail -1 | awk '{print $1}'`).toString();
                console.log(`  memory: the game ${(wasm / 1e6).toFixed(0)} MB, its browser process ${(rss / 1e3).toFixed(0)} MB`);
            }
            await game.context.close();
        }
    } finally {
        server.kill();
    }
})().catch(error => { console.log(error.stack); process.exit(1); });
