// A picture in grey, for what is locked or over.
void main() {
    vec4 own = Own();
    result = vec4(vec3(Grey(own.rgb)), own.a);
}
