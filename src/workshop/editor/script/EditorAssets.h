#pragma once

#include "engine/tasks/Task.h"
#include "models/characters/CharacterModel.h"
#include "models/episodes/IllustrationModel.h"

namespace Plumvine::Services
{
class CharacterService;
class IllustrationService;
}

namespace Plumvine::Workshop
{

// What the lines of an episode refer to besides the tables: the novel's characters and the episode's uploads. A fetch replaces its list,
// so read them here each time.
class EditorAssets final : public Object
{
public:
    EditorAssets(Ref<Services::CharacterService>, Ref<Services::IllustrationService>, int64_t novelId, int64_t episodeId);

    List<Shared<CharacterModel>> const& Characters() const { return m_characters; }
    List<IllustrationModel> const& Illustrations() const { return m_illustrations; }

    // None for an id that is not in the list.
    Shared<CharacterModel> Character(int64_t id) const;
    IllustrationModel const* Illustration(int64_t id) const;

    // Nothing counts as missing before its list has arrived.
    bool LacksCharacter(int64_t id) const { return m_hasCharacters && !Character(id); }
    bool LacksIllustration(int64_t id) const { return m_hasIllustrations && !Illustration(id); }
    bool HasIllustrations() const { return m_hasIllustrations; }

    // False when the request has failed; the list then stays as it was.
    Task<bool> FetchCharacters(CancellationToken);
    Task<bool> FetchIllustrations(CancellationToken);

private:
    Ref<Services::CharacterService> m_characterService;
    Ref<Services::IllustrationService> m_illustrationService;
    int64_t m_novelId;
    int64_t m_episodeId;
    List<Shared<CharacterModel>> m_characters;
    List<IllustrationModel> m_illustrations;
    bool m_hasCharacters = false;
    bool m_hasIllustrations = false;
};

}
