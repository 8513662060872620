// Each pixel from the same place.
void main() { result = texelFetch(_MainTex, ivec2(gl_FragCoord.xy), 0); }
