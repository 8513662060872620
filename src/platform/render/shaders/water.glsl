// A lake with soft waves and glints of the sun. The reflection comes from a camera below the water.
uniform vec4 view, eye;
uniform float time;

void main() {
    vec2 at = place.xz;
    vec2 wave = vec2(Noise(at * 1.7 + time * 0.6), Noise(at.yx * 2.2 - time * 0.5)) - 0.5;
    vec4 mirrored = texture(_MainTex, (gl_FragCoord.xy - view.xy) / view.zw + wave * 0.02);
    vec3 toViewer = eye.xyz - place * eye.w;
    float steepness = abs(normalize(toViewer).y);  // from above the water reflects less than from the side
    float glint = Noise(vec2(at.x * 2.5, at.y * 9.0 + time) + wave * 2.0) + wave.x * 0.5;
    vec3 glints = vec3(0.3 * smoothstep(0.86, 1.0, glint));  // only where the noise is close to its maximum
    result = mirrored * color * mix(1.0, 0.35, steepness) + vec4(glints, 0.0);
}
