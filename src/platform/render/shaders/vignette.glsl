// Darkens the image towards its edges. The properties are the strength of the effect, how dark the edges become, how far from the
// centre it begins, and how fast it increases from there.
uniform float _IntenAlpha, _maxBlack, _r, _maxDis;
void main() {
    vec4 base = texture(_MainTex, uv);
    float distant = dot(uv - 0.5, uv - 0.5) * _maxDis * 2.0;
    float dark = clamp((distant - _r) * 2.0, 0.0, 1.0) * (0.3 + _maxBlack) + clamp(_maxBlack - 0.2, 0.0, 1.0);
    result = vec4(base.rgb * (1.0 - clamp(dark * _IntenAlpha, 0.0, 1.0)), base.a);
}
