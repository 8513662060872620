// Makes the bright parts of the image glow. Pass 0 adds the glow to the image, pass 1 picks the bright parts. Of the other passes
// the even ones blur vertically, the odd ones horizontally.
uniform sampler2D _Bloom;
uniform vec4 _Parameter;  // x: width of the blur; z: weakens the glow of the bright parts; w: strength of the glow
uniform float _Intensity;  // darkens the image towards its corners
uniform float _LuminanceThreshold;  // darker parts do not glow

void main() {
    vec4 base = texture(_MainTex, uv);
#if PASS == 0
    vec2 fromCenter = uv - 0.5;
    vec3 glowing = base.rgb + texture(_Bloom, uv).rgb * _Parameter.w;
    result = vec4(glowing * (1.0 - dot(fromCenter, fromCenter) * _Intensity), base.a);
#elif PASS == 1
    float brightness = max(base.r, max(base.g, base.b));
    result = base * smoothstep(_LuminanceThreshold, 1.0, brightness) * (1.0 - _Parameter.z);
#else
    const float kWeights[4] = float[4](0.28, 0.21, 0.11, 0.04);  // of the pixel itself, then of those at each distance
    vec2 direction = PASS % 2 == 0 ? vec2(0, 1) : vec2(1, 0);
    vec2 gap = direction * _Parameter.x * 1.5 / vec2(textureSize(_MainTex, 0));
    result = base * kWeights[0];
    for (int i = 1; i <= 3; ++i) {
        vec2 distant = gap * float(i);
        result += (texture(_MainTex, uv + distant) + texture(_MainTex, uv - distant)) * kWeights[i];
    }
#endif
}
