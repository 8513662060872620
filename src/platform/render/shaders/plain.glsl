// A picture or a model in its own colours.
void main() { result = Own(); }
