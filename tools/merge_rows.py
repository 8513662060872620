#!/usr/bin/env python3
"""Merges tables of the sample world row by row, for git: merge_rows.py BASE OURS THEIRS writes OURS.

    git config merge.rows.driver 'tools/merge_rows.py %O %A %B'

If both sides have added or changed the same row differently, OURS is kept and the row is printed. .gitattributes lists the
files that use this driver."""
import re, sys
from pathlib import Path

def read(file):
    head, *rows, end = Path(file).read_text(encoding="utf-8").splitlines() or ["", ""]
    return head, {int(re.search(r'"_id": (-?\d+)', row)[1]): row.rstrip(",") for row in rows}, end

(_, base, _), (head, ours, end), (_, theirs, _) = map(read, sys.argv[1:4])
merged = {}
for id in ours.keys() | theirs.keys():
    was, mine, other = base.get(id), ours.get(id), theirs.get(id)
    merged[id] = other if mine == was else mine
    if was != mine != other != was:
        print(f"both have changed {(mine or other).strip()}", file=sys.stderr)
rows = [merged[id] for id in sorted(merged) if merged[id]]
Path(sys.argv[2]).write_text("\n".join([head, ",\n".join(rows), end]) + "\n", encoding="utf-8")
