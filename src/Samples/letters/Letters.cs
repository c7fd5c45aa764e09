namespace Tivane.SampleServer;

/// <summary>A row of the server's table of fan letters.</summary>
internal sealed class Letter
{
    public string LetterId = "";
    public string CharacterId = "";
    public string Sender = "";
    public string Words = "";
}

/// <summary>Ids of the fan letters that a player has answered. Stored with the player's data on the server.</summary>
internal sealed class AnsweredLetters
{
    public HashSet<string> Ids = [];
}

internal sealed class Letters : Area
{
    [Path("letter/collect"), CachedByClient]
    public LetterList Collect() => new() { ListData = [.. Master.Of<Letter>().Select(Show)] };

    [Path("letter/answer")]
    public LetterStruct Answer(LetterStruct request)
    {
        var letter = Master.Of<Letter>().Find(request.LetterId) ?? throw new Refusal(Refusal.Unknown, $"There is no letter '{request.LetterId}'.");
        Of<AnsweredLetters>().Ids.Add(letter.LetterId);
        return Show(letter);
    }

    private LetterStruct Show(Letter letter) => new()
    {
        LetterId = letter.LetterId,
        CharacterId = letter.CharacterId,
        Sender = letter.Sender,
        Words = letter.Words,
        IsAnswered = Of<AnsweredLetters>().Ids.Contains(letter.LetterId),
    };
}
