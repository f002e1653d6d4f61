"""A browser with the page in it, played as a child does: by real touches and keys."""
import base64, contextlib, http.server, json, os, signal, socket, subprocess, threading, time, urllib.request
from pathlib import Path

ROOT = Path(__file__).parents[2]
SEEN = ROOT / "build/seen"  # pictures of what the tests saw
PHONE = {"deviceMetrics": {"width": 412, "height": 915, "pixelRatio": 2.6, "touch": True, "mobile": True},
         "userAgent": "Mozilla/5.0 (Linux; Android 14; Phone) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/130.0.0.0 Mobile Safari/537.36"}


def free_port():
    with socket.socket() as one:
        one.bind(("127.0.0.1", 0))
        return one.getsockname()[1]


def until(found, what, seconds=120):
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


class BadServer:
    """Loses files, cuts them or leaves one waiting, and refuses types that it doesn't know; later it has a newer version."""

    def __init__(self):
        self.troubles = {}  # of each file: what becomes of the next requests
        self.goes_on = threading.Event()
        self.asked, self.changes = [], {}

        class Handler(http.server.SimpleHTTPRequestHandler):
            do_GET = lambda handler: self.answer(handler)
            log_message = lambda *all: None

        self.server = http.server.ThreadingHTTPServer(("localhost", 0), Handler)
        self.address = f"http://localhost:{self.server.server_port}/"
        threading.Thread(target=self.server.serve_forever, daemon=True).start()

    def answer(self, handler):
        name = handler.path[1:].partition("?")[0] or "index.html"
        self.asked.append(name)
        trouble = next(iter(self.troubles.get(name, [])), None)
        if trouble:
            self.troubles[name].pop(0)
        file = ROOT / "build/page" / name
        if trouble == "missing" or not file.exists() or file.suffix not in [".html", ".js", ".json", ".png", ".txt"]:
            return handler.send_error(404)
        if trouble == "late":
            self.goes_on.wait()
        content = file.read_bytes()
        for before, after in self.changes.items():
            content = content.replace(before, after)
        handler.send_response(200)
        handler.send_header("Content-Type", handler.guess_type(name))
        handler.send_header("Content-Length", str(len(content)))
        handler.send_header("Last-Modified", handler.date_time_string(0))  # so browsers take it for fresh for years
        handler.end_headers()
        with contextlib.suppress(OSError):  # the browser has gone
            handler.wfile.write(content[:len(content) // 2] if trouble == "cut" else content)

    def stop(self):
        self.goes_on.set()
        self.server.shutdown()


class Browser:
    """What both browsers do alike. They are told by WebDriver's commands."""
    pointer = "mouse"

    def act(self, *devices):
        raise NotImplementedError

    def touch(self, *fingers):
        """Each finger is a place; all come down at once."""
        self.act(*({"type": "pointer", "id": f"finger{i}", "parameters": {"pointerType": self.pointer}, "actions": [
            {"type": "pointerMove", "x": round(x), "y": round(y)}, {"type": "pointerDown", "button": 0},
            {"type": "pause", "duration": 60}, {"type": "pointerUp", "button": 0}]} for i, (x, y) in enumerate(fingers)))

    def type(self, text):
        self.act({"type": "key", "id": "keys", "actions": [
            {"type": way, "value": sign} for sign in text for way in ("keyDown", "keyUp")]})

    def save(self, name, picture):
        SEEN.mkdir(parents=True, exist_ok=True)
        (SEEN / f"{name}.png").write_bytes(base64.b64decode(picture))

    def kill(self):
        """Without a word to the page."""
        for process in self.processes:
            with contextlib.suppress(ProcessLookupError):
                os.kill(process, signal.SIGKILL)


class Chromium(Browser):
    """On a phone or a PC."""

    def __init__(self, profile, phone=True):
        self.pointer = "touch" if phone else "mouse"
        port = free_port()
        driver = subprocess.Popen(["chromedriver", f"--port={port}", "--silent"], stdout=subprocess.DEVNULL)
        self.processes = [driver.pid]
        self.url = f"http://127.0.0.1:{port}"
        until(self.is_ready, "chromedriver")
        arguments = ["--headless", "--disable-gpu", "--disable-quic", "--no-first-run", "--disable-background-networking",
                     "--disable-component-update", "--disable-sync", "--disable-dev-shm-usage", f"--user-data-dir={profile}",
                     "--host-resolver-rules=MAP school 127.0.0.1", "--window-size=1366,768"] + ["--no-sandbox"] * (os.geteuid() == 0)
        options = {"args": arguments, **({"mobileEmulation": PHONE} if phone else {})}
        session = self.ask("POST", "/session", {"capabilities": {"alwaysMatch": {
            "goog:chromeOptions": options, "goog:loggingPrefs": {"browser": "ALL"}}}})
        self.url += "/session/" + session["sessionId"]
        self.processes.insert(0, session["capabilities"]["goog:processID"])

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

    def wait_for(self, promise):
        return self.ask("POST", "/execute/async", {"script": f"({promise}).then(arguments[0])", "args": []})

    def act(self, *devices):
        self.ask("POST", "/actions", {"actions": devices})

    def devtools(self, command, **parameters):
        return self.ask("POST", "/goog/cdp/execute", {"cmd": command, "params": parameters})

    def turn(self, width, height):
        self.devtools("Emulation.setDeviceMetricsOverride", width=width, height=height, deviceScaleFactor=2.6, mobile=True)

    def look_elsewhere(self):
        """In another tab, and back."""
        page = self.ask("GET", "/window")
        self.ask("POST", "/window", self.ask("POST", "/window/new", {"type": "tab"}))
        self.ask("DELETE", "/window")
        self.ask("POST", "/window", {"handle": page})

    def picture(self, name):
        self.save(name, self.ask("GET", "/screenshot"))

    def log(self):
        return [line["message"] for line in self.ask("POST", "/se/log", {"type": "browser"})]


class Firefox(Browser):
    """On a PC."""

    def __init__(self, profile):
        port = free_port()
        (Path(profile) / "user.js").write_text(f'user_pref("marionette.port", {port});\n')
        fox = subprocess.Popen(["firefox-esr", "--headless", "--marionette", "--no-remote", "--profile", profile],
                               env={**os.environ, "HOME": profile}, stdout=subprocess.DEVNULL, stderr=subprocess.DEVNULL)
        self.processes, self.count = [fox.pid], 0
        self.wire = until(lambda: self.reach(port), "Firefox")
        self.answers = self.wire.makefile("rb")
        self.read()
        self.ask("NewSession", capabilities={})

    def reach(self, port):
        try:
            return socket.create_connection(("127.0.0.1", port), timeout=120)
        except OSError:
            return None

    def read(self):
        length = b""
        while (sign := self.answers.read(1)) != b":":
            length += sign
        return json.loads(self.answers.read(int(length)))

    def ask(self, command, **parameters):
        self.count += 1
        message = json.dumps([0, self.count, f"WebDriver:{command}", parameters]).encode()
        self.wire.sendall(b"%d:%s" % (len(message), message))
        _, _, error, answer = self.read()
        assert not error, error
        return answer

    def open(self, address):
        self.ask("Navigate", url=address)

    def run(self, script, *words):
        return self.ask("ExecuteScript", script=script, args=words)["value"]

    def act(self, *devices):
        self.ask("PerformActions", actions=devices)

    def picture(self, name):
        self.save(name, self.ask("TakeScreenshot", full=False)["value"])

    def log(self):
        return []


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
            const place = new DOMMatrix(canvas.style.transform).transformPoint({x: x * scale, y: y * scale});
            return answer ? [place.x, place.y, text.join(' ')] : null""", name)

    def wait(self, name):
        return until(lambda: self.find(name), name)

    def text(self, name):
        return (self.find(name) or ["", "", ""])[2]

    def settled(self, name):
        """Its place, once it stands still."""
        before = self.find(name)
        time.sleep(0.15)
        return before and self.find(name) == before and before[:2]

    def tap(self, name, done):
        """Until it has had its effect: while screens change, the game takes no taps."""
        def try_again():
            if place := self.settled(name):
                self.browser.touch(place)
            end = time.monotonic() + 1
            while not (result := done()) and time.monotonic() < end:
                time.sleep(0.05)
            return result
        until(try_again, f"what {name} does")

    def show(self, screen):
        return self.browser.run("return Module.ccall('openScreen', 'number', ['string'], [arguments[0]])", screen)

    def family(self):
        """All of the children's files."""
        return self.browser.run("""
            const files = FS.readdir('/family').filter(name => name.endsWith('.xml'));
            return Object.fromEntries(files.map(name => [name, FS.readFile('/family/' + name, {encoding: 'utf8'})]))""")

    def stored(self):
        """The same, as the browser has them. It hands them out when all that was written before is there."""
        return self.browser.wait_for("""new Promise(done => indexedDB.open('sumwise').onsuccess = ({target: {result: database}}) => {
            const files = database.transaction('files').objectStore('files'), all = {};
            files.openCursor().onsuccess = ({target: {result: entry}}) => {
                if (!entry) return database.close(), done(all);
                if (entry.key.endsWith('.xml')) all[entry.key.split('/').pop()] = new TextDecoder().decode(entry.value);
                entry.continue();
            };
        })""")
