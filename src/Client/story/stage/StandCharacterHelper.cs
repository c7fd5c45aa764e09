namespace Tivane;

/// <summary>Asset paths of the pictures from which standing characters are composed.</summary>
public static class StandCharacterHelper
{
    public static string GetStandCharacterBodyPath(int bodyId) => $"Tivane/StandCharacter/Body/{bodyId}/{bodyId}.png";

    public static string GetStandCharacterEyePath(int faceId, Blinks blink) => $"Tivane/StandCharacter/Face/{faceId}/eye{(int)blink:D2}.png";

    public static string GetStandCharacterMouthPath(int faceId, Blinks blink) => $"Tivane/StandCharacter/Face/{faceId}/mouth{(int)blink:D2}.png";

    /// <param name="optionPath">Path below the folder of the standing characters, without a file extension.</param>
    public static string GetStandCharacterOptionPath(string optionPath) => $"Tivane/StandCharacter/{optionPath}.png";
}
