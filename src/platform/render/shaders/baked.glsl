// What lies in the light of a lightmap.
uniform vec4 lightmapArea;  // its size and corner there
uniform sampler2D _Lightmap;
void main() {
    vec3 light = texture(_Lightmap, uv * lightmapArea.xy + lightmapArea.zw).rgb * 2.0;  // half of everything leaves it as it is
    result = Own() * vec4(light, 1.0);
}
