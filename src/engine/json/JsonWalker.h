#pragma once

#include "engine/json/Json.h"
#include "engine/json/JsonRules.h"

#include <cstdint>
#include <initializer_list>
#include <span>
#include <vector>

namespace Trellis
{
class EnumInfo;
struct Vec3;
}

// The work behind Serialize.h that needs no types. Keeping it out of the templates makes a record cheap to compile.
namespace Trellis::JsonWalker
{

struct Type
{
    Json (*Write)(void const* value);
    void (*Read)(Json const&, void* value);
};

class Record
{
public:
    struct SampleMember
    {
        char const* Name;
        void const* Address;
        Type const* ValueType;
    };

    // Learns from one instance where the members lie in all.
    Record(void const* sample, std::initializer_list<SampleMember>, std::span<JsonRule const>);
    ~Record();

    Json Write(void const* record) const;
    void Read(Json const&, void* record) const;

private:
    struct Member;

    std::vector<Member> m_members;
};

[[noreturn]] void ThrowMismatch(std::string_view expected, Json const& found);

bool ReadFlag(Json const&);
int64_t ReadSigned(Json const&, int64_t min, int64_t max);
uint64_t ReadUnsigned(Json const&, uint64_t max);
int64_t ReadEnum(Json const&, EnumInfo const&, int64_t min, int64_t max);
int64_t ReadMilliseconds(Json const&);
double ReadDouble(Json const&);
float ReadFloat(Json const&);
std::string ReadText(Json const&);
Json WriteFloat(float);
Vec3 ReadVec3(Json const&);
Json WriteVec3(Vec3);

void ReadElements(Json const&, void* target, void (*add)(Json const& element, void* target));
void ReadEntries(Json const&, void* target, void (*add)(Json const& key, Json const& value, void* target));
Json ObjectWithRoomFor(size_t count);
void AddEntry(Json& object, Json const& key, Json value);

Json WriteAlternative(size_t index, Json value);
void ReadAlternative(Json const&, void* variant, std::initializer_list<void (*)(Json const&, void* variant)> readers);

}
