// Proves in a real browser that the game begins, is played by touch, and keeps everything when its tab is closed:
// node prove.js FOLDER_OF_THE_PAGE
const {serve, open} = require('./game'), fs = require('fs'), os = require('os'), path = require('path');
const check = (what, holds) => { console.log((holds ? 'ok    ' : 'FAILS ') + what); if (!holds) process.exitCode = 1; };

async function answer(game) {  // "24 + 13" has its digits in cells
    const digit = async name => (await game.where(name))?.text ?? '';
    let sum = 0;
    for (const row of ['Digit_1', 'Digit_2']) sum += Number(await digit(row + '/ans_2') + await digit(row + '/ans_3'));
    for (let i = 1; i <= 4; ++i)
        if ((await game.where('Option_' + i))?.text == String(sum)) return game.tap('Option_' + i);
    throw new Error('no answer ' + sum);
}
const counter = async game => (await game.where('Header/Counter'))?.text;

async function round(game, questions, begin = () => game.tap('Btn_2')) {
    await begin();
    for (let i = 0; i < 100 && !await game.where('Option_4'); ++i) {  // its settings may open first
        if (await game.where('Play')) await game.tap('Play');
        await game.wait(0.1);
    }
    await game.waitFor('Option_4');
    for (let question = 1; question <= questions; ++question) {
        for (let i = 0; i < 100 && await counter(game) != `${question} / 10`; ++i) await game.wait(0.1);
        await game.wait(0.6);
        if (question == 1) await game.picture('5-game');
        await answer(game);
    }
}

(async () => {
    const port = 8123, address = `http://localhost:${port}/`, server = await serve(process.argv[2], port);
    const profile = fs.mkdtempSync(path.join(os.tmpdir(), 'family-'));
    try {
        let game = await open('phone', profile, address);
        await game.waitFor('Next');
        await game.wait(1);
        await game.picture('1-first-start');
        await game.tap('Next');
        await game.waitFor('Page_2');
        await game.wait(1);
        await game.tap('Close');
        await game.tap('InputField');
        await game.wait(0.5);
        await game.page.keyboard.type('Ida');
        await game.wait(0.5);
        await game.picture('2-name');
        check('what is typed stands in the field', (await game.where('Typed')).text.startsWith('Ida'));
        await game.tap('Save');
        await game.waitFor('TopicTile', 5).catch(() => {});
        await game.wait(1);
        await game.picture('3-topics');
        await game.tap('Close');
        await game.wait(1);
        await game.picture('4-hub');
        await round(game, 10);
        await game.wait(3);
        await game.picture('6-result');
        await game.show('Settings');
        await game.wait(1);
        await game.tap('Music');
        await game.wait(0.7);
        await game.picture('7-settings');
        for (let i = 0; i < 4 && !(await game.where('Btn_2')); ++i) await game.back();
        console.log('One more answer; the browser is killed 0.1 s later, without a word to the page');
        await round(game, 1, () => game.show('Addition/txt_2DigitAdd'));
        await game.wait(0.1);
        const kept = await game.family();
        await game.kill();

        game = await open('phone', profile, address);
        await game.waitFor('ChildName');
        await game.wait(2);
        await game.picture('8-again');
        check('the child is still there', (await game.where('ChildName')).text == 'Ida');
        const again = await game.family();
        for (const name of Object.keys(kept).filter(name => !name.includes('preferences')))
            check(`${name} is as it was: ${kept[name].length} bytes`, again[name] == kept[name]);
        await game.show('ReportCard');
        await game.wait(1.5);
        await game.picture('9-report');
        await game.context.close();

        console.log('Without a network, by a link, in other languages');
        game = await open('phone', profile, address);
        await game.waitFor('ChildName');
        for (let i = 0; i < 100 && !await game.page.evaluate(() => navigator.serviceWorker.controller); ++i) await game.wait(0.2);
        server.kill();
        await game.page.goto(address + '?event=bingo');
        await game.waitFor('ChildName');
        await game.wait(3.5);
        await game.picture('10-link-offline');
        await game.show('ChangeLanguage');
        await game.wait(2);
        await game.picture('11-languages');
        await game.context.close();
    } finally {
        server.kill();
    }
})().catch(error => { console.log('FAILS ' + error.stack); process.exit(1); });
