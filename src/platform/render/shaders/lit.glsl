// A body without a material.
uniform vec4 _Color;
void main() { result = texture(_MainTex, uv) * color * Multiplied(_Color) * vec4(light, 1.0); }
