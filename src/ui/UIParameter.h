#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Object.h"

#include <memory>
#include <string_view>
#include <typeinfo>

// Declares a view class with its parameter, its layout and, for a popup, a fixed sorting order. It stands beside the parameter, so that
// whoever opens the view needs no more than that header. A derived class does not inherit it.
//     UI_VIEW(NovelPageScreen, NovelPageParameter, "Screens/Novel/NovelPageScreen");
#define UI_VIEW(Class, Parameter, ...)                                                                                                     \
    class Class;                                                                                                                           \
    [[maybe_unused]] constexpr ::Corvelle::UI::TypedViewInfo<Parameter> DescribeView(::Corvelle::UI::ViewTag<Class>)                       \
    {                                                                                                                                      \
        return {{#Class, __VA_ARGS__}};                                                                                                    \
    }                                                                                                                                      \
    static_assert(true)

namespace Corvelle::UI
{

class UIService;

struct DefaultParameter
{
};

// Carries the parameter of a view, which is any plain struct, together with the service. Copies share the struct.
class UIParameter final
{
public:
    UIParameter()
        : UIParameter(DefaultParameter())
    {
    }

    template<class P>
        requires(std::is_class_v<P> && !std::same_as<P, UIParameter>)
    UIParameter(P parameter)
        : m_value(std::make_shared<P const>(std::move(parameter)))
        , m_type(&typeid(P))
        , m_throwAddress([](void const* value) { throw static_cast<P const*>(value); })
    {
    }

    // Null unless the struct is a P or derives from it.
    template<class P>
    P const* TryAs() const
    {
        if (*m_type == typeid(P))
            return static_cast<P const*>(m_value.get());
        try
        {
            m_throwAddress(m_value.get()); // Catching is the one way to find the base of a struct without virtual functions.
        }
        catch (P const* base)
        {
            return base;
        }
        catch (void const*)
        {
        }
        return nullptr;
    }

    template<class P>
    P const& As() const
    {
        auto const* const parameter = TryAs<P>();
        if (!parameter)
            throw InvalidOperation("the view was given a parameter of another type");
        return *parameter;
    }

    // Filled by the service for scenes and popups. Left empty, the view takes the app's service.
    Ref<UIService> m_service;

private:
    std::shared_ptr<void const> m_value;
    std::type_info const* m_type;
    void (*m_throwAddress)(void const*);
};

struct ViewInfo
{
    std::string_view ClassName;
    std::string_view Path;
    int SortingOrder = -1; // Counts when above 0.
};

template<class P>
struct TypedViewInfo : ViewInfo
{
    using Parameter = P;
};

template<class T>
struct ViewTag
{
};

template<class T>
inline constexpr ViewInfo viewInfoOf = DescribeView(ViewTag<T>());

template<class T>
using ParameterOf = typename decltype(DescribeView(ViewTag<T>()))::Parameter;

template<class P, class T>
concept ParameterFor = std::derived_from<P, ParameterOf<T>> || std::same_as<P, UIParameter>;

}
