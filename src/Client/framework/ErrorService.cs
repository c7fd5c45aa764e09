using QIR.CORVANTE;

namespace Tivane;

/// <summary>The one way to report what the game can't live with: a pop-up, whose only way on is a new start.</summary>
public sealed class ErrorService : SingletonComponent<ErrorService>
{
    /// <param name="errorId">What kind of thing has failed.</param>
    /// <param name="error">The details: for reports, and for the pop-up of development builds.</param>
    public void Error(ErrorId errorId, string error) => Game.Log.Warning($"No error pop-up yet: {errorId}: {error}");

    /// <summary>Stores a report without telling the player.</summary>
    public void PushLogReport(string report) => Game.Log.Warning($"No crash reports yet: {report}");
}
