// Darkens the ground where a shadow is projected onto it.
uniform float _ShadowAlpha;

void main() { result = vec4(0.0, 0.0, 0.0, texture(_MainTex, uv).a * _ShadowAlpha); }
