"""Plays the built page in Chromium as a family does, by touch. Nothing may be missing when the browser was killed."""
import shutil, sys, tempfile, time, traceback

from browser import Browser, Game, Server, until


def start(profile, address):
    browser = Browser(profile)
    browser.open(address)
    return browser, Game(browser)


def pass_welcome(game, wanted):
    """Taps away whatever greets a new family."""
    while not game.find(wanted):
        for button in ["Next", "Close"]:
            if place := game.settled(button):
                game.browser.touch(place)


def answer(game):
    """24 + 13 has its digits in cells."""
    rows = [[game.text(f"{row}/ans_{place}") for place in (1, 2, 3, 4)] for row in ("Digit_1", "Digit_2")]
    total = str(sum(int("".join(filter(str.isdigit, "".join(row)))) for row in rows))
    game.tap(next(f"Option_{i}" for i in (1, 2, 3, 4) if game.text(f"Option_{i}") == total))


def play_round(game, questions):
    game.wait("Option_4")
    for number in range(1, questions + 1):
        until(lambda: game.text("Header/Counter").startswith(f"{number} "), f"question {number}")
        answer(game)


def main():
    profile, server = tempfile.mkdtemp(), Server()
    browser, game = start(profile, server.address)
    try:
        print("A new family names its child")
        pass_welcome(game, "InputField")
        game.tap("InputField")
        browser.type("Ida")
        until(lambda: game.text("Typed").startswith("Ida"), "the name")
        browser.picture("name")
        game.tap("Save")
        until(lambda: game.text("ChildName") == "Ida", "Ida")
        browser.picture("hub")

        print("Ida plays a round")
        game.show("Addition/txt_2DigitAdd")
        play_round(game, 10)
        browser.picture("round")
        game.wait("PlayAgain")
        browser.picture("result")

        print("She answers once more, and the browser is killed")
        game.tap("PlayAgain")
        before = game.family()
        play_round(game, 1)
        until(lambda: game.family() != before, "the answer in her report")
        before = game.family()
        browser.kill()

        browser, game = start(profile, server.address)
        until(lambda: game.text("ChildName") == "Ida", "Ida")
        again = game.family()
        changed = [name for name, content in before.items() if name.startswith("Ida") and again.get(name) != content]
        assert not changed, f"{changed} are not as they were"
        game.show("ReportCard")
        time.sleep(1)
        browser.picture("report")

        print("It starts without a network, by a link")
        until(lambda: browser.run("return navigator.serviceWorker.controller != null"), "the worker")
        server.stop()
        browser.open(server.address + "?event=bingo")
        game.wait("ChildName")
        browser.picture("offline")
    except BaseException:
        browser.picture("fault")
        print("\n".join(browser.log()))
        raise
    finally:
        server.stop()
        browser.kill()
        shutil.rmtree(profile, ignore_errors=True)


main()
