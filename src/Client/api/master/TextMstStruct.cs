namespace Tivane;

/// <summary>The server's texts: each id, and at the same place of the other list its text.</summary>
public sealed class TextMstStruct : BaseStruct
{
    public List<string> Ids = [];
    public List<string> Values = [];
}
