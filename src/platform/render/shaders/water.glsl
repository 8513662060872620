// A lake that mirrors what a camera below it has seen, with soft waves.
uniform vec4 _Color, view, eye;
uniform float time;
void main() {
    vec2 on = place.xz * 1.7;
    vec2 wave = vec2(Noise(on + time * 0.6), Noise(on.yx * 1.3 - time * 0.5)) - 0.5;
    vec4 mirrored = texture(_MainTex, (gl_FragCoord.xy - view.xy) / view.zw + wave * 0.02);
    float steep = abs(normalize(eye.xyz - place * eye.w).y);  // seen from above it is clear, from the side a mirror
    float glint = smoothstep(0.30, 0.42, wave.x * wave.y * 4.0 + 0.12) * 0.25;
    vec4 own = Multiplied(_Color);
    result = mirrored * own * mix(1.0, 0.35, steep) + vec4(vec3(glint), 0.0);
}
