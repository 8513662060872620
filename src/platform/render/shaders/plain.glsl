// A picture or a model in its own colours.
uniform vec4 _Color;
void main() { result = texture(_MainTex, uv) * color * Multiplied(_Color); }
