// A model that is lit by a lightmap.
uniform vec4 lightmapArea;  // the model's part of the lightmap: its size, then its corner
uniform sampler2D _Lightmap;

void main() {
    vec3 light = texture(_Lightmap, uv * lightmapArea.xy + lightmapArea.zw).rgb * 2.0;  // 0.5 leaves the colour as it is
    result = BaseColor() * vec4(light, 1.0);
}
