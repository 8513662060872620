// What is locked or over.
uniform vec4 _Color;
void main() {
    vec4 own = texture(_MainTex, uv) * color * Multiplied(_Color);
    result = vec4(vec3(Grey(own.rgb)), own.a);
}
