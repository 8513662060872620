#include "platform/app/RunApp.h"

int main() {
    return RunApp({.package = "sample"}, [] {});
}
