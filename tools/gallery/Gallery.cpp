#include "tools/gallery/Gallery.h"

#include "engine/controls/Button.h"
#include "engine/input/Input.h"
#include "engine/layout/Canvas.h"
#include "engine/layout/Instantiate.h"
#include "engine/storage/Resources.h"
#include "engine/text/Text.h"

#include <fmt/format.h>

namespace Plumvine
{

Gallery::Gallery()
    : m_canvas(SceneObject::Create("Gallery"))
{
    m_canvas->Add<Canvas>();
    Input::BackKey().Connect(this, [this] { ShowIndex(); });
}

void Gallery::ShowIndex()
{
    m_canvas->DestroyChildren();
    auto const rows = Instantiate("Gallery/Frame/Index", m_canvas.Get())->Child("Column/Scroll/Column/rows");
    for (Path const file : Resources::List("Gallery", ".xml"))
    {
        if (file.parent_path() != "Gallery")
            continue;
        auto const row = Instantiate<Button>("Gallery/Frame/IndexRow", rows.Get());
        row->Node().FindDown<Text>()->SetText(file.stem().string());
        row->OnClick(this, [this, name = file.stem().string()] { ShowPage(name); });
    }
}

void Gallery::ShowPage(std::string_view name)
{
    m_canvas->DestroyChildren();
    auto const frame = Instantiate("Gallery/Frame/Page", m_canvas.Get());
    frame->FindDown<Text>()->SetText(name);
    frame->FindDown<Button>()->OnClick(this, [this] { ShowIndex(); });
    Instantiate(fmt::format("Gallery/{}", name), frame->Child("content").Get());
}

}
