namespace Tivane.SampleServer;

/// <summary>What idols say on stage.</summary>
internal static class Voices
{
    public static string LastNote(string characterId) => Cue(characterId, 3);

    public static string FullCombo(string characterId) => Cue(characterId, 4);

    public static string Skill(string characterId) => Cue(characterId, 5);

    /// <param name="characterId">Who speaks.</param>
    /// <param name="line">The number of the line among hers.</param>
    public static string Cue(string characterId, int line) => $"720{int.Parse(characterId):00}{line:0000}";
}
