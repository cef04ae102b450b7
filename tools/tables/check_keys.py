#!/usr/bin/env python3
"""Names the text keys that code or layouts use and no file in data/texts has."""

import re
import sys

sys.dont_write_bytecode = True
from export import ROOT, text_keys

# A key, the start of one ("SERVER_ERROR_") or a pattern for several ("HOME_TEXT_RANKING_{0}").
QUOTED_KEY = re.compile(r'"([A-Z]+_(?:[A-Z0-9_]|\{[^{}"]*\})*)"')
TEXT_ATTRIBUTE = re.compile(r'<[^<>]*?\s(?:\w+\.)?text="([^"]+)"')
PLACEHOLDER = re.compile(r"\{[^{}]*\}")

# These begin like keys and are none.
OTHER_NAMES = {"SERVER_INDEX", "STORAGE_SPACE_RATE", "APP_VERSION"}


def is_known(use, keys):
    if use in keys:
        return True
    pattern = PLACEHOLDER.sub(".+", use) + (".+" if use.endswith("_") else "")
    return bool(QUOTED_KEY.fullmatch(f'"{use}"')) and any(re.fullmatch(pattern, key) for key in keys)


def uses_in(path, first_words):
    """Whatever is quoted and begins with the first word of some key counts as a key, and so does every text of a layout."""
    source = path.read_text(encoding="utf-8")
    matches = [match for match in QUOTED_KEY.finditer(source) if match[1].split("_")[0] in first_words and match[1] not in OTHER_NAMES]
    if path.suffix == ".xml":
        matches += TEXT_ATTRIBUTE.finditer(source)
    return sorted({(source.count("\n", 0, match.start(1)) + 1, match[1]) for match in matches})


def main():
    keys = set(text_keys())
    first_words = {key.split("_")[0] for key in keys}
    paths = sorted(path for pattern in ("src/**/*.h", "src/**/*.cpp", "resources/**/*.xml", "content/**/*.xml") for path in ROOT.glob(pattern))
    missing = [
        f"{path.relative_to(ROOT)}:{line}: no text has the key {use}"
        for path in paths
        for line, use in uses_in(path, first_words)
        if not is_known(use, keys)
    ]
    if missing:
        sys.exit("\n".join(missing))


if __name__ == "__main__":
    main()
