#!/usr/bin/python3
"""Puts the page together: web/pack.py FOLDER_OF_THE_BUILD FOLDER_OF_ICU FOLDER_OF_THE_PAGE

What every start reads is in sumwise.data, what only some need lies beside it: languages, their fonts, sounds."""
import gzip, hashlib, json, re, shutil, struct, subprocess, sys
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

build, icu, page = map(Path, sys.argv[1:])
FONTS = Path("/usr/share/fonts/truetype")
LARGE = 400_000  # such fonts are cut down to the letters of the game's own texts, and to all from which names are made
NAMES = "20-7e,a0-52f,1e00-1eff,2000-206f"


def letters():
    texts = [*Path("assets").rglob("*.xml"), *Path("assets/texts").iterdir(), *Path("src").rglob("*.cpp")]
    return "".join(sorted(set("".join(text.read_text() for text in texts)) - {"\n"}))


def cut(font, to):
    subprocess.run(["/usr/bin/pyftsubset", font, "--font-number=0", f"--text-file={build}/letters", f"--unicodes={NAMES}",
                    "--no-hinting", f"--output-file={to}"], check=True, stderr=subprocess.DEVNULL)


def fonts():
    """Cut anew only when the texts have other letters."""
    folder, known = build / "fonts", build / "letters"
    names = sorted(set(re.findall(r"[a-z-]+/[A-Za-z0-9-]+\.tt[fc]", Path("src/platform/draw/font.cpp").read_text())))
    now = letters()
    if not known.exists() or known.read_text() != now or any(not (folder / Path(name).name).exists() for name in names):
        shutil.rmtree(folder, ignore_errors=True)
        folder.mkdir(parents=True)
        known.write_text(now)
        with ThreadPoolExecutor() as workers:
            for name in names:
                font, to = FONTS / name, folder / Path(name).name
                workers.submit(cut, font, to) if font.stat().st_size > LARGE else shutil.copy(font, to)
        shutil.copy(FONTS / "wqy/wqy-microhei.ttc", folder / "wqy-microhei-whole.ttc")
    return {f"/assets/fonts/{font.name}": font for font in folder.iterdir()}


def isFirst(name):
    if "/fonts/" in name:
        return re.search(r"/(Andika|Quicksand|NotoSans|NotoSansMath|NotoSansSymbols2)-\w+\.", name)
    return not name.endswith((".po", ".dict", ".ogg"))


game = {f"/{file}": file for file in Path("assets").rglob("*") if file.is_file()}
game |= {f"/assets/icu/{icu.name}/{file.relative_to(icu)}": file for file in icu.rglob("*") if file.is_file()}
game |= fonts()
first = {name: game[name].read_bytes() for name in sorted(game) if isFirst(name)}
later = sorted(set(game) - set(first), key=lambda name: (not name.endswith(".ogg"), name))

shutil.rmtree(page, ignore_errors=True)
shutil.copytree("web/page", page)
for name in later:
    (page / f"later{name}").parent.mkdir(parents=True, exist_ok=True)
    shutil.copy(game[name], page / f"later{name}")
index = json.dumps({"first": {name: len(content) for name, content in first.items()},
                    "later": {name: game[name].stat().st_size for name in later}}).encode()
(page / "sumwise.data").write_bytes(gzip.compress(struct.pack("<I", len(index)) + index + b"".join(first.values()), mtime=0))
for name in ["sumwise.js", "sumwise.wasm"]:
    shutil.copy(build / name, page)

files = [str(file.relative_to(page)) for file in sorted(page.rglob("*")) if file.is_file()]
version = hashlib.sha256(b"".join((page / name).read_bytes() for name in files)).hexdigest()[:12]
kept = [name for name in files if name.endswith((".js", ".wasm", ".data")) and name != "worker.js" or
        name.startswith("later/") and not name.endswith("-whole.ttc")]
for name in ["index.html", "worker.js"]:
    text = (page / name).read_text()
    (page / name).write_text(text.replace("VERSION", version).replace("FILES", json.dumps(kept)))
