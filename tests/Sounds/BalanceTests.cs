using Tivane.ContentBuilder;
using Tivane.Studio;
using Tivane.Studio.Listening;

namespace Tivane.Tests.Sounds;

/// <summary>What is heard together, as it is built.</summary>
public sealed class BalanceTests : GameTest
{
    private static readonly IReadOnlyList<SourceFile> sources = [.. SourceFile.In(Path.Combine(AppContext.BaseDirectory, "../../../../content"))];

    [Fact]
    public void Every_word_is_understood_over_the_music_of_stories_and_no_noise_is_louder()
    {
        var problems = new List<Problem>();
        var names = new StageNames(sources.Single(static source => source.Path == StageNames.FileName), problems);
        Assert.Empty(problems);
        var (story, effects) = (Read("Voice/Scenario/350010101"), new[] { Read("Se/Se"), Read("Se/Story") });
        var word = story.CueNames.Min(cue => Loudness.Of(Decode(story, cue)));
        foreach (var tune in names.Values("music"))
        {
            var loudest = UnderVoices.LoudestMoment(Decode(Read(tune), Path.GetFileName(tune)));
            Assert.True(word - loudest is > 8 and < 12, $"{tune} has moments of {loudest:0.0}, and a line is heard at {word:0.0}.");
        }
        foreach (var noise in names.Values("noise"))
        {
            var loudest = Loudness.Course(Decode(Assert.Single(effects, sheet => sheet.Find(noise) is not null), noise)).Max();
            Assert.True(word - loudest is > 0 and < 22, $"The noise {noise} has moments of {loudest:0.0}, and a line is heard at {word:0.0}.");
        }
    }

    public static TheoryData<string> Songs => [.. sources.Where(static source => source.Is(SoundJobs.SongEnding) && source.Text.Contains("LiveMusic/"))
        .Select(static source => source.Path)];

    /// <summary>Taps are heard at -20 LUFS.</summary>
    [Theory]
    [MemberData(nameof(Songs))]
    public void A_song_stands_over_the_taps_keeps_its_strength_while_the_voice_rests_and_is_wide(string path)
    {
        var music = SoundJobs.Arrange(sources.Single(source => source.Path == path));
        var song = Decode(Read(music.Score.Cue), Path.GetFileName(music.Score.Cue));
        var (chorus, hasSung) = (Loudness.Of(music.Chorus.In(song)), false);
        foreach (var place in music.Sections)
        {
            var sings = music.Tracks["voice"].Any(note => note.Start >= place.Start && note.Start < place.End);
            var below = chorus - Loudness.Of(place.In(song));
            Assert.True(below < (hasSung && !sings ? 2 : 6), $"{place.Section.Name} is {below:0.0} dB below the chorus.");
            hasSung |= sings;
        }
        Assert.InRange(Loudness.Of(song), -14.5, -13.5);
        Assert.InRange(Width.Above(song, 8000), -11, -5);
    }

    /// <summary>Those of E have all their notes in E, A and B.</summary>
    [Fact]
    public void Buttons_and_rewards_ring_in_the_key_of_the_music_of_screens()
    {
        var stories = new StageNames(sources.Single(static source => source.Path == StageNames.FileName), []).Values("music").ToList();
        var menus = sources.Where(source =>
            source.Path.EndsWith(".song", StringComparison.Ordinal) && source.Text.Contains("Bgm/") && !stories.Exists(source.Text.Contains)).ToList();
        Assert.NotEmpty(menus);
        Assert.All(menus, static song => Assert.Matches(@"(?m)^key +[EAB]\r?$", song.Text));
    }

    private static CueSheet Read(string path) =>
        CueSheet.Read(path, File.ReadAllBytes(Path.Combine(BuiltContent.Packs, path + ".acb")),
            () => File.OpenRead(Path.Combine(BuiltContent.Packs, path + ".awb")));

    private static Wave Decode(CueSheet sheet, string cue)
    {
        var samples = sheet.Find(cue)!.Decode().Samples;
        var wave = new Wave(samples.Length / 2);
        for (var i = 0; i < wave.Length; i++) (wave.Left[i], wave.Right[i]) = (samples[2 * i] / 32767f, samples[2 * i + 1] / 32767f);
        return wave;
    }
}
