// The beginning of all fragment shaders. All colours are multiplied by their alpha, also those in textures.
in vec2 uv;
centroid in vec4 color;  // "centroid" is a workaround: software rendering confuses it with uv otherwise
in vec3 place, inner, normal, light;
in vec2 rim;
uniform sampler2D _MainTex;
out vec4 result;

vec4 BaseColor() {  // see GlProgram::ColorSource
#if COLOR_SOURCE == TEXTURE_ONLY
    return texture(_MainTex, uv);
#elif COLOR_SOURCE == VERTICES_ONLY
    return color;
#else
    return texture(_MainTex, uv) * color;
#endif
}
float Grey(vec3 of) { return dot(of, vec3(0.30, 0.59, 0.11)); }
float Chance(vec2 of) { return fract(sin(dot(of, vec2(12.9898, 78.233))) * 43758.5453); }
float Noise(vec2 of) {  // smooth noise from 0 to 1, with a new value for each unit
    vec2 cell = floor(of), part = smoothstep(0.0, 1.0, fract(of));
    float low = mix(Chance(cell), Chance(cell + vec2(1, 0)), part.x);
    return mix(low, mix(Chance(cell + vec2(0, 1)), Chance(cell + vec2(1, 1)), part.x), part.y);
}
