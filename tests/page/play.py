"""Plays the built page as a family does. Nothing may be missing when the browser was killed."""
import tempfile, time
from pathlib import Path

from browser import ROOT, BadServer, Chromium, Firefox, Game, Server, until

ENTER, RIGHT = "\ue007", "\ue014"


def pass_welcome(game, wanted):
    """Taps away whatever greets a new family."""
    while not game.find(wanted):
        for button in ["Next", "Close"]:
            if place := game.settled(button):
                game.browser.touch(place)


def right_option(game):
    """24 + 13 has its digits in cells. None while the question changes."""
    rows = [[game.text(f"{row}/ans_{place}") for place in (1, 2, 3, 4)] for row in ("Digit_1", "Digit_2")]
    numbers = ["".join(filter(str.isdigit, "".join(row))) for row in rows]
    total = str(sum(int(number or 0) for number in numbers))
    return next((f"Option_{i}" for i in (1, 2, 3, 4) if game.text(f"Option_{i}") == total), None)


def answer(game, number):
    """Taps until the answer stands in the report: between two questions the game takes none."""
    until(lambda: game.text("Header/Counter").startswith(f"{number} "), f"question {number}")
    before = game.family().get("Ida_Report.xml")

    def is_taken():
        if game.family().get("Ida_Report.xml") != before: return True
        if (option := right_option(game)) and (place := game.settled(option)): game.browser.touch(place)
    until(is_taken, f"answer {number}")


