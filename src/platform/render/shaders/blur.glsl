// Blurs the image: each pixel becomes the average of those around it. Nearer ones count more.
uniform float offset;  // additional distance of the pixels that are mixed, as a share of the image

void main() {
    vec2 gap = 1.0 / vec2(textureSize(_MainTex, 0)) + offset;
    result = vec4(0.0);
    for (int x = -1; x <= 1; ++x)
        for (int y = -1; y <= 1; ++y) {
            float weight = (x == 0 ? 0.5 : 0.25) * (y == 0 ? 0.5 : 0.25);
            result += texture(_MainTex, uv + gap * vec2(x, y)) * weight;
        }
}
