// Darkness with a clear hole. Its place and size count in the units of the picture's canvas, from its middle.
uniform vec4 _Color, _Center;
uniform float _Silder;
void main() {
    float far = distance(inner.xy, _Center.xy);
    result = texture(_MainTex, uv) * color * Multiplied(_Color) * smoothstep(_Silder - 12.0, _Silder, far);
}
