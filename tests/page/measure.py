"""How quick the page is on a phone, its processor slowed down so many times: tools/check-page measure [4]

For each scene: the longest frame when all of it is new, and pictures a second."""
import shutil, sys, tempfile, time

from browser import Chromium, Game, Server, until

# Notes when pictures come and how long they take, in the page itself.
WATCH = """
    const ask = requestAnimationFrame, put = CanvasRenderingContext2D.prototype.putImageData;
    window.frames_ = []; let drew;
    CanvasRenderingContext2D.prototype.putImageData = function (...all) { put.apply(this, all); drew = true; window.first_ ||= performance.now(); };
    window.requestAnimationFrame = call => ask(now => {
        const start = performance.now(); drew = false; call(now);
        if (drew) frames_.push(performance.now() - start);
    });"""


def main(slower):
    profile, server = tempfile.mkdtemp(), Server()
    try:
        for start in ["the first time", "later"]:
            browser = Chromium(profile)
            browser.devtools("Page.addScriptToEvaluateOnNewDocument", source=WATCH)
            browser.devtools("Emulation.setCPUThrottlingRate", rate=slower)
            browser.open(server.address)
            game = Game(browser)
            time.sleep(5)  # whoever asks, slows it down
            until(lambda: browser.run("return window.first_"), "a picture")
            print(f"First picture, {start}: {browser.run('return first_'):.0f} ms")
            until(lambda: browser.run("return navigator.serviceWorker.getRegistration().then(one => one?.active != null)"), "the worker")
            if start == "later":
                look(browser, game)
            browser.kill()
    finally:
        server.stop()
        shutil.rmtree(profile, ignore_errors=True)


def look(browser, game):
    def scene(what, screen, seconds):
        browser.run("frames_.length = 0")
        game.show(screen)
        time.sleep(seconds)
        frames = browser.run("return frames_")
        print(f"{what}: longest frame {max(frames):.0f} ms, {len(frames) / seconds:.0f} pictures a second")

    time.sleep(6)  # a child looks around first
    for popup in ["Settings", "ReportCard", "Addition/txt_2DigitAdd/settings"]:
        scene(popup, popup, 1)
        browser.type("\\ue00c")  # Escape
        time.sleep(0.7)
    for way in ["Addition/txt_2DigitAdd", "FunMath/txt_BalloonPop"]:
        scene(way, way, 3)
        browser.run("location.reload()") if way.startswith("Add") else None
        if way.startswith("Add"):
            game.wait("MainScreen")
            time.sleep(6)
    print(f"Memory of the game: {browser.run('return HEAPU8.length') / 1e6:.0f} MB")


main(float(sys.argv[1]) if len(sys.argv) > 1 else 4)
