// The vertex shader of all programs. It also computes how models are lit.
layout(location = 0) in vec3 at;
layout(location = 1) in vec2 uvAt;
layout(location = 2) in vec4 colorAt;
layout(location = 3) in vec3 normalAt;  // 0 for pictures, which are not lit
uniform mat4 toClip, toWorld;
uniform mat3 turn;  // turns normals into world space
uniform vec4 eye;  // the viewer's position or, with w = 0, the direction to the viewer
uniform vec4 _Color;
uniform vec3 sun;
out vec2 uv;
centroid out vec4 color;  // multiplied by its alpha, like all colours
out vec3 place, inner;  // the position in world space; in the model's own space
out vec3 normal, light;
out vec2 rim;  // x: 1 where the surface turns away from the viewer; y: how much it faces the sky

vec4 Multiplied(vec4 plain) { return vec4(plain.rgb * plain.a, plain.a); }

// Returns the light on a surface: of a sun over the viewer's right shoulder, of the sky, and some that the ground reflects.
vec3 Light(vec3 side) {
    const vec3 kSun = vec3(0.66, 0.62, 0.55), kSky = vec3(0.56, 0.60, 0.68), kGround = vec3(0.52, 0.46, 0.43);
    float sunny = clamp(dot(side, sun) * 0.85 + 0.15, 0.0, 1.0);
    float upwards = side.y * 0.5 + 0.5;
    return kSun * sunny + mix(kGround, kSky, upwards);
}

void main() {
    gl_Position = toClip * vec4(at, 1.0);
    uv = uvAt;
    color = Multiplied(colorAt) * Multiplied(_Color);
    place = (toWorld * vec4(at, 1.0)).xyz;
    inner = at;
    normal = vec3(0.0);
    light = vec3(1.0);
    rim = vec2(0.0);
    bool isLit = dot(normalAt, normalAt) > 0.01;
    if (!isLit) return;
    normal = normalize(turn * normalAt);
    light = Light(normal);
    vec3 toViewer = normalize(eye.xyz - place * eye.w);
    rim = vec2(1.0 - abs(dot(normal, toViewer)), clamp(normal.y + 0.4, 0.0, 1.0));
}
