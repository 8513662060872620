// A picture in grey, for what is locked or over.
void main() {
    vec4 base = BaseColor();
    result = vec4(vec3(Grey(base.rgb)), base.a);
}
