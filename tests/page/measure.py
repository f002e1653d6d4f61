"""How quick the page is on a phone, its processor slowed down so many times: tools/check-page measure [4]

First how long a first visit waits for a picture, while tools/serve hands out the files as they are. Then for each scene
the longest frame when all of it is new, and pictures a second. Other work on this machine slows down all of it."""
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


NETWORKS = {"3G": (1.6, 150), "4G": (9, 60), "no wait": (1000, 0)}  # Mbit/s and ms


def main(slower):
    profile, server = tempfile.mkdtemp(), Server()

    def start(what, profile, network="no wait"):
        browser = Chromium(profile)
        browser.devtools("Page.addScriptToEvaluateOnNewDocument", source=WATCH)
        browser.devtools("Emulation.setCPUThrottlingRate", rate=slower)
        megabits, latency = NETWORKS[network]
        browser.devtools("Network.enable")
        browser.devtools("Network.emulateNetworkConditions", offline=False, latency=latency,
                         downloadThroughput=megabits * 125_000, uploadThroughput=megabits * 125_000)
        browser.open(server.address)
        time.sleep(3 if network != "3G" else 10)  # whoever asks, slows it down
        print(f"First picture, {what}: {until(lambda: browser.run('return window.first_'), 'a picture'):.0f} ms")
        return browser

    try:
        for network in ["3G", "4G"]:
            with tempfile.TemporaryDirectory(ignore_cleanup_errors=True) as fresh:
                start(f"the first time, by {network}", fresh, network).kill()
        browser = start("the first time, without waiting for a network", profile)
        until(lambda: browser.run("return navigator.serviceWorker.controller != null"), "the worker")
        browser.kill()
        browser = start("later", profile)
        look(browser, Game(browser))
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
