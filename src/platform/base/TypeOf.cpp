#include "platform/base/TypeOf.h"

void ReadPlain(std::string& field, const JsonView& from) { field = from.AsText(); }
void ReadPlain(Color& field, const JsonView& from) { field = Color::Parse(from.AsText()); }

void ReadPlain(std::vector<bool>& field, const JsonView& from) {
    field.clear();
    from.Items([&](JsonView item) { field.push_back(item.AsBool()); });
}

void ReadPlain(std::span<float> field, const JsonView& from) {
    std::size_t i = 0;
    from.Items([&](JsonView item) {
        if (i < field.size()) field[i++] = static_cast<float>(item.AsReal());
    });
}

void PrintPlain(const std::string& field, std::string& to) { PrintJsonText(to, field); }
void PrintPlain(const Color& field, std::string& to) { PrintJsonText(to, field.Text()); }

void PrintPlain(const std::vector<bool>& field, std::string& to) {
    to += '[';
    for (std::size_t i = 0; i < field.size(); ++i) to += std::string(i ? "," : "") + (field[i] ? "true" : "false");
    to += ']';
}

void PrintPlain(std::span<const float> field, std::string& to) {
    for (std::size_t i = 0; i < field.size(); ++i) {
        to += i ? ',' : '[';
        PrintPlain(field[i], to);
    }
    to += ']';
}
