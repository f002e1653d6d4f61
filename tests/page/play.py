"""Plays the built page as a family does. Nothing may be missing when the browser was killed."""
import tempfile, time

from browser import Chromium, Firefox, Game, Server, until

ENTER, RIGHT = "\ue007", "\ue014"


def pass_welcome(game, wanted):
    """Taps away whatever greets a new family."""
    while not game.find(wanted):
        for button in ["Next", "Close"]:
            if place := game.settled(button):
                game.browser.touch(place)


def right_option(game):
    """24 + 13 has its digits in cells."""
    rows = [[game.text(f"{row}/ans_{place}") for place in (1, 2, 3, 4)] for row in ("Digit_1", "Digit_2")]
    total = str(sum(int("".join(filter(str.isdigit, "".join(row)))) for row in rows))
    return next(f"Option_{i}" for i in (1, 2, 3, 4) if game.text(f"Option_{i}") == total)


def answer(game, number):
    """Answers only come in while the page turns: whoever is too quick taps once more."""
    option = right_option(game)
    while game.text("Header/Counter").startswith(f"{number} ") and not game.find(f"{option}/Verdict"):
        game.tap(option)
        time.sleep(0.2)


def play_round(game, questions):
    game.wait("Option_4")
    for number in range(1, questions + 1):
        until(lambda: game.text("Header/Counter").startswith(f"{number} "), f"question {number}")
        answer(game, number)


def family_on_phone(server, profile):
    def start():
        browser = Chromium(profile)
        browser.open(server.address)
        return browser, Game(browser)

    browser, game = start()
    yield browser
    print("A new family names its child")
    pass_welcome(game, "InputField")
    game.tap("InputField")
    browser.type("Ida")
    until(lambda: game.text("Typed").startswith("Ida"), "the name")
    browser.picture("name")
    game.tap("Save")
    until(lambda: game.text("ChildName") == "Ida", "Ida")
    game.tap("Addition")  # of all topics

    print("Ida plays a round")
    game.show("Addition/txt_2DigitAdd")
    play_round(game, 10)
    game.wait("PlayAgain")
    browser.picture("result")

    print("She answers once more, and the browser is killed")
    game.tap("PlayAgain")
    before = game.family()
    play_round(game, 1)
    until(lambda: game.family() != before, "the answer in her report")
    before = game.family()
    browser.kill()

    browser, game = start()
    yield browser
    until(lambda: game.text("ChildName") == "Ida", "Ida")
    again = game.family()
    changed = [name for name, content in before.items() if name.startswith("Ida") and again.get(name) != content]
    assert not changed, f"{changed} are not as they were"
    game.show("ReportCard")
    game.wait("ReportCard")
    browser.picture("report")

    print("It starts without a network, by a link")
    until(lambda: browser.run("return navigator.serviceWorker.controller != null"), "the worker")
    server.stop()
    browser.open(server.address + "?event=bingo")
    until(lambda: game.text("ChildName") == "Ida", "Ida")
    browser.picture("offline")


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


for story in [keys_in_firefox, family_on_phone]:
    server, browsers = Server(), []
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
