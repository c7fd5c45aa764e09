/*
 * Carries a deck's new name to "deck/setname", keyed by deck number.
 */
namespace Tivane;

public sealed class DeckNameChangeStruct : BaseStruct
{
    public int DeckIndex;
    public string DeckName = "";

    public override string Key => DeckIndex.ToString();
}
