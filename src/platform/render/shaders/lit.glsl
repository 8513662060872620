// A model without a material.
void main() { result = Own() * vec4(light, 1.0); }
