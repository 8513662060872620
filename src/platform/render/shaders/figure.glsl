// Heroes and what they carry. They can flash when they are hit, and fade. The slower pass 1 can also turn them to stone, freeze
// and dissolve them.
uniform vec4 _Color, _LightDir;  // _LightDir: the direction of the light on stone
uniform float _RimWidth;  // the strength of the flash, from 0 to 1
uniform float _TransVal;  // the greatest opacity
uniform float _Weight;  // how much the figure has turned to stone, from 0 to 1
uniform float _IceHightLine;  // the height in world space up to which it is frozen
uniform float _DissolveThreshold;  // how much of it has dissolved, from 0 to 1

const vec3 kStone = vec3(0.64, 0.62, 0.58);
const vec3 kIce = vec3(0.86, 0.96, 1.0);
const vec3 kEmbers = vec3(1.0, 0.55, 0.15);  // the edge of what has dissolved
const vec3 kSky = vec3(0.8, 0.9, 1.0);

vec3 Stone(vec3 base) {
    float grain = 0.8 + 0.4 * Noise(inner.xy * 13.0 + inner.z * 7.0);
    float sunny = 0.85 + 0.3 * max(dot(normal, -_LightDir.xyz), 0.0);
    return mix(vec3(Grey(base)), kStone, 0.6) * grain * sunny * light;
}

vec3 Ice(vec3 base) {
    float vein = smoothstep(0.55, 0.62, Noise(inner.xy * 9.0 + inner.z * 5.0));
    return mix(vec3(Grey(base)) * vec3(0.55, 0.80, 1.0), kIce, 0.30 + 0.35 * vein + 0.5 * rim.x);
}

void main() {
    vec4 base = BaseColor() * min(1.0, _TransVal / _Color.a);
#if COLOR_SOURCE != VERTICES_ONLY
    if (base.a < 0.02) discard;
#endif
    float edge = rim.x * rim.x * rim.x * rim.y * 0.25;  // edges that face the sky reflect it
    vec3 shown = base.rgb * light + kSky * (0.3 * base.a + base.rgb) * edge;
#if PASS == 1
    float left = Noise(inner.xy * 11.0 + inner.z * 6.0) - _DissolveThreshold;
    if (left < 0.0) discard;
    shown = mix(shown, base.a * Stone(base.rgb / base.a), _Weight);
    bool frozen = _IceHightLine > 0.0 && place.y < _IceHightLine;
    if (frozen) shown = mix(shown, base.a * Ice(base.rgb / base.a), 0.85);
    float glow = 0.12 * clamp(_DissolveThreshold * 5.0, 0.0, 1.0);  // the width of the glowing edge
    if (left < glow) shown = mix(base.a * kEmbers, shown, left / glow);
#endif
    result = vec4(mix(shown, vec3(base.a), _RimWidth * (0.4 + 0.6 * rim.x)), base.a);
}
