// A picture that has gone from below, up to a share of its height.
uniform vec4 _Color;
uniform float _YCutout;
void main() { result = texture(_MainTex, uv) * color * Multiplied(_Color) * step(_YCutout, uv.y); }
