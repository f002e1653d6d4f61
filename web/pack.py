#!/usr/bin/python3
"""Puts the page together: web/pack.py FOLDER_OF_THE_BUILD FOLDER_OF_ICU FOLDER_OF_THE_PAGE

What every start reads is packed in sumwise.data, what only some need lies beside it: languages, their fonts, sounds."""
import hashlib, json, re, shutil, struct, subprocess, sys
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path
from xml.etree import ElementTree

from fontTools import merge
from fontTools.ttLib import TTFont, scaleUpem

build, icu, page = map(Path, sys.argv[1:])
FONTS = Path("/usr/share/fonts/truetype")
LARGE = 400_000  # such fonts are cut down to the letters of the game's own texts, and to all from which names are made
NAMES = {chr(sign) for begin, end in [(0x20, 0x7e), (0xa0, 0x52f), (0x1e00, 0x1eff), (0x2000, 0x206f)] for sign in range(begin, end + 1)}
# Of Chinese, Japanese and Korean signs those that names are made of: the common ones of each alphabet
COMMON = {"gb2312": (0xb0, 0xd8), "big5": (0xa4, 0xc7), "euc_jp": (0xb0, 0xd0), "euc_kr": (0xb0, 0xc9)}
GREEK = {chr(sign) for sign in range(0x370, 0x400)}
OWN = ["Titles.ttf", "wqy-microhei-names.ttc", "wqy-microhei-whole.ttc"]
languages = ElementTree.parse("assets/texts/Languages.xml").getroot()


# ---- Fonts
def common_signs():
    signs = {bytes([row, column]).decode(alphabet, "ignore")
             for alphabet, rows in COMMON.items() for row in range(*rows) for column in range(0x40, 0xff)}
    return {sign for sign in signs if sign > "\u1100"}


def letters():
    texts = [*Path("assets").rglob("*.xml"), *Path("assets/texts").iterdir(), *Path("src").rglob("*.cpp")]
    return "".join(sorted(set("".join(text.read_text() for text in texts)) - {"\n"}))


def cut(font, to, signs, *more):
    subprocess.run(["/usr/bin/pyftsubset", font, "--font-number=0", f"--unicodes={','.join(f'{ord(sign):x}' for sign in signs)}",
                    "--no-hinting", "--layout-features+=cv39", *more, f"--output-file={to}"], check=True, stderr=subprocess.DEVNULL)


def letters_of(font):
    return set(map(chr, TTFont(font, fontNumber=0, lazy=True).getBestCmap()))


def make_titles(folder, names):
    """In the list of languages each stands as it calls itself. A font of these few letters saves it all the others."""
    missing, parts = set("".join(each.get("title") for each in languages)) - letters_of(folder / "Andika-Bold.ttf"), []
    for name in sorted(names, key=lambda name: "Regular" in name):
        if found := missing & letters_of(folder / name):
            missing -= found
            parts.append(f"{build}/title-{name}")
            cut(folder / name, parts[-1], found, "--drop-tables+=BASE,FFTM,OS/2,STAT,gasp,vhea,vmtx")
            part = TTFont(parts[-1])
            scaleUpem.scale_upem(part, 1000)
            part.save(parts[-1])
    merge.Merger().merge(parts).save(folder / "Titles.ttf")


def fonts():
    """In the order in which the game looks for a letter. They are cut anew only when the texts have other letters."""
    folder, known, now = build / "fonts", build / "letters", letters()
    paths = re.findall(r"[a-z-]+/[A-Za-z0-9-]+\.tt[fc]", Path("src/platform/draw/font.cpp").read_text())
    names = {Path(path).name: FONTS / path for path in paths}
    if not known.exists() or known.read_text() != now or not all((folder / name).exists() for name in [*names, *OWN]):
        known.unlink(missing_ok=True)
        shutil.rmtree(folder, ignore_errors=True)
        folder.mkdir(parents=True)
        few = {*now, *NAMES}
        rest = few - letters_of(names["Andika-Regular.ttf"]) | GREEK  # all that is drawn by the font for Greek

        def make(name):
            signs = letters_of(names[name])
            if names[name].stat().st_size > LARGE:
                signs &= rest if name.startswith("NotoSans-") else few
            cut(names[name], folder / name, signs)

        with ThreadPoolExecutor() as workers:
            list(workers.map(make, names))
        make_titles(folder, names)
        whole = FONTS / "wqy/wqy-microhei.ttc"
        cut(whole, folder / "wqy-microhei-names.ttc", common_signs())
        shutil.copy(whole, folder / "wqy-microhei-whole.ttc")
        known.write_text(now)
    return {f"/assets/fonts/{name}": folder / name for name in [*names, *OWN]}


# ---- Languages
def texts_of(language):
    code = language.get("code")
    file = Path("assets/texts", "texts.pot" if code == "EN" else f"{code}.po").read_text()
    texts = re.findall(r'^msgctxt "(.*)"\nmsgid (".*")\nmsgstr (".+")?', file, re.M)
    return {id: json.loads(text or english) for id, english, text in texts}


