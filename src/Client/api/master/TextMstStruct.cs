namespace Tivane;

/// <summary>
/// The texts that the server provides. The text for an id has the same index in <see cref="Values"/> as the id in <see cref="Ids"/>.
/// </summary>
public sealed class TextMstStruct : BaseStruct
{
    public List<string> Ids = [];
    public List<string> Values = [];
}
