#include "server/rules/Html.h"

#include <fmt/format.h>

namespace Plumvine::Server
{

constexpr auto frame = R"(<!doctype html>
<html lang="ko">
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

Response HtmlPage(std::string_view title, std::string_view content, int status)
{
    return {status, {{"Content-Type", "text/html; charset=utf-8"}, {"Cache-Control", "no-store"}}, fmt::format(frame, title, content)};
}

}
