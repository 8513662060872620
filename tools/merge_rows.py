#!/usr/bin/env python3
"""Merges tables of the sample world row by row, for git: merge_rows.py BASE OURS THEIRS writes OURS.

    git config merge.rows.driver 'tools/merge_rows.py %O %A %B'

If both sides have added or changed the same row differently, OURS is kept, the row of THEIRS is printed, and git reports a
conflict. .gitattributes lists the files that use this driver."""
import re, sys
from pathlib import Path

def read(file):
    head, *rows, end = Path(file).read_text(encoding="utf-8").splitlines() or ["", ""]
    return head, {int(re.search(r'"_id": (-?\d+)', row)[1]): row.rstrip(",") for row in rows}, end

(_, base, _), (head, ours, end), (_, theirs, _) = map(read, sys.argv[1:4])
merged = {}
conflicts = []
for id in sorted(ours.keys() | theirs.keys()):
    was = base.get(id)
    mine = ours.get(id)
    other = theirs.get(id)
    merged[id] = other if mine == was else mine
    if mine != was and other != was and mine != other:
        conflicts.append(f"Row {id} has changed on both sides. Theirs: {other.strip() if other else 'removed'}")
rows = [merged[id] for id in sorted(merged) if merged[id]]
Path(sys.argv[2]).write_text("\n".join([head, ",\n".join(rows), end]) + "\n", encoding="utf-8")
if conflicts: sys.exit("\n".join(conflicts))
