namespace Tivane.SampleServer;

/// <summary>What idols say on stage, and of their cards.</summary>
internal static class Voices
{
    public static string LastNote(string characterId) => Cue(characterId, 3);

    public static string FullCombo(string characterId) => Cue(characterId, 4);

    public static string Skill(string characterId) => Cue(characterId, 5);

    /// <summary>What a card says when it is enhanced: its own line, by the last two digits of its id.</summary>
    public static string Enhanced(Card card) => Cue(card.CharacterId, 1000 + int.Parse(card.CardId[^2..]) * 10 + 2);

    /// <param name="characterId">Who speaks.</param>
    /// <param name="line">The number of the line among hers.</param>
    public static string Cue(string characterId, int line) => $"720{int.Parse(characterId):00}{line:0000}";
}
