#include "tools/gallery/Gallery.h"
#include "tools/journey/Journey.h"

namespace Plumvine
{

using namespace Journeys;

namespace
{

// "gallery" starts at the index, "gallery PAGE" on a page, and "gallery empty" with the services and texts alone.
class GalleryProgram : public Program
{
public:
    explicit GalleryProgram(Step& step)
    {
        if (step.Accept("empty"))
            return;
        m_gallery->ShowIndex();
        if (!step.AtEnd())
            m_gallery->ShowPage(step.Text());
    }

private:
    Owned<Gallery> m_gallery = Make<Gallery>();
};

RegisterProgram const gallery("gallery", [](Journey&, Step& step) { return std::make_unique<GalleryProgram>(step); });

}

}
