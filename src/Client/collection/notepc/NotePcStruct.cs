namespace Tivane;

/// <summary>Which of the notebook's programs contain something new for the player.</summary>
public sealed class NotePcStruct : BaseStruct
{
    public bool IsNewRadio;
    public bool IsNewJukebox;
    public bool IsNewSns;
}
