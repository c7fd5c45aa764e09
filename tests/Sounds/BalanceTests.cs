/*
 * Compares sounds that players hear together, using two inputs: the sources in the content folder
 * tell which tunes, noises and songs exist and how songs are divided, and the built packs supply
 * the samples. Read opens a cue sheet from the packs and Decode turns one cue into a wave for the
 * measurements. The packs must therefore be built from the same sources. Only the test of keys
 * does without them and searches the text of the songs.
 */
using Tivane.ContentBuilder;
using Tivane.Studio;
using Tivane.Studio.Listening;

namespace Tivane.Tests.Sounds;

/// <summary>Checks the loudness and the keys of the built sounds that are heard together.</summary>
public sealed class BalanceTests : GameTest
{
    /// <summary>
    /// The path climbs four folders from the test program, so it depends on the depth of the output
    /// folder.
    /// </summary>
    private static readonly IReadOnlyList<SourceFile> sources = [.. SourceFile.In(Path.Combine(AppContext.BaseDirectory, "../../../../content"))];

    [Fact]
    public void Story_voices_are_louder_than_the_music_and_the_noises_of_stories()
    {
        var problems = new List<Problem>();
        var names = new StageNames(sources.Single(static source => source.Path == StageNames.FileName), problems);
        Assert.Empty(problems);
        var (story, effects) = (Read("Voice/Scenario/350010101"), new[] { Read("Se/Se"), Read("Se/Story") });
        // The quietest voice is compared with the loudest moment of each tune, the worst case for
        // understanding words. With a voice of -18 LUFS, that moment must lie between -30 and -26
        // LUFS.
        var word = story.CueNames.Min(cue => Loudness.Of(Decode(story, cue)));
        foreach (var tune in names.Values("music"))
        {
            var loudest = UnderVoices.LoudestMoment(Decode(Read(tune), Path.GetFileName(tune)));
            Assert.True(word - loudest is > 8 and < 12, $"The music {tune} has up to {loudest:0.0} LUFS, the quietest voice {word:0.0}.");
        }
        foreach (var noise in names.Values("noise"))
        {
            // The noise must occur in exactly one of the two cue sheets, otherwise Assert.Single
            // fails.
            var loudest = Loudness.Course(Decode(Assert.Single(effects, sheet => sheet.Find(noise) is not null), noise)).Max();
            Assert.True(word - loudest is > 0 and < 22, $"The noise {noise} has up to {loudest:0.0} LUFS, the quietest voice {word:0.0}.");
        }
    }

    public static TheoryData<string> Songs => [.. sources.Where(static source => source.Is(SoundJobs.SongEnding) && source.Text.Contains("LiveMusic/"))
        .Select(static source => source.Path)];

    /// <summary>The sounds of taps have a loudness of -20 LUFS, and a song must be clearly louder.</summary>
    [Theory]
    [MemberData(nameof(Songs))]
    public void A_song_is_louder_than_the_taps_stays_loud_without_its_voice_and_has_wide_stereo(string path)
    {
        var music = SoundJobs.Arrange(sources.Single(source => source.Path == path));
        var song = Decode(Read(music.Score.Cue), Path.GetFileName(music.Score.Cue));
        var (chorus, hasSung) = (Loudness.Of(music.Chorus.In(song)), false);
        foreach (var place in music.Sections)
        {
            // A note counts for the section in which it starts, not for one into which it is
            // merely held.
            var sings = music.Tracks["voice"].Any(note => note.Start >= place.Start && note.Start < place.End);
            var below = chorus - Loudness.Of(place.In(song));
            // Once the voice has been heard, a section without it may be less than 2 dB below the
            // chorus, any other less than 6 dB. With a chorus of -13 LUFS, an interlude of -15.5
            // fails, while an intro of the same loudness passes.
            Assert.True(below < (hasSung && !sings ? 2 : 6), $"{place.Section.Name} is {below:0.0} dB below the chorus.");
            hasSung |= sings;
        }
        Assert.InRange(Loudness.Of(song), -14.5, -13.5);
        Assert.InRange(Width.Above(song, 8000), -11, -5);
    }

    /// <summary>
    /// The sounds of buttons and rewards use notes that occur in the keys of E, A and B alike, so the music of all screens must be in one of these
    /// keys.
    /// </summary>
    [Fact]
    public void The_music_of_screens_is_in_a_key_that_fits_the_sounds_of_buttons_and_rewards()
    {
        var stories = new StageNames(sources.Single(static source => source.Path == StageNames.FileName), []).Values("music").ToList();
        var menus = sources.Where(source =>
            source.Path.EndsWith(".song", StringComparison.Ordinal) && source.Text.Contains("Bgm/") && !stories.Exists(source.Text.Contains)).ToList();
        // Assert.All passes on an empty list, so a wrong filter would otherwise go unnoticed.
        Assert.NotEmpty(menus);
        // In .NET, $ matches before \n but not before \r, so \r? is needed for files with Windows
        // line ends.
        Assert.All(menus, static song => Assert.Matches(@"(?m)^key +[EAB]\r?$", song.Text));
    }

    private static CueSheet Read(string path) =>
        CueSheet.Read(path, File.ReadAllBytes(Path.Combine(BuiltContent.Packs, path + ".acb")),
            () => File.OpenRead(Path.Combine(BuiltContent.Packs, path + ".awb")));

    /// <summary>
    /// Expects an existing cue in stereo, with left and right samples alternating, and scales 32767
    /// to 1.
    /// </summary>
    private static Wave Decode(CueSheet sheet, string cue)
    {
        var samples = sheet.Find(cue)!.Decode().Samples;
        var wave = new Wave(samples.Length / 2);
        for (var i = 0; i < wave.Length; i++) (wave.Left[i], wave.Right[i]) = (samples[2 * i] / 32767f, samples[2 * i + 1] / 32767f);
        return wave;
    }
}
