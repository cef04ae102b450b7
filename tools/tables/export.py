#!/usr/bin/env python3
"""Makes the table and localisation exports that the app loads from the editable lists in data/."""

import argparse
import json
import sys
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]
BUILT_IN_TABLES = {"TB_SafeArea", "TB_UIScene"}
BUILT_IN = ROOT / "resources/Tables"
CONTENT = ROOT / "content/Tables/current"
LOCALIZATION = ROOT / "resources/Localization"
LANGUAGES = "ko en ja zh_chs zh_cht th es vi ru id fr it tr pt de".split()
NOTES = {"args", "at"}
TYPE_NAMES = {bool: "bool", int: "int", float: "float", str: "string", list: "list"}


class DataError(Exception):
    pass


def require_unique(values, what):
    seen = set()
    for value in values:
        if value in seen:
            raise DataError(f"{what} {value} occurs twice")
        seen.add(value)


def read(path):
    def without_doubles(pairs):
        require_unique((name for name, _ in pairs), "the name")
        return dict(pairs)

    return json.loads(path.read_text(encoding="utf-8"), object_pairs_hook=without_doubles)


def cell(value):
    if value is None:
        return ""
    if isinstance(value, list):
        items = [cell(item) for item in value]
        if any(not item or set(item) & set("[], ") for item in items):
            raise DataError(f"an item of {value} is empty or holds a bracket, comma or space")
        return "[" + ", ".join(items) + "]"
    if isinstance(value, str):
        if "\\n" in value:
            raise DataError(f"the backslash and n in {value!r} would be read as a line break")
        return value.replace("\n", "\\n")
    if isinstance(value, dict):
        raise DataError(f"{value} does not fit into a cell")
    return json.dumps(value)


def header(column, rows):
    types = {type(row[column]) for row in rows if row.get(column) is not None}
    kind = float if types == {int, float} else types.pop() if len(types) == 1 else str
    return f"{column} : {TYPE_NAMES.get(kind, 'string')}"


def export(name, columns, rows):
    """The first column is the key: the loader takes the first header that contains its name."""
    key = columns[0]
    if any(row.get(key) in (None, "") for row in rows):
        raise DataError(f"a row has no {key}")
    require_unique((row[key] for row in rows), "the key")

    # One cell a line, so that a change of one text is a change of one line.
    sheet = {header(column, rows): [cell(row.get(column)) for row in rows] for column in columns}
    document = {"spreadSheetName": name, "indexName": key, "jsonObject": sheet}
    return json.dumps(document, ensure_ascii=False, indent=0) + "\n"


def export_table(path):
    source = read(path)
    columns, rows = (source["columns"], source["rows"]) if isinstance(source, dict) else ([], source)
    columns = list(dict.fromkeys(["index", *columns, *(column for row in rows for column in row)]))
    folder = BUILT_IN if path.stem in BUILT_IN_TABLES else CONTENT
    return folder / path.name, export(path.stem, columns, rows)


def export_texts(path):
    texts = read(path)
    for key, entry in texts.items():
        if not entry.get("ko") or not entry.get("en"):
            raise DataError(f"{key} needs a Korean and an English text")
        if unknown := entry.keys() - LANGUAGES - NOTES:
            raise DataError(f"{key} has the unknown language {min(unknown)}")
    rows = [{"index": key, **entry} for key, entry in texts.items()]
    used = [language for language in LANGUAGES if any(language in row for row in rows)]
    return LOCALIZATION / path.name, export(path.stem, ["index", *used], rows)


def text_keys():
    return [key for path in sorted(ROOT.glob("data/texts/*.json")) for key in read(path)]


def all_exports():
    exports = {}
    for pattern, convert in (("data/tables/*.json", export_table), ("data/texts/*.json", export_texts)):
        for path in sorted(ROOT.glob(pattern)):
            try:
                target, text = convert(path)
            except (DataError, ValueError) as error:
                raise DataError(f"{path.relative_to(ROOT)}: {error}") from error
            exports[target] = text
    require_unique(text_keys(), "in data/texts the key")
    return exports


def main():
    parser = argparse.ArgumentParser(description=__doc__)
    parser.add_argument("--check", action="store_true", help="write nothing; fail when an export is out of date")
    check_only = parser.parse_args().check

    exports = all_exports()
    present = {path: path.read_text(encoding="utf-8") for folder in (BUILT_IN, CONTENT, LOCALIZATION) for path in folder.glob("*.json")}
    stale = sorted(path for path in exports.keys() | present.keys() if exports.get(path) != present.get(path))
    if check_only and stale:
        names = ", ".join(str(path.relative_to(ROOT)) for path in stale)
        raise DataError(f"out of date: {names}\nEdit the lists in data/, then run tools/tables/export.py.")

    for path in stale:
        if path in exports:
            path.parent.mkdir(parents=True, exist_ok=True)
            path.write_text(exports[path], encoding="utf-8")
        else:
            path.unlink()
        print("wrote" if path in exports else "removed", path.relative_to(ROOT))


if __name__ == "__main__":
    try:
        main()
    except DataError as error:
        sys.exit(str(error))
