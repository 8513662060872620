// A body without a material.
uniform vec4 _Color;
void main() {
    vec4 own = texture(_MainTex, uv) * color * Multiplied(_Color);
    result = vec4(own.rgb * Light(normalize(normal)), own.a);
}
