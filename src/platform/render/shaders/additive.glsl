// Light effects: adds the picture to what lies behind it. With 0.5 in all parts, _TintColor leaves the picture as it is.
uniform vec4 _TintColor;

void main() {
    vec4 tint = vec4(_TintColor.rgb * 2.0, 2.0) * _TintColor.a * 2.0;
    vec4 base = texture(_MainTex, fract(uv)) * color * tint;
    result = vec4(base.rgb, 0.0);
}
