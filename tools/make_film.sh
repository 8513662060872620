#!/usr/bin/env bash
# Creates the film of the sample world from its map images and music. Requires Debian's ffmpeg.
set -euo pipefail
cd "$(dirname "$0")/../sample/assets/ArtRes"

places=(town campaign expedition city)
seconds=4  # that each place is shown
fade=1     # second of transition between two places
length=$((${#places[@]} * (seconds - fade) + fade))

# Zooms slowly into each image. Enlarges it first, as zoompan moves by whole pixels and would shake.
inputs=() filter=""
for i in "${!places[@]}"; do
  inputs+=(-i "Map/${places[i]}.jpg")
  filter+="[$i]scale=3840:-2,zoompan=z='1+0.0012*on':x='(iw-iw/zoom)*$i/2':y='(ih-ih/zoom)/2'"
  filter+=":d=$((seconds * 24)):s=960x540:fps=24[place$i];"
done

film="[place0]"
for ((i = 1; i < ${#places[@]}; ++i)); do
  filter+="${film}[place$i]xfade=duration=$fade:offset=$((i * (seconds - fade)))[film$i];"
  film="[film$i]"
done
end="st=$((length - 1)):d=1"  # fades out during the last second
filter+="${film}fade=out:$end[video];[${#places[@]}]afade=out:$end[audio]"

mkdir -p Film
ffmpeg -v error -y "${inputs[@]}" -i Sound/story.ogg -filter_complex "$filter" -map '[video]' -map '[audio]' -t $length \
  -c:v libx264 -pix_fmt yuv420p -crf 27 -c:a aac -b:a 96k -movflags +faststart Film/dawn.mp4
