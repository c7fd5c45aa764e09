using System.Net;
using System.Text;

namespace Tivane.SampleServer;

/// <summary>The web pages to which the game leads, each written as a text: a title, then paragraphs with or without a heading.</summary>
internal static class Pages
{
    private const string Style = """
        body{margin:0;background:#EAF6FF;color:#5A4A82;font:17px/1.6 sans-serif}
        main{max-width:640px;margin:40px auto;padding:24px 48px 32px;background:#FFFEFC;border-radius:34px;box-shadow:0 6px 0 #D5CCF0}
        h1{color:#E8567C}h2{margin:28px 0 0;font-size:19px}p{margin:4px 0 0}
        """;

    /// <param name="folder">Where their texts lie.</param>
    /// <param name="path">Such as "terms_a/": the platform's letter makes no difference here.</param>
    public static Answer Find(string folder, string path)
    {
        var name = path.TrimEnd('/').Split('_')[0];
        var file = Path.Combine(folder, name + ".txt");
        return name.Length > 0 && name.All(char.IsAsciiLetterLower) && File.Exists(file) ? Answer.Of(Write(File.ReadAllText(file).ReplaceLineEndings("\n"))) : Answer.None;
    }

    private static string Write(string text)
    {
        string[] parts = text.Trim().Split("\n\n");
        var page = new StringBuilder($"<!doctype html><meta charset=\"utf-8\"><meta name=\"viewport\" content=\"width=device-width\"><title>{Encode(parts[0])}</title>");
        page.Append($"<style>{Style}</style><main><h1>{Encode(parts[0])}</h1>");
        foreach (var part in parts[1..])
            page.Append(part.Split('\n', 2) is [var heading, var body] ? $"<h2>{Encode(heading)}</h2><p>{Encode(body)}</p>" : $"<p>{Encode(part)}</p>");
        return page.Append("</main>").ToString();
    }

    private static string Encode(string text) => WebUtility.HtmlEncode(text);
}
