#!/usr/bin/env python3
"""Packs data/workbook into the template that the app exports. With --check it only says whether that is up to date."""

import io
import pathlib
import sys
import zipfile

ROOT = pathlib.Path(__file__).resolve().parents[2]
SOURCE = ROOT / "data/workbook"
TEMPLATE = ROOT / "resources/ExcelSheetTemplate_20220712.xlsx"


def packed():
    """Without compression and without dates, so that the same source always gives the same bytes."""
    result = io.BytesIO()
    with zipfile.ZipFile(result, "w") as archive:
        for path in sorted(path for path in SOURCE.rglob("*") if path.is_file()):
            archive.writestr(zipfile.ZipInfo(path.relative_to(SOURCE).as_posix()), path.read_bytes())
    return result.getvalue()


if "--check" not in sys.argv:
    TEMPLATE.write_bytes(packed())
elif not TEMPLATE.exists() or TEMPLATE.read_bytes() != packed():
    sys.exit(f"{TEMPLATE.relative_to(ROOT)} is out of date: run tools/workbook/pack.py")
