// Only the shape of a model, from which shadows are made.
void main() { result = color; }
