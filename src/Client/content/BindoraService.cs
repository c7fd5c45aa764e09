namespace QIR.CORVANTE;

/// <summary>Keeps the packs, in which sounds and movies come.</summary>
public sealed class BindoraService : SingletonComponent<BindoraService>
{
    /// <summary>Of the content server's pack index; empty until that has been read.</summary>
    public string VerdoVersion => "";
}