def family(font):
    return re.sub(r"(-Regular|-Bold)?\.tt[fc]$", "", font)


def files_of(language):
    """Its texts, where their lines end, and the font that has most of their letters."""
    missing = {sign for sign in "".join(texts_of(language).values()) if sign.isalpha()} - known_at_first
    font = max(later_fonts, key=lambda name: len(missing & later_fonts[name]))
    code = language.get("code")
    return [f"/assets/texts/{code}.po", *(name for name in later if DICTIONARIES.get(code, "none") in name),
            *(name for name in later_fonts if missing and family(name) == family(font))]


def fonts_for_names(language):
    return [name for name in later_fonts if "-names" in name and not later_fonts[name].isdisjoint("".join(texts_of(language).values()))]


def by_code(what):
    """As devices name the languages."""
    return {code: what(each) for each in languages for code in each.get("device", each.get("tag")).split()}


# Where the line of a text without blanks may end
DICTIONARIES = {"TH": "thaidict", "MY": "burmesedict"}


def dictionary_for_japanese():
    """Only of the words that the game says: a hundredth."""
    texts = Path("assets/texts/JA.po").read_text()
    said = {texts[at:at + length] for at in range(len(texts)) for length in range(1, 21)}
    words = subprocess.run([build / "words", icu / "brkitr/cjdict.dict"], stdout=subprocess.PIPE, text=True, check=True).stdout
    (build / "cjdict.txt").write_text("".join(word for word in words.splitlines(True) if word.split("\t")[0] in said), "utf-8-sig")
    subprocess.run(["gendict", "--quiet", "--uchars", build / "cjdict.txt", build / "cjdict.dict"], check=True)
    return build / "cjdict.dict"


# ---- The page
def is_first(name):
    if "/fonts/" in name:
        return re.search(r"/(Andika|Quicksand|NotoSans|NotoSansMath|NotoSansSymbols2|Titles)(-\w+)?\.", name)
    return not name.endswith((".po", "thaidict.dict", "burmesedict.dict", ".ogg"))


def pack(name, content):
    """For gzip, but by what makes it smallest."""
    (page / name).write_bytes(subprocess.run(["libdeflate-gzip", "-12"], input=content, stdout=subprocess.PIPE, check=True).stdout)


def fill(name, **blanks):
    text = (page / name).read_text()
    for blank, content in blanks.items():
        text = text.replace(blank, content if isinstance(content, str) else json.dumps(content, ensure_ascii=False, separators=(",", ":")))
    (page / name).write_text(text)


game = {f"/{file}": file for file in sorted(Path("assets").rglob("*")) if file.is_file()}
game |= {f"/assets/icu/{icu.name}/{file.relative_to(icu)}": file for file in sorted(icu.rglob("*")) if file.is_file()}
game[f"/assets/icu/{icu.name}/brkitr/cjdict.dict"] = dictionary_for_japanese()
game |= fonts()
first = {name: game[name].read_bytes() for name in game if is_first(name)}
later = [name for name in game if name not in first]
known_at_first = set().union(*(letters_of(game[name]) for name in first if "/fonts/" in name and "Titles" not in name))
later_fonts = {name: letters_of(game[name]) for name in later if "/fonts/" in name}

shutil.rmtree(page, ignore_errors=True)
shutil.copytree("web/page", page)
for name in later:
    (page / f"later{name}").parent.mkdir(parents=True, exist_ok=True)
    shutil.copy(game[name], page / f"later{name}")
index = json.dumps({"first": {name: len(content) for name, content in first.items()},
                    "languages": by_code(lambda each: files_of(each) if each.get("code") != "EN" else []),
                    "names": by_code(fonts_for_names)}).encode()
pack("sumwise.data", struct.pack("<I", len(index)) + index + b"".join(first.values()))
pack("sumwise.code", (build / "sumwise.wasm").read_bytes())
scripts = [page / "files.js", page / "sound.js", page / "window.js", build / "sumwise.js"]
pack("sumwise.script", b"\n".join(script.read_bytes() for script in scripts))
for script in scripts[:3]:
    script.unlink()

files = {str(file.relative_to(page)): file.read_bytes() for file in sorted(page.rglob("*")) if file.is_file()}
sums = {name: f"{len(content)}-{hashlib.sha256(content).hexdigest()[:8]}" for name, content in files.items() if re.match("later/|sumwise", name)}
told = ["txt_CantStart", "txt_NoNetwork", "txt_OldBrowser", "txt_NoServer"]
texts = by_code(texts_of)
fill("index.html", ALL_FILES=sums, ALL_TEXTS={id: {code: texts[code][id] for code in texts} for id in told})
version = hashlib.sha256(b"".join((page / name).read_bytes() for name in files)).hexdigest()[:8]
fill("worker.js", ALL_FILES=sums, VERSION=version)

# As all servers hand them out: some refuse what they don't know, and filters of schools stop sounds and .bin.
for name in sums:
    (page / name).rename(page / f"{name}.txt")
