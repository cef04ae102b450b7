/*
 * Builds a complete HTML page in Korean or English around a title and a content. HtmlPage asks
 * ReadsKorean for the language, picks that text and sets it into the frame.
 */
#include "server/rules/Html.h"

#include "engine/base/Ascii.h"

#include <fmt/format.h>

namespace Plumvine::Server
{

namespace
{

// fmt fills {0} with the title, {1} with the content and {2} with the language. Literal braces, as
// in the CSS, must be doubled, or fmt takes them for fields.
constexpr auto frame = R"(<!doctype html>
<html lang="{2}">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>{0} · Plumvine</title>
<style>
  body {{ max-width: 28em; margin: 15vh auto; padding: 0 1.5em; background: #0F1010; color: #B3B3C0; font: 17px/1.6 sans-serif }}
  html {{ word-break: keep-all; color-scheme: dark }}
  h1, dt {{ color: white; font-weight: bold }}
  dd {{ margin: 0 0 1em }}
  input, button {{ box-sizing: border-box; width: 100%; margin-top: .8em; padding: .8em; border: 0; border-radius: 10px; font: inherit }}
  button {{ background: #FE3967; color: white }}
  ::placeholder {{ color: #B3B3C0 }}
</style>
<h1>{0}</h1>
{1}
</html>
)";

bool ReadsKorean(Request const& request)
{
    // "ko-KR,en" reads as Korean and "en-US,ko" as English, since just the start of the list
    // counts.
    auto const languages = ToLower(Trim(request.Headers.Find("Accept-Language").value_or("")));
    return languages.empty() || languages.starts_with("ko");
}

}

Response HtmlPage(Call const& call, PageText const& korean, PageText const& english, int status)
{
    auto const isKorean = ReadsKorean(call.Http);
    auto const& [title, content] = isKorean ? korean : english;
    return {status, {{"Content-Type", "text/html; charset=utf-8"}, {"Cache-Control", "no-store"}},
        fmt::format(frame, title, content, isKorean ? "ko" : "en")};
}

}
