using QIR.CORVANTE;

namespace Tivane;

/// <summary>Leads a new player through the first steps.</summary>
public sealed class TutorialService : SingletonComponent<TutorialService>
{
    public static bool IsTutorialEndPoint(string endPoint) => endPoint.StartsWith("tutorial/", StringComparison.Ordinal);

    /// <summary>Whether the player is still in the tutorial's first part. Without a record of progress it is over.</summary>
    public static bool IsTutorialPart1() => false;
}
