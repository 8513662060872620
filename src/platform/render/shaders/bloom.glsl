// Makes the bright parts of the image glow. Pass 0 adds the glow to the image, pass 1 picks the bright parts. Of the other passes
// the even ones blur vertically, the odd ones horizontally.
uniform sampler2D _Bloom;
uniform vec4 _Parameter;  // x: width of the blur; z: weakens the glow of the bright parts; w: strength of the glow
uniform float _Intensity, _LuminanceThreshold;  // _Intensity: darkens the image towards its corners
void main() {
    vec4 base = texture(_MainTex, uv);
#if PASS == 0
    vec2 aside = uv - 0.5;
    result = vec4((base.rgb + texture(_Bloom, uv).rgb * _Parameter.w) * (1.0 - dot(aside, aside) * _Intensity), base.a);
#elif PASS == 1
    float light = max(base.r, max(base.g, base.b));
    result = base * smoothstep(_LuminanceThreshold, 1.0, light) * (1.0 - _Parameter.z);
#else
    vec2 gap = (PASS % 2 == 0 ? vec2(0, 1) : vec2(1, 0)) * _Parameter.x / vec2(textureSize(_MainTex, 0));
    result = base * 0.28;
    for (int i = 1; i <= 3; ++i) {
        float part = i == 1 ? 0.21 : i == 2 ? 0.11 : 0.04;
        result += (texture(_MainTex, uv + gap * float(i) * 1.5) + texture(_MainTex, uv - gap * float(i) * 1.5)) * part;
    }
#endif
}
