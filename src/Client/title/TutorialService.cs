using QIR.CORVANTE;

namespace Tivane;

/// <summary>Leads a new player through the first steps.</summary>
public sealed class TutorialService : SingletonComponent<TutorialService>
{
    public static bool IsTutorialEndPoint(string endPoint) => endPoint.StartsWith("tutorial/", StringComparison.Ordinal);

    /// <summary>How far the player has come; without a record of it, to the end.</summary>
    public static int Progress => (int)(Cached?.TutorialProgress ?? TutorialProgress.End);

    public static bool IsTutorialPart1() => Progress < (int)TutorialProgress.EndPart1;

    private static TutorialProgressStruct? Cached =>
        UserService.IsValid ? UserService.Instance.StructCache.Get<TutorialProgressStruct>() : null;
}
