using System.Text.RegularExpressions;

namespace Tivane.SampleServer;

/// <summary>
/// The web pages that the game opens, such as help and terms. They only contain the few HTML tags that the game can show; for browsers, a style sheet
/// is added.
/// </summary>
internal static partial class Pages
{
    private const string Style = """
        body{margin:0;background:#EAF6FF;color:#5A4A82;font:17px/1.6 sans-serif}
        main{max-width:640px;margin:40px auto;padding:24px 48px 32px;background:#FFFEFC;border-radius:34px;box-shadow:0 6px 0 #D5CCF0}
        h1{color:#E8567C}h2{margin:28px 0 0;font-size:19px}p,ul,ol{margin:4px 0 0}a{color:#2E8FD6}img{display:none}
        """;

    /// <param name="folder">The folder that contains the pages' files.</param>
    /// <param name="path">
    /// Path of the page, such as "terms_a/" or "help/commerce_a/". The letter at its end stands for the client's platform and is ignored.
    /// </param>
    public static Answer Find(string folder, string path)
    {
        var names = path.TrimEnd('/').Split('_')[0].Split('/');
        var file = Path.Combine([folder, .. names]) + ".html";
        return Array.TrueForAll(names, static name => name.Length > 0 && name.All(char.IsAsciiLetterLower)) && File.Exists(file)
            ? Answer.Of(Wrap(File.ReadAllText(file)))
            : Answer.NotFound;
    }

    [GeneratedRegex("<h1>(.*?)</h1>")]
    private static partial Regex Title();

    private static string Wrap(string page) => $"""
        <!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>{Title().Match(page).Groups[1].Value}</title>
        <style>{Style}</style><main>{page}</main>
        """;
}
