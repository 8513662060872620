// A point of a picture or model on its way to the screen.
layout(location = 0) in vec3 at;
layout(location = 1) in vec2 uvAt;
layout(location = 2) in vec4 colorAt;
layout(location = 3) in vec3 normalAt;
uniform mat4 toClip, toWorld;
uniform mat3 turn;  // of normals
out vec2 uv;
out vec4 color;  // like all colours with its alpha multiplied in
out vec3 normal, place, inner;  // in the world; where on the model

void main() {
    gl_Position = toClip * vec4(at, 1.0);
    uv = uvAt;
    color = vec4(colorAt.rgb * colorAt.a, colorAt.a);
    normal = turn * normalAt;
    place = (toWorld * vec4(at, 1.0)).xyz;
    inner = at;
}
