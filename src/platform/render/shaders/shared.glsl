// The beginning of all fragment shaders. All colours are multiplied by their alpha, also those in textures. The inputs are
// described in vertex.glsl.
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

float Grey(vec3 rgb) { return dot(rgb, vec3(0.30, 0.59, 0.11)); }

// Returns a random number from 0 to 1, always the same for the same seed.
float Random(vec2 seed) { return fract(sin(dot(seed, vec2(12.9898, 78.233))) * 43758.5453); }

// Returns smooth noise from 0 to 1, with a new value for each unit.
float Noise(vec2 at) {
    vec2 cell = floor(at);
    vec2 part = smoothstep(0.0, 1.0, fract(at));
    float low = mix(Random(cell), Random(cell + vec2(1, 0)), part.x);
    float high = mix(Random(cell + vec2(0, 1)), Random(cell + vec2(1, 1)), part.x);
    return mix(low, high, part.y);
}
