// A picture or a model in its own colours, without lighting.
void main() { result = BaseColor(); }