def family_on_phone(server, profile):
    def start():
        browser = Chromium(profile)
        browser.open(server.address)
        return browser, Game(browser)

    browser, game = start()
    yield browser
    print("A new family names its child")
    pass_welcome(game, "InputField")
    game.tap("InputField", lambda: browser.run("return document.activeElement.tagName == 'INPUT'"))
    browser.type("Ida")
    until(lambda: game.text("Typed").startswith("Ida"), "the name")
    browser.picture("name")
    game.tap("Save", lambda: game.find("ChooseTopic"))
    game.tap("Addition", lambda: not game.find("ChooseTopic"))
    assert game.text("ChildName") == "Ida"

    print("Ida plays a round")
    game.show("Addition/txt_2DigitAdd")
    for number in range(1, 11): answer(game, number)
    game.wait("PlayAgain")
    browser.picture("result")

    print("She looks elsewhere and answers once more, and the browser is killed")
    assert browser.run("return document.fullscreenElement != null"), "no full screen"
    browser.look_elsewhere()
    game.tap("PlayAgain", lambda: game.text("Header/Counter").startswith("1 "))
    answer(game, 1)
    before = game.family()
    assert game.stored() == before, "not all is stored"
    browser.kill()

    browser, game = start()
    yield browser
    until(lambda: game.text("ChildName") == "Ida", "Ida")
    again = game.family()
    changed = [name for name, content in before.items() if name.startswith("Ida") and again.get(name) != content]
    assert not changed, f"{changed} are not as they were"

    print("A finger that came down before a popup could be seen presses nothing on it")
    browser.run("""
        const canvas = document.querySelector('canvas');
        canvas.setPointerCapture = () => {};  // it takes only real fingers
        window.touch = (clientX, clientY) => {
            window.finger = ['pointerdown', 'pointerup'].map(type => new PointerEvent(type, {clientX, clientY}));
            window.touchAgain();
        };
        window.touchAgain = () => finger.forEach(event => canvas.dispatchEvent(event));""")

    def is_closed():
        if not game.find("SettingsTab"): return True
        if place := game.settled("Close"): browser.run("touch(...arguments)", *place)
    game.show("Settings")
    until(is_closed, "the end of the settings")
    game.show("Settings")
    time.sleep(1)  # by then it takes presses
    browser.run("touchAgain()")
    time.sleep(1)
    assert game.find("SettingsTab"), "it was pressed"

    game.show("ReportCard")
    game.wait("ReportCard")
    browser.picture("report")

    print("The disk has lost what it kept beside the database, her settings: she is there with her report")
    browser.kill()
    for file in Path(profile).glob("Default/IndexedDB/*.blob/*/*/*"): file.unlink()
    browser, game = start()
    yield browser
    until(lambda: game.text("ChildName") == "Ida", "Ida")
    assert game.family()["Ida_Report.xml"] == again["Ida_Report.xml"], "another report"

    print("Another tab begins in the same moment, a little later or earlier: this one waits to be touched")
    for order in [0, 1], [1, 0]:
        other = browser.devtools("Page.addScriptToEvaluateOnNewDocument", source=f"""{{
            const open = indexedDB.open.bind(indexedDB), asked = [];
            indexedDB.open = (name, version) => {{
                for (const more of version ? {order} : [0]) asked[more] = open(name, version && version + more);
                return asked[0];
            }};
        }}""")
        browser.open(server.address)
        until(lambda: browser.run("return document.querySelector('.asleep main button')?.clientWidth"), "its button")
        browser.picture("waiting")
        browser.devtools("Page.removeScriptToEvaluateOnNewDocument", **other)
        browser.touch((206, 300))
        until(lambda: game.text("ChildName") == "Ida", "Ida")

    print("A car race has the width of the phone, also after it is turned and turned back")
    game.show("FunMath/txt_DinoMode")
    for car, shape in {"Car_2": (412, 915), "Car_3": (915, 412), "Car_4": (412, 915)}.items():
        browser.turn(*shape)
        game.tap(car, lambda: game.find(f"{car}/CheckMark"))
        browser.picture(f"race-{car}")
        assert browser.run("const {width, height} = document.querySelector('canvas'); return width > height"), f"narrow in {shape}"
    frames = browser.wait_for("""new Promise(done => {
        const ask = requestAnimationFrame, begin = performance.now();
        let count = 0;
        window.requestAnimationFrame = act => ++count && ask(act);
        setTimeout(() => done(count / (performance.now() - begin) * 1000), 1000);
    })""")
    assert frames < 90, f"{frames} frames in a second"

    print("The phone has thrown the picture away: it is painted again")
    browser.run("const canvas = document.querySelector('canvas'); canvas.width = canvas.width; canvas.dispatchEvent(new Event('contextrestored'))")
    until(lambda: browser.run("return document.querySelector('canvas').getContext('2d').getImageData(9, 9, 1, 1).data[0]"), "the picture")

    print("It starts without a network, by a link")
    until(lambda: browser.run("return navigator.serviceWorker.controller != null"), "the worker")
    server.stop()
    browser.open(server.address + "index.html?event=bingo")
    until(lambda: game.text("ChildName") == "Ida", "Ida")
    browser.picture("offline")

    print("The back key leads to the question whether she leaves")
    until(lambda: game.find("Yes") or browser.ask("POST", "/back", {}), "the question")
    game.tap("Yes", lambda: browser.run("return !window.Module"))

    print("The game goes on in another tab: a button begins it here again, the next back key leaves this page")
    browser.open(server.address)
    until(lambda: game.text("ChildName") == "Ida", "Ida")
    browser.touch((206, 300))
    browser.run("indexedDB.open('sumwise', 1e9)")
    until(lambda: browser.run("return document.querySelector('.asleep main button')?.clientWidth && !history.state"), "its button")
    browser.ask("POST", "/back", {})
    assert browser.run("return !window.Module")


def keys_in_firefox(server, profile):
    browser = Firefox(profile)
    yield browser
    browser.open(server.address)
    game = Game(browser)
    print("On a PC, in Firefox, a round is played by keys")
    game.wait("MainScreen")
    game.show("Addition/txt_2DigitAdd")
    game.wait("Option_4")
    until(lambda: game.find("PlayAgain") or browser.type(ENTER + RIGHT), "the end of the round")
    browser.picture("firefox")


