namespace Tivane;

/// <summary>
/// The format of a text file that is built into the game. It contains the texts needed before the login; all others come from the server.
/// </summary>
public sealed class TextList
{
    public List<TextKeyValue> Texts = [];
}

public sealed class TextKeyValue
{
    public string Key = "";
    public string Value = "";
}
