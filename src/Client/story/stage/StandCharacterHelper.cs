namespace Tivane;

/// <summary>Where the parts of standing characters lie.</summary>
public static class StandCharacterHelper
{
    public static string GetStandCharacterBodyPath(int bodyId) => $"Tivane/StandCharacter/Body/{bodyId}/{bodyId}.png";

    public static string GetStandCharacterEyePath(int faceId, Blinks blink) => $"Tivane/StandCharacter/Face/{faceId}/eye{(int)blink:D2}.png";

    public static string GetStandCharacterMouthPath(int faceId, Blinks blink) => $"Tivane/StandCharacter/Face/{faceId}/mouth{(int)blink:D2}.png";

    /// <param name="optionPath">It may lead through folders, without an ending.</param>
    public static string GetStandCharacterOptionPath(string optionPath) => $"Tivane/StandCharacter/{optionPath}.png";
}
