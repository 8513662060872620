// Darkens the ground where something was thrown on it.
uniform float _ShadowAlpha;
void main() { result = vec4(0.0, 0.0, 0.0, texture(_MainTex, uv).a * _ShadowAlpha); }