def bad_network(server, profile):
    browser = Chromium(profile)
    yield browser
    game = Game(browser)
    browser.open(server.address + "manifest.json")
    browser.wait_for("caches.open('another app').then(() => true)")

    def told():
        return browser.run("return document.querySelector('main.stopped p')?.textContent")

    def is_complete(version):
        return browser.wait_for(f"""caches.keys().then(all => all.find(name => name.includes('{version}')))
            .then(found => found && caches.match('./', {{cacheName: found}})).then(page => page != null)""")

    def has_basque():
        return until(lambda: browser.run("return Module.hasLanguage('eu')"), "an answer") > 0

    print("A file comes late, then cut, and is asked for once more; another one is missing for good")
    server.troubles = {"sumwise.data.txt": ["late", "cut"], "sumwise.script.txt": ["cut", "missing"]}
    browser.run("localStorage['sumwise.language'] = 'de-AT'")
    browser.open(server.address)
    until(told, "a sentence")
    assert told().startswith("Das Spiel kann nicht starten. Ist dieses Gerät"), told()
    browser.picture("stopped")
    server.goes_on.set()
    browser.run("document.querySelector('main button').click()")
    game.wait("MainScreen")

    print("A letter whose font didn't come can be written once it has come")
    pass_welcome(game, "InputField")
    game.tap("InputField", lambda: browser.run("return document.activeElement.tagName == 'INPUT'"))
    server.troubles = {"later/assets/fonts/Loma.ttf.txt": ["missing"] * 2}
    browser.type("ก")
    assert not game.text("Typed").startswith("ก"), "a letter without a font"
    until(lambda: game.text("Typed").startswith("ก") or browser.type("ก"), "the letter")
    assert server.asked.count("later/assets/fonts/Loma.ttf.txt") < 5, "it was asked for again and again"

    print("A newer version: only what has changed is loaded, and other apps keep what is theirs")
    until(lambda: browser.run("return navigator.serviceWorker.controller != null"), "the worker")
    data = browser.run("return addressOf('sumwise.data')").partition("?")[2].encode()
    server.changes, server.asked = {data: data + b"0", b"own + '": b"own + 'newer "}, []
    browser.open(server.address)
    until(lambda: is_complete("newer"), "the newer version")
    browser.open(server.address + "index.html")
    game.wait("MainScreen")
    assert browser.run("return addressOf('sumwise.data')").endswith(data.decode() + "0"), "still the old version"
    assert {name for name in server.asked if "sum" in name} == {"sumwise.data.txt"}, server.asked
    assert browser.wait_for("caches.has('another app')")

    print("A newer version while the game is open: a language that this device never had comes with the next start")
    server.asked = []
    browser.open(server.address)
    until(lambda: "worker.js" in server.asked, "the look for a newer version")
    texts = (ROOT / "build/page/later/assets/texts/EU.po.txt").read_bytes()
    size = browser.run("return FILES['later/assets/texts/EU.po']").encode()
    server.changes |= {texts: texts + b"\n", size: b"%d-0" % (len(texts) + 1), b"own + '": b"own + 'newest "}
    assert not has_basque(), "texts of another version"
    until(lambda: is_complete("newest"), "the newest version")
    browser.open(server.address)
    game.wait("MainScreen")
    assert has_basque(), "still none"

    print("Without https there is no worker: the page itself looks for a newer version")
    address, server.changes = server.address.replace("localhost", "school"), {}
    browser.open(address)
    game.wait("MainScreen")
    server.changes = {data: data + b"0"}

    def is_newer():
        browser.open(address)
        game.wait("MainScreen")
        return browser.run("return addressOf('sumwise.data')").endswith(data.decode() + "0")
    until(is_newer, "the newer version")


for story in [bad_network, keys_in_firefox, family_on_phone]:
    server, browsers = BadServer() if story == bad_network else Server(), []
    try:
        for browser in story(server, tempfile.mkdtemp()):
            browsers.append(browser)
    except BaseException:
        browsers[-1].picture("fault")
        print("\n".join(browsers[-1].log()))
        raise
    finally:
        server.stop()
        for browser in browsers:
            browser.kill()
print("The page works.")
