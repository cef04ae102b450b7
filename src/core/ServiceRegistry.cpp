/*
 * Keeps the list of services and answers look-ups by type and tag. Add refuses a second live entry
 * for the same pair, Find walks the list and remembers per entry how a cast turned out, and Remove
 * and Clear take entries out again. The pointers that Find returns point into the list, so they
 * hold only until it next changes.
 */
#include "core/ServiceRegistry.h"

#include "engine/base/Log.h"

#include <boost/core/demangle.hpp>

#include <algorithm>

namespace Corvelle
{

namespace
{

std::string SimpleName(std::type_index type)
{
    // "A::Box<B::C>" is cut to "A::Box" first, so the last colon found is the one before "Box".
    // Without a colon, npos + 1 is 0 and the whole name stays.
    auto name = boost::core::demangle(type.name());
    name = name.substr(0, name.find('<'));
    return name.substr(name.rfind(':') + 1);
}

}

void ServiceRegistry::Add(Service service)
{
    auto const isDuplicate = [&](Service const& other) { return other.Type == service.Type && other.Tag == service.Tag && other.Life; };
    if (std::ranges::any_of(m_serviceList, isDuplicate))
    {
        Log::Error("{} 타입에 대한 서비스를 중복 등록할 수 없습니다.", SimpleName(service.Type));
        return;
    }
    service.Serial = ++m_lastSerial;
    m_serviceList.push_back(std::move(service));
}

ServiceRegistry::Match ServiceRegistry::Find(std::type_index type, Cast cast, std::string_view tag)
{
    for (auto& service : m_serviceList)
    {
        if (service.Tag != tag || !service.Life)
            continue;
        if (service.Type == type)
            return {&service, service.Implementation};
        // A failed cast is remembered as null, so its exception is thrown once per entry and type.
        auto const [known, isNew] = service.Casts.try_emplace(type);
        if (isNew)
            known->second = cast(service);
        if (known->second)
            return {&service, known->second};
    }
    return {};
}

void ServiceRegistry::Remove(Service* service)
{
    if (!service)
        return;
    auto const owner = std::move(service->Owner); // Retired last: it may use the registry on its way out.
    std::swap(*service, m_serviceList.back());
    m_serviceList.pop_back();
}

void ServiceRegistry::Clear()
{
    // Remove swaps the last entry into the gap, so list order says nothing about age and the
    // serial has to.
    while (!m_serviceList.empty())
        Remove(&*std::ranges::max_element(m_serviceList, {}, &Service::Serial));
}

}
