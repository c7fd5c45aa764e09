namespace Tivane;

/// <summary>The note PC, from which jukebox and radio are reached.</summary>
public sealed class NotePCView : OverHomeView
{
    public sealed class Context : OverHomeContext;
}
