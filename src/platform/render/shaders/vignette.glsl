// Darkens the image towards its edges.
uniform float _IntenAlpha;  // the strength of the effect
uniform float _maxBlack;  // how dark the edges become
uniform float _r;  // how far from the centre it begins
uniform float _maxDis;  // how fast it increases from there

void main() {
    vec4 base = texture(_MainTex, uv);
    vec2 fromCenter = uv - 0.5;
    float distant = dot(fromCenter, fromCenter) * _maxDis * 2.0;
    float darkEdges = clamp((distant - _r) * 2.0, 0.0, 1.0) * (0.3 + _maxBlack);
    float darkEverywhere = clamp(_maxBlack - 0.2, 0.0, 1.0);
    result = vec4(base.rgb * (1.0 - clamp((darkEdges + darkEverywhere) * _IntenAlpha, 0.0, 1.0)), base.a);
}
