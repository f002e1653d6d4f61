"""A browser with the page in it, played as a child does: by real touches and keys."""
import base64, contextlib, json, os, signal, socket, subprocess, time, urllib.request
from pathlib import Path

ROOT = Path(__file__).parents[2]
SEEN = ROOT / "build/seen"  # pictures of what the tests saw
PHONE = {"deviceMetrics": {"width": 412, "height": 915, "pixelRatio": 2.6, "touch": True, "mobile": True},
         "userAgent": "Mozilla/5.0 (Linux; Android 14; Phone) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/130.0.0.0 Mobile Safari/537.36"}


def free_port():
    with socket.socket() as one:
        one.bind(("127.0.0.1", 0))
        return one.getsockname()[1]


def until(found, what, seconds=60):
    """Waits for what is to come, however slow the machine is."""
    end = time.monotonic() + seconds
    while not (result := found()):
        if time.monotonic() > end:
            raise AssertionError(f"{what} didn't come")
        time.sleep(0.05)
    return result


class Server:
    """Hands out the page as tools/serve does for a family."""

    def __init__(self):
        self.port = free_port()
        self.address = f"http://localhost:{self.port}/"
        self.process = subprocess.Popen([ROOT / "tools/serve", str(self.port)], stdout=subprocess.DEVNULL)
        until(self.answers, "the server")

    def answers(self):
        try:
            return urllib.request.urlopen(self.address).status == 200
        except OSError:
            return False

    def stop(self):
        self.process.kill()
        self.process.wait()


class Browser:
    """Chromium, on a phone or a PC."""

    def __init__(self, profile, phone=True):
        self.phone = phone
        port = free_port()
        self.driver = subprocess.Popen(["chromedriver", f"--port={port}", "--silent"], stdout=subprocess.DEVNULL)
        self.url = f"http://127.0.0.1:{port}"
        until(self.is_ready, "chromedriver")
        arguments = ["--headless", "--disable-gpu", "--disable-quic", "--no-first-run", "--disable-background-networking",
                     "--disable-component-update", "--disable-sync", "--disable-dev-shm-usage", f"--user-data-dir={profile}",
                     "--window-size=1366,768"] + ["--no-sandbox"] * (os.geteuid() == 0)
        options = {"args": arguments, **({"mobileEmulation": PHONE} if phone else {})}
        session = self.ask("POST", "/session", {"capabilities": {"alwaysMatch": {
            "goog:chromeOptions": options, "goog:loggingPrefs": {"browser": "ALL"}}}})
        self.url += "/session/" + session["sessionId"]
        self.process = session["capabilities"]["goog:processID"]

    def is_ready(self):
        try:
            return self.ask("GET", "/status")["ready"]
        except OSError:
            return False

    def ask(self, method, path, body=None):
        request = urllib.request.Request(self.url + path, method=method, data=json.dumps(body).encode() if method == "POST" else None)
        try:
            with urllib.request.urlopen(request, timeout=120) as answer:
                return json.load(answer)["value"]
        except urllib.error.HTTPError as error:
            raise AssertionError(json.load(error)["value"]["message"].split("\n")[0]) from None

    def open(self, address):
        self.ask("POST", "/url", {"url": address})

    def run(self, script, *words):
        return self.ask("POST", "/execute/sync", {"script": script, "args": words})

    def devtools(self, command, **parameters):
        return self.ask("POST", "/goog/cdp/execute", {"cmd": command, "params": parameters})

    def touch(self, *fingers):
        """Each finger is a place; all come down at once."""
        kind = "touch" if self.phone else "mouse"
        self.ask("POST", "/actions", {"actions": [
            {"type": "pointer", "id": f"finger{i}", "parameters": {"pointerType": kind}, "actions": [
                {"type": "pointerMove", "x": round(x), "y": round(y)}, {"type": "pointerDown"},
                {"type": "pause", "duration": 60}, {"type": "pointerUp"}]} for i, (x, y) in enumerate(fingers)]})

    def type(self, text):
        self.ask("POST", "/actions", {"actions": [{"type": "key", "id": "keys", "actions": [
            {"type": way, "value": sign} for sign in text for way in ("keyDown", "keyUp")]}]})

    def picture(self, name):
        SEEN.mkdir(parents=True, exist_ok=True)
        (SEEN / f"{name}.png").write_bytes(base64.b64decode(self.ask("GET", "/screenshot")))

    def log(self):
        return [line["message"] for line in self.ask("POST", "/se/log", {"type": "browser"})]

    def kill(self):
        """Without a word to the page."""
        with contextlib.suppress(ProcessLookupError):
            os.kill(self.process, signal.SIGKILL)
        self.driver.kill()
        self.driver.wait()

    def close(self):
        self.ask("DELETE", "")
        self.driver.terminate()
        self.driver.wait()


class Game:
    """What is in the page."""

    def __init__(self, browser):
        self.browser = browser

    def find(self, name):
        """Where it is in the page, and what it says; none: it isn't shown."""
        return self.browser.run("""
            if (!window.Module?.calledRun) return null;
            const answer = Module.ccall('whereIs', 'string', ['string'], [arguments[0]]), canvas = document.querySelector('canvas');
            const [x, y, ...text] = answer.split(' '), scale = canvas.clientWidth / canvas.width;
            return answer ? [x * scale, y * scale, text.join(' ')] : null""", name)

    def wait(self, name):
        return until(lambda: self.find(name), name)

    def text(self, name):
        return (self.find(name) or ["", "", ""])[2]

    def settled(self, name):
        """Its place, once it stands still."""
        before = self.find(name)
        time.sleep(0.15)
        return before and self.find(name) == before and before[:2]

    def tap(self, name):
        self.browser.touch(until(lambda: self.settled(name), name))

    def show(self, screen):
        return self.browser.run("return Module.ccall('openScreen', 'number', ['string'], [arguments[0]])", screen)

    def family(self):
        """All of the children's files."""
        return self.browser.run("""
            const files = FS.readdir('/family').filter(name => name.endsWith('.xml'));
            return Object.fromEntries(files.map(name => [name, FS.readFile('/family/' + name, {encoding: 'utf8'})]))""")
