/*
 * Answers the help, terms, privacy and notice pages with fixed text in Korean and English. Show is
 * instantiated once per page with its two texts as template arguments, which gives a handler that
 * needs nothing but the call, and it passes both languages to HtmlPage. AddPageRoutes ties each
 * pair to its path.
 */
#include "server/Routes.h"
#include "server/rules/Html.h"

namespace Plumvine::Server
{

namespace
{

// Each Korean text has an English twin with the same entries in the same order, so an edit to one
// needs the same edit in the other.
constexpr PageText koreanHelp{"도움말", R"(<dl>
<dt>대사 쓰기</dt><dd>말할 캐릭터를 고르고 아래 칸에 대사를 적으세요. 캐릭터 없이 적으면 내레이션이 돼요.</dd>
<dt>장면 바꾸기</dt><dd>배경과 음악, 효과를 고르거나 삽화를 넣을 수 있어요.</dd>
<dt>순서 바꾸기</dt><dd>줄을 길게 눌러 원하는 자리로 옮기세요. 첫 배경은 늘 맨 위에 있어요.</dd>
<dt>공개하기</dt><dd>저장한 회차를 작품 화면에서 공개하면 독자가 읽을 수 있어요.</dd>
</dl>)"};
constexpr PageText englishHelp{"Help", R"(<dl>
<dt>Writing a line</dt><dd>Choose who speaks and type the line into the bar at the bottom. Without a character it is a narration.</dd>
<dt>Changing the scene</dt><dd>Pick a background, music or an effect, or put in an illustration.</dd>
<dt>Changing the order</dt><dd>Hold a line and move it to its place. The first background always stays at the top.</dd>
<dt>Publishing</dt><dd>Save the episode, then make it public on the novel's page, and readers can read it.</dd>
</dl>)"};

constexpr PageText koreanTerms{"이용 약관", R"(<dl>
<dt>이 서버</dt><dd>개발용 서버예요. 코인과 이용권은 값이 없고, 실제로 결제되지 않아요.</dd>
<dt>내가 쓴 글</dt><dd>작품과 댓글은 쓴 사람의 것이에요. 남의 작품을 허락 없이 올리지 마세요.</dd>
<dt>탈퇴</dt><dd>언제든 계정 화면에서 탈퇴할 수 있어요.</dd>
</dl>)"};
constexpr PageText englishTerms{"Terms of use", R"(<dl>
<dt>This server</dt><dd>It is a server for development. Coins and tickets are worth nothing, and nothing is charged.</dd>
<dt>What you write</dt><dd>Novels and comments belong to whoever wrote them. Don't upload the work of others without their consent.</dd>
<dt>Leaving</dt><dd>You can close your account at any time, on the account screen.</dd>
</dl>)"};

// The statement on passwords has to hold for what ResetPassword stores, which is a hash and not
// the typed text.
constexpr PageText koreanPrivacy{"개인정보 처리방침", R"(<dl>
<dt>무엇을 저장하나요</dt><dd>이메일과 닉네임, 읽고 쓴 기록을 이 컴퓨터에 있는 서버의 파일에 저장해요. 비밀번호는 알아볼 수 없게 바꿔 저장해요.</dd>
<dt>누가 받나요</dt><dd>아무에게도 보내지 않아요.</dd>
</dl>)"};
constexpr PageText englishPrivacy{"Privacy policy", R"(<dl>
<dt>What is stored</dt><dd>Your address, your nickname and what you read and write, in the file of the server on this computer. Of your password it keeps a digest.</dd>
<dt>Who gets it</dt><dd>Nobody.</dd>
</dl>)"};

// The text is compiled in, so a new notice needs a new build.
constexpr PageText koreanNotices{"공지 사항", "<p>새 소식이 없어요.</p>"};
constexpr PageText englishNotices{"Notices", "<p>There is no news.</p>"};

// A reference as template argument needs an object with static storage, so the texts stay at
// namespace scope; a plain local constexpr would not compile.
template<PageText const& korean, PageText const& english>
Response Show(Call& call)
{
    return HtmlPage(call, korean, english);
}

}

void AddPageRoutes(Routes& routes)
{
    routes.Add("GET /help", Show<koreanHelp, englishHelp>, {Access::Outside});
    routes.Add("GET /terms", Show<koreanTerms, englishTerms>, {Access::Outside});
    routes.Add("GET /privacy", Show<koreanPrivacy, englishPrivacy>, {Access::Outside});
    routes.Add("GET /notices", Show<koreanNotices, englishNotices>, {Access::Outside});
}

}
