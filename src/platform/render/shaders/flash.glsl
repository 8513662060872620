// Makes the whole image _brightness times as bright. Black parts become a little brighter, too.
uniform float _brightness;

void main() {
    vec4 base = texture(_MainTex, uv);
    vec3 brighter = base.rgb * _brightness + (_brightness - 1.0) * 0.12;
    result = vec4(min(brighter, vec3(1.0)), base.a);
}
