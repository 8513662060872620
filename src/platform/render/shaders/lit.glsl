// A model without a material.
void main() { result = BaseColor() * vec4(light, 1.0); }
