// Heroes with what they carry. They can be hit, turned to stone, frozen, faded and dissolved.
uniform vec4 _Color, eye, _LightDir;
uniform float _RimWidth, _Weight, _IceHightLine, _TransVal, _DissolveThreshold;

vec3 Stone(vec3 own, vec3 side) {
    float grain = 0.8 + 0.4 * Noise(inner.xy * 13.0 + inner.z * 7.0);
    float lit = 0.55 + 0.45 * max(dot(side, -_LightDir.xyz), 0.0);
    return mix(vec3(Grey(own)), vec3(0.62, 0.60, 0.56), 0.5) * grain * lit;
}
vec3 Ice(vec3 own, float rim) {
    float vein = smoothstep(0.55, 0.62, Noise(inner.xy * 9.0 + inner.z * 5.0));
    return mix(vec3(Grey(own)) * vec3(0.55, 0.80, 1.0), vec3(0.86, 0.96, 1.0), 0.30 + 0.35 * vein + 0.5 * rim);
}
void main() {
    vec4 own = texture(_MainTex, uv) * color * vec4(_Color.rgb, 1.0) * min(_Color.a, _TransVal);
    float left = Noise(inner.xy * 11.0 + inner.z * 6.0) - _DissolveThreshold;
    if (own.a < 0.02 || left < 0.0) discard;
    bool flat_ = dot(normal, normal) < 0.01;  // a picture, which brings its own light
    vec3 look = normalize(eye.xyz - place * eye.w), side = flat_ ? look : normalize(normal);
    if (dot(side, look) < 0.0) side = -side;
    float rim = 1.0 - dot(side, look);

    vec3 shown = own.rgb * (flat_ ? vec3(1.0) : Light(side));
    shown += vec3(0.8, 0.9, 1.0) * (0.3 * own.a + own.rgb) * 0.25 * pow(rim, 3.0) * clamp(side.y + 0.4, 0.0, 1.0);
    shown = mix(shown, Stone(own.rgb, side), _Weight);
    if (_IceHightLine > 0.0 && place.y < _IceHightLine) shown = mix(shown, own.a * Ice(own.rgb / own.a, rim), 0.85);
    shown = mix(shown, vec3(own.a), _RimWidth * (flat_ ? 0.6 : 0.35 + 0.65 * smoothstep(0.2, 0.8, rim)));
    float glow = 0.12 * clamp(_DissolveThreshold * 5.0, 0.0, 1.0);
    if (left < glow) shown = mix(own.a * vec3(1.0, 0.55, 0.15), shown, left / glow);
    result = vec4(shown, own.a);
}
