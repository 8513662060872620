#!/usr/bin/env bash
# Creates the film of the sample world from its map images and music. Requires Debian's ffmpeg.
set -euo pipefail
cd "$(dirname "$0")/../sample/assets/ArtRes"
places=(town campaign expedition city) seconds=4 fade=1 inputs=() films="" joined="[p0]"
for i in "${!places[@]}"; do
  inputs+=(-i "Map/${places[i]}.jpg")
  # Enlarges the image first, as zoompan moves by whole pixels and would shake.
  films+="[$i]scale=3840:-2,zoompan=z='1+0.0012*on':x='(iw-iw/zoom)*$i/2':y='(ih-ih/zoom)/2':d=$((seconds * 24)):s=960x540:fps=24[p$i];"
done
for ((i = 1; i < ${#places[@]}; ++i)); do
  films+="${joined}[p$i]xfade=duration=$fade:offset=$((i * (seconds - fade)))[j$i];"
  joined="[j$i]"
done
length=$((${#places[@]} * (seconds - fade) + fade))
mkdir -p Film
ffmpeg -v error -y "${inputs[@]}" -i Sound/story.ogg -filter_complex "${films}${joined}fade=out:st=$((length - 1)):d=1[v];[${#places[@]}]afade=out:st=$((length - 1)):d=1[a]" \
  -map '[v]' -map '[a]' -t $length -c:v libx264 -pix_fmt yuv420p -crf 27 -c:a aac -b:a 96k -movflags +faststart Film/dawn.mp4
