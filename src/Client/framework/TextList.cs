namespace Tivane;

/// <summary>A file of texts. The game carries those that it needs before the player has logged in; the server hands out all others.</summary>
public sealed class TextList
{
    public List<TextKeyValue> Texts = [];
}

public sealed class TextKeyValue
{
    public string Key = "";
    public string Value = "";
}
