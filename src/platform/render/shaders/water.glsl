// A lake with soft waves and glints of the sun. The reflection comes from a camera below the water.
uniform vec4 view, eye;
uniform float time;
void main() {
    vec2 on = place.xz;
    vec2 wave = vec2(Noise(on * 1.7 + time * 0.6), Noise(on.yx * 2.2 - time * 0.5)) - 0.5;
    vec4 mirrored = texture(_MainTex, (gl_FragCoord.xy - view.xy) / view.zw + wave * 0.02);
    vec3 look = eye.xyz - place * eye.w;
    float steep = abs(normalize(look).y);  // from above the water reflects less than from the side
    float glint = Noise(vec2(on.x * 2.5, on.y * 9.0 + time) + wave * 2.0) + wave.x * 0.5;
    result = mirrored * color * mix(1.0, 0.35, steep) + vec4(vec3(0.3 * smoothstep(0.86, 1.0, glint)), 0.0);
}
