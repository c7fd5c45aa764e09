using Tivane.Studio.Scores;

namespace Tivane.Tests.Live;

public sealed class ScoreReaderTests
{
    /// <summary>Of each heading the first one, and none after a heading that is wrong itself.</summary>
    [Fact]
    public void All_mistakes_of_a_song_are_told_at_once_but_none_that_may_follow_from_another()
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
