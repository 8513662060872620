// A picture that has gone from below, up to a share of its height.
uniform float _YCutout;
void main() { result = Own() * step(_YCutout, uv.y); }
