// A picture without its lower part. _YCutout: how much is missing, as a share of its height.
uniform float _YCutout;

void main() { result = BaseColor() * step(_YCutout, uv.y); }
