/*
 * Writes progress as text and as a bar value; the test for `needed` avoids a division by zero.
 */
#include "ui/ProgressBar.h"

#include "platform/ui/Slider.h"
#include "platform/ui/Text.h"

void ShowProgress(const Ref<Text>& number, const Ref<Slider>& bar, std::int64_t done, std::int64_t needed) {
    number->text = std::to_string(done) + "/" + std::to_string(needed);
    bar->SetValue(needed > 0 ? static_cast<float>(done) / static_cast<float>(needed) : 1);
}
