#!/usr/bin/env python3
"""Adds a text to the four language tables of the sample world: add_text.py 5051 en zh_Hans zh_Hant vi [--replace]"""
import json, re, sys
from pathlib import Path

def add(id, texts):
    for language, text in zip(("en", "zh_Hans", "zh_Hant", "vi"), texts):
        file = Path(__file__).resolve().parents[1] / f"sample/tables/Languages_{language}.json"
        head, *rows, end = file.read_text(encoding="utf-8").splitlines()
        rows = {int(re.search(r'"_id": (\d+)', row)[1]): row.rstrip(",") for row in rows}
        if id in rows and "--replace" not in sys.argv:
            sys.exit(f"Text {id} already exists; --replace overwrites it: {rows[id].strip()}")
        rows[id] = f'  {{"_id": {id}, "txt": {json.dumps(text, ensure_ascii=False)}}}'
        file.write_text("\n".join([head, ",\n".join(rows[i] for i in sorted(rows)), end]) + "\n", encoding="utf-8")

if __name__ == "__main__":
    texts = [text for text in sys.argv[2:] if text != "--replace"]
    if len(texts) != 4: sys.exit(__doc__)
    add(int(sys.argv[1]), texts)
