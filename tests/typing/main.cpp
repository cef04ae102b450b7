/*
 * Opens a window with three input fields and prints their state to standard output, so that
 * another program can type into it and follow along. Changes of text or focus lead to Report, and
 * a submit leads to StartAgain, whose own changes are reported in the same way.
 */
#include "engine/base/Ascii.h"
#include "engine/controls/InputField.h"
#include "engine/host/Application.h"
#include "engine/layout/Instantiate.h"
#include "engine/storage/TemporaryFolder.h"

#include <fmt/format.h>

#include <cstdio>

using namespace Trellis;

namespace
{

constexpr auto layout = R"(
    <Canvas>
      <InputField style="field" left="40" right="40" top="40" height="400" lineType="MultiLineNewline">
        <Text field="m_textComponent" style="body" verticalAlign="Top" fill=""/>
      </InputField>
      <InputField style="field" left="40" right="40" top="520" height="400"><Text field="m_textComponent" style="field-text"/></InputField>
      <InputField style="field" left="40" right="40" top="1000" height="400" contentType="Password">
        <Text field="m_textComponent" style="field-text"/>
      </InputField>
    </Canvas>)";

using Fields = std::vector<Ref<InputField>>;

void Report(Fields const& fields)
{
    // The index counts from 1. With no field focused the search ends behind the last one, so three
    // fields give 4.
    fmt::print("{} ", std::ranges::find_if(fields, [](auto const& field) { return field->IsFocused(); }) - fields.begin() + 1);
    // A line break in a text is printed as a backslash and an n, so that each report stays on one
    // line.
    for (auto const& field : fields)
        fmt::print("[{}]", ReplaceAll(field->GetText(), "\n", "\\n"));
    fmt::print("\n");
    // Output to a pipe is buffered, and a waiting reader would not see the line in time.
    std::fflush(stdout);
}

void StartAgain(Fields const& fields)
{
    for (auto const& field : fields)
        field->SetText("");
    fields.front()->Focus();
}

}

// The window that scripts/test-typing types into: two text fields and a password. Each change prints a line with the
// number of the focused field and all three texts. Control+Enter empties them.
int main()
{
    try
    {
        // Declared before the application and so destroyed after it, which keeps the folder in
        // place until the application has shut down.
        TemporaryFolder const userFolder;
        Paths::SetUserFolder(userFolder.Root());

        Application application("Typing pad");
        DefineLayout("Pad", layout);
        auto const fields = Instantiate("Pad")->FindAllDown<InputField>();
        for (auto const& field : fields)
        {
            // The handlers hold their own copy of the list, because each of them needs all the
            // fields and not only its own.
            field->ValueChanged.Connect(field.Get(), [fields](auto const&) { Report(fields); });
            field->FocusChanged.Connect(field.Get(), [fields](bool) { Report(fields); });
            field->Submitted.Connect(field.Get(), [fields](auto const&) { StartAgain(fields); });
        }
        // Comes after the handlers are connected, so that the first focus can be reported too.
        StartAgain(fields);
        application.Run();
        return 0;
    }
    catch (std::exception const& error)
    {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
