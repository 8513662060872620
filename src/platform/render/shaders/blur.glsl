// Each pixel becomes the middle of those around it.
uniform float offset;  // how much farther they are than its neighbours, as a share of the image
void main() {
    vec2 far = 1.0 / vec2(textureSize(_MainTex, 0)) + offset;
    result = texture(_MainTex, uv) * 0.25;
    for (int i = 0; i < 4; ++i) {
        vec2 way = vec2(i < 2 ? 1 : -1, i % 2 == 0 ? 1 : -1);
        result += texture(_MainTex, uv + far * way) * 0.0625 + texture(_MainTex, uv + far * (i < 2 ? vec2(way.y, 0) : vec2(0, way.y))) * 0.125;
    }
}
