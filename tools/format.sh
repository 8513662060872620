#!/usr/bin/env bash
# Formats all C++ files with clang-format. With --check, it only prints the differences, and fails if there are any.
set -euo pipefail
source "$(dirname "$0")/prepare.sh"
install_missing clang-format-19  # other versions format some lines differently

folders=(src tests tools bench)
format() { find "${folders[@]}" \( -name '*.cpp' -o -name '*.h' \) -print0 | xargs -0 -n 50 -P "$(nproc)" clang-format-19 -i; }
[ "${1:-}" = --check ] || { format; exit; }

copy=build/form
rm -rf "$copy" && mkdir "$copy" && cp -r "${folders[@]}" "$copy"
(cd "$copy" && format)
same=true
for folder in "${folders[@]}"; do diff -ru "$folder" "$copy/$folder" || same=false; done
$same || { echo "tools/format.sh changes these lines."; exit 1; }
