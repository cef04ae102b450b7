#!/usr/bin/env python3
"""Names every include under src/ that goes against the layer table of docs/architecture.md."""

import pathlib
import re
import sys

ROOT = pathlib.Path(__file__).resolve().parents[2]
INCLUDE = re.compile(r'^#include "(\w+)/([^"]+)"', re.MULTILINE)
# Headers pass on what they include, and the packets of api/ are dear to compile. These of its headers know none of them.
WITHOUT_PACKETS = ("Freshness.h", "Quietly.h", "Repositories.h")
TABLE_ROW = re.compile(r"^\| `(\w+)/` \|", re.MULTILINE)


def faults_of(path, layers):
    layer = path.relative_to(ROOT / "src").parts[0]
    if layer not in layers:
        yield f"{layer}/ is not in the table"
        return
    allowed = layers[: layers.index(layer) + 1]
    for folder, rest in INCLUDE.findall(path.read_text(encoding="utf-8")):
        opens_a_view = rest.endswith("Parameter.h") and folder in layers and "app" in allowed
        if folder not in allowed and not opens_a_view:
            yield f"{layer}/ may not include {folder}/{rest}"
        elif path.suffix == ".h" and folder == "api" and layer != "api" and not (layer == "app" and rest in WITHOUT_PACKETS):
            yield f"a header of {layer}/ may not include {folder}/{rest}"


def main():
    layers = TABLE_ROW.findall((ROOT / "docs/architecture.md").read_text(encoding="utf-8"))
    sources = sorted(path for path in (ROOT / "src").glob("*/**/*") if path.suffix in (".h", ".cpp"))
    faults = [f"{path.relative_to(ROOT)}: {fault}" for path in sources for fault in faults_of(path, layers)]
    print("\n".join(faults) or f"{len(sources)} files keep to {len(layers)} layers")
    return 1 if faults else 0


if __name__ == "__main__":
    sys.exit(main())
