// A band of light that runs over a picture again and again.
uniform sampler2D _FlowTex;  // the shape of the band; optional
uniform float _Speed, time;

void main() {
    vec4 base = BaseColor();
    float band = fract(time * _Speed * 0.5) * 3.0 - 1.0;  // its position; it begins and ends outside of the picture
    float fromBand = uv.x + uv.y * 0.4 - band;  // the distance from it, as it is inclined
    float light = exp(-fromBand * fromBand * 60.0) * texture(_FlowTex, fract(vec2(fromBand, uv.y))).r;
    result = base + vec4(base.rgb + base.a * 0.35, 0.0) * light;
}
