// Makes the whole image _brightness times as bright.
uniform float _brightness;
void main() {
    vec4 base = texture(_MainTex, uv);
    result = vec4(min(base.rgb * _brightness + (_brightness - 1.0) * 0.12, vec3(1.0)), base.a);
}
