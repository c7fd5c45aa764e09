using QIR.CORVANTE;

namespace Tivane;

/// <summary>Leads a new player through the first steps.</summary>
public sealed class TutorialService : SingletonComponent<TutorialService>
{
    public static bool IsTutorialEndPoint(string endPoint) => endPoint.StartsWith("tutorial/", StringComparison.Ordinal);
}
