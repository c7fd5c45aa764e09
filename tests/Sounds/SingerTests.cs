/*
 * Compares the singers written in the scores with the music table, and then the sound of a duet
 * with solos of the same song. The scores and the idols' voices are read once from the content
 * folder and shared by the tests. The duet test mixes its own short score and compares spectra bar
 * by bar.
 */
using Tivane.ContentBuilder;
using Tivane.Studio;
using Tivane.Studio.Listening;
using Tivane.Studio.Mixing;
using Tivane.Studio.Scores;

namespace Tivane.Tests.Sounds;

/// <summary>Checks which idols' voices sing a song.</summary>
public sealed class SingerTests
{
    private static readonly IReadOnlyList<SourceFile> sources = [.. SourceFile.In(Path.Combine(AppContext.BaseDirectory, "../../../../content"))];
    private static readonly IReadOnlyDictionary<string, Tivane.Studio.Voices.Throat> throats =
        SoundJobs.Idols(sources).ToDictionary(static idol => idol.Key, static idol => idol.Value.Throat);

    [Fact]
    public void Every_song_is_sung_by_the_idols_named_in_the_music_table()
    {
        // The rows whose number starts with 61 are the songs; their first column makes the cue
        // name and the eighth holds the singers.
        var named = sources.Single(static source => source.Path == "Server/Music.txt").Text.Split('\n').Where(static line => line.StartsWith("61"))
            .Select(static line => line.Split('|', StringSplitOptions.TrimEntries)).ToDictionary(static row => $"LiveMusic/{row[0]}", static row => row[7]);
        // Scores that loop are left out. Comparing whole dictionaries also finds a song that is
        // missing on either side.
        var songs = sources.Where(static source => source.Is(SoundJobs.SongEnding)).Select(static source => SoundJobs.Arrange(source).Score)
            .Where(static score => !score.Loops).ToDictionary(static score => score.Cue, static score => string.Join(" and ", score.Singers));
        Assert.Equal(named, songs);
    }

    [Fact]
    public void In_a_duet_each_bar_is_sung_by_the_voice_of_its_singer()
    {
        // All three sing the same notes and words, so the voice is what differs between them.
        var (duet, kuko, beniko) = (Sing("Kuko and Beniko"), Sing("Kuko"), Sing("Beniko"));
        // A bar lasts 2 seconds.
        Assert.True(Distance(duet, kuko, 0) < 1 && Distance(duet, beniko, 0) > 2.5, $"Bar 1: {Distance(duet, kuko, 0)} {Distance(duet, beniko, 0)}");
        Assert.True(Distance(duet, beniko, 2) < 1 && Distance(duet, kuko, 2) > 2.5, $"Bar 2: {Distance(duet, beniko, 2)} {Distance(duet, kuko, 2)}");

        static Wave Sing(string singers)
        {
            // Only a duet gets this line, which gives the bars to the two singers in turn. For a
            // solo it stays empty.
            var turns = singers.Split(" and ") is [var first, var second] ? $"  singer {first} {second}" : "";
            var score = ScoreReader.Read("a.song", $"""
                cue LiveMusic/1
                singer {singers}
                form A
                part voice singer
                section A
                  stage chorus
                {turns}
                  chords 1 | 1 | 1
                  voice | 1 3 5 3 | 1 3 5 3 | . |
                  words | la na ta li | la na ta li | . |
                """.Split('\n'));
            Wave? heard = null;
            Mixer.Mix(new Arrangement(score), throats, (_, wave) => heard = wave.Cut(0, wave.Length));
            return heard!;
        }

        // Averages the differences between two spectra, without their first three values. A bar is
        // cut to 1.9 of its 2 seconds, so that the beginning of the next singer's bar isn't
        // included.
        static double Distance(Wave one, Wave other, int second)
        {
            var (first, last) = (Spectrum.Of(Bar(one)), Spectrum.Of(Bar(other)));
            return first.Zip(last, static (a, b) => Math.Abs(a - b)).Skip(3).Average();
            Wave Bar(Wave wave) => wave.Cut(Wave.Samples(second), Wave.Samples(1.9));
        }
    }
}
