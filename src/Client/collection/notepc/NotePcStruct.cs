namespace Tivane;

/// <summary>Which of the notebook's programs have something new.</summary>
public sealed class NotePcStruct : BaseStruct
{
    public bool IsNewRadio;
    public bool IsNewJukebox;
    public bool IsNewSns;
}
