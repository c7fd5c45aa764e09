namespace Tivane.SampleServer;

/// <summary>Returns the ids of voice lines, which are the same for all idols except for the idol's number.</summary>
internal static class Voices
{
    public static string LastNote(string characterId) => Cue(characterId, 3);

    public static string FullCombo(string characterId) => Cue(characterId, 4);

    public static string Skill(string characterId) => Cue(characterId, 5);

    /// <summary>Returns the id of a voice line: 720, the idol's number with two digits, and the line's number with four.</summary>
    /// <param name="characterId">Id of the idol who speaks.</param>
    /// <param name="line">Number of the line among the idol's lines.</param>
    public static string Cue(string characterId, int line) => $"720{int.Parse(characterId):00}{line:0000}";
}
