using Tivane.Studio.Scores;

namespace Tivane.Tests.Live;

public sealed class ScoreReaderTests
{
    /// <summary>
    /// Below each heading of a song file only the first mistake is reported, and nothing after a wrong heading: further mistakes may only be
    /// consequences.
    /// </summary>
    [Fact]
    public void All_mistakes_in_a_song_file_are_reported_at_once_except_possible_consequences_of_others()
    {
        var error = Assert.Throws<ScoreError>(static () => ScoreReader.Read("Sea.song",
        [
            "beat rock",
            "    harp x",
            "    lyre x",
            "beat waltz",
            "    flute x",
            "key H",
            "tempo quick",
        ]));
        Assert.Equal([2, 5, 6], [error.Line, .. error.Others.Select(static other => other.Line)]);
    }
}
