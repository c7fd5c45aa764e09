using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Answers with the text of an id. Until the player has logged in, only those in the embedded file have one.</summary>
public sealed class LanguageService : SingletonComponent<LanguageService>
{
    private readonly Dictionary<string, string> texts = [];

    [FromScene] private TextAsset? embedTextFile;

    public bool IsLoadedTexts => texts.Count > 0;

    /// <summary>The text with its line breaks, and with its {0}, {1} … filled when there is anything to fill them with.</summary>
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

    /// <summary>Reads all texts anew, those of the server among them.</summary>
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

    /// <summary>A slip in one of the server's texts must not keep a screen from opening.</summary>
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
