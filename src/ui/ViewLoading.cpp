#include "ui/ViewLoading.h"

#include "engine/base/Log.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/Instantiate.h"

namespace Corvelle::UI
{

bool ViewLoading::CanOpen(ViewInfo const& view)
{
    auto const exists = ComponentClass::Named(view.ClassName) != nullptr;
    if (!exists)
        Log::Error("{} is no registered class", view.ClassName);
    return exists;
}

Ref<Component> ViewLoading::Create(ViewInfo const& view, SceneObject& parent, std::string_view missingLayoutError)
{
    if (!LayoutExists(view.Path))
    {
        Log::Error("{}", missingLayoutError);
        return nullptr;
    }

    Ref<Component> found;
    Attempt(view.ClassName,
        [&]
        {
            auto const root = Instantiate(view.Path, &parent);
            auto const* const type = ComponentClass::Named(view.ClassName);
            auto const component = std::ranges::find_if(root->Components(), [&](auto const& each) { return type->Includes(*each); });
            if (component == root->Components().end())
                Detail::RejectRoot(view.Path, *root);
            found = component->get();
        });
    return found;
}

bool ViewLoading::Attempt(std::string_view className, std::function<void()> const& step)
{
    try
    {
        step();
        return true;
    }
    catch (...)
    {
        Log::Error("{} failed: {}", className, MessageOf(std::current_exception()));
        return false;
    }
}

}
