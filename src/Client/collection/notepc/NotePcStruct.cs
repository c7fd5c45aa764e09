namespace Tivane;

/// <summary>Which programs of the laptop (<see cref="NotePCView"/>) contain something new for the player.</summary>
public sealed class NotePcStruct : BaseStruct
{
    public bool IsNewRadio;
    public bool IsNewJukebox;
    public bool IsNewSns;
}
