using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Returns the text that belongs to a text id. Before the login, only the texts that are built into the game are available.</summary>
public sealed class LanguageService : SingletonComponent<LanguageService>
{
    private readonly Dictionary<string, string> texts = [];

    [FromScene] private TextAsset? embedTextFile;

    public bool IsLoadedTexts => texts.Count > 0;

    /// <summary>Returns the text with its line breaks. Its placeholders {0}, {1} … are replaced if there are arguments.</summary>
    public string Text(string id, params object?[]? args)
    {
        if (!texts.TryGetValue(id, out var text))
        {
            if (id.Length > 0) Game.Log.Missing("text", id, texts.Keys);
            return $"[{id}] is not exist";
        }
        text = text.Replace("\\n", "\n");
        return args is { Length: > 0 } ? Fill(id, text, args) : text;
    }

    /// <summary>Loads all texts again: the built-in ones and those that the server has sent.</summary>
    public IEnumerator LoadTexts()
    {
        texts.Clear();
        LoadEmbedTexts();
        if (UserService.Instance.StructCache.Get<TextMstStruct>() is { } master)
            foreach (var (id, text) in master.Ids.Zip(master.Values)) Add(id, text);
        yield break;
    }

    protected override IEnumerator OnInitialize()
    {
        LoadEmbedTexts();
        yield break;
    }

    /// <summary>
    /// Replaces the placeholders of a text. A malformed text is returned unchanged, so that a mistake in the server's data doesn't keep a screen from
    /// opening.
    /// </summary>
    private static string Fill(string id, string text, object?[] args)
    {
        try
        {
            return TextFormat.Fill(text, args);
        }
        catch (FormatException)
        {
            Game.Log.Warning($"The text '{id}' can't be filled with {args.Length} value(s): {text}");
            return text;
        }
    }

    private void LoadEmbedTexts()
    {
        if (embedTextFile is null) return;
        foreach (var text in FieldJson.Read<TextList>(embedTextFile.Text)?.Texts ?? []) Add(text.Key, text.Value);
    }

    private void Add(string id, string text)
    {
        if (!texts.TryAdd(id, text)) Game.Log.Warning($"There are two texts '{id}'; the first one counts.");
    }
}
