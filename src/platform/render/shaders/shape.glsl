// Where something is, for shadows.
void main() { result = color; }
