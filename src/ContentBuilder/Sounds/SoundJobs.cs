using System.Text;
using System.Text.Json;
using QIR.CORVANTE;
using Tivane.Engine;
using Tivane.Studio;
using Tivane.Studio.Charts;
using Tivane.Studio.Effects;
using Tivane.Studio.Mixing;
using Tivane.Studio.Scores;
using Tivane.Studio.Speech;
using Tivane.Studio.Voices;

namespace Tivane.ContentBuilder;

using Effect = Tivane.Studio.Effects.Effect;
using Speaker = Tivane.Studio.Speech.Speaker;

/// <summary>
/// Lists the jobs that generate songs, sound effects and voices from the text files in <c>content/Songs</c> and <c>content/Lines</c>.
/// </summary>
public static class SoundJobs
{
    public const string SongEnding = ".song";
    public const string LinesEnding = ".lines";

    /// <summary>Length in seconds of the excerpt that the song selection plays.</summary>
    private const double PreviewSeconds = 24;

    /// <summary>
    /// Jobs for all cue sheets (files with sounds) except the voices of stories and radio shows. The longest songs come first: a long song at the end
    /// would run alone while the other processors are idle.
    /// </summary>
    public static IEnumerable<Job> CueSheets(IReadOnlyList<SourceFile> sources)
    {
        Speaker[] idols = [.. Idols(sources).Values];
        return
        [
            .. Songs(sources),
            .. sources.Where(static source => source.Is(LinesEnding)).SelectMany(Voices),
            Effects("Se/Se.acb", string.Join<Speaker>(' ', idols), () => GameEffects.All(idols)), Effects("Se/Story.acb", "", static () => StoryNoises.All),
        ];
    }

    private static IEnumerable<Job> Songs(IReadOnlyList<SourceFile> sources)
    {
        var idols = Idols(sources);
        // Ids of the music that plays in stories.
        var stories = new StageNames(sources.FirstOrDefault(static source => source.Path == StageNames.FileName), []).Values("music");
        foreach (var source in sources.Where(static source => source.Is(SongEnding)).OrderByDescending(static source => source.Bytes.Length))
        {
            var isUnderVoices = stories.Any(cue => source.Text.Contains(cue));
            // The fingerprint contains only the voices that sing this song. So a change of another idol's voice doesn't build the song again.
            var singers = Arrange(source).Score.Singers.ToDictionary(static name => name, name => idols[name].Throat);
            yield return new(source.File, $"{Fingerprint.Of(source.Bytes)} {isUnderVoices} {string.Join(' ', singers.Values)}",
                () => Record(source, singers, isUnderVoices)) { IsLarge = true };
        }
    }

    /// <param name="path">Path of the cue sheet that contains the effects.</param>
    /// <param name="written">Data that the effects depend on besides code, as text.</param>
    /// <param name="effects">Returns the effects for the cue sheet.</param>
    private static Job Effects(string path, string written, Func<IReadOnlyList<Effect>> effects) => new(path,
        $"{ReachedCode.FingerprintOf(effects)} {Fingerprint.Of(Encoding.UTF8.GetBytes(written))}",
        () => [(path, CueSheet.Write(SideBySide.Do(effects(), static effect => Pack(effect.Id.ToString(), effect.Render(), effect.Loops)), null))]);

    /// <summary>
    /// Jobs for assets that belong to sounds: the notes and stage events of each song, and the texts and mouth movements of spoken lines.
    /// </summary>
    public static IEnumerable<Job> Assets(IReadOnlyList<SourceFile> sources) =>
    [
        .. Charts(sources),
        .. sources.Where(static source => source.Is(LinesEnding)).Select(static source => new Job(source.File, Fingerprint.Of(source.Bytes),
            () => [.. ReadLines(source).Where(static line => !IsOfCard(line))
                .Select(static line => ($"Tivane/Voice/System/{line.Speaker.Idol:D2}/{line.Cue}{LipSyncHelper.LipSyncFileSuffix}",
                    Encoding.UTF8.GetBytes(Speech.MoveLips(line).ToJson()))), Texts(source)])),
    ];

    private static IEnumerable<Job> Charts(IReadOnlyList<SourceFile> sources)
    {
        var steps = sources.FirstOrDefault(static source => source.Path == DanceSteps.FileName)?.Text ?? "";
        return sources.Where(static source => source.Is(SongEnding))
            .Select(source =>
                new Job(source.File, $"{Fingerprint.Of(source.Bytes)} {Fingerprint.Of(Encoding.UTF8.GetBytes(steps))}", () => Chart(source, new(steps))));
    }

    /// <summary>Returns the texts of all spoken lines as source files, because the checks look for text ids in such files.</summary>
    public static IEnumerable<SourceFile> Texts(IEnumerable<SourceFile> sources) =>
        from source in sources
        where source.Is(LinesEnding)
        let texts = Texts(source)
        select new SourceFile(texts.Path, source.File, texts.Bytes);

    /// <summary>
    /// Creates the file with the texts of spoken lines, which screens show while a line is playing. A text's id is "Line" followed by the name of the
    /// sound.
    /// </summary>
    private static (string Path, byte[] Bytes) Texts(SourceFile source) => ($"Server/Text/{Path.GetFileNameWithoutExtension(source.Path)}.lines.json",
        Encoding.UTF8.GetBytes(FieldJson.Write(new TextList { Texts = [.. ReadLines(source)
            .Select(static line => new TextKeyValue { Key = "Line" + line.Cue, Value = line.Text })] })));

    /// <summary>
    /// Finds mistakes in songs and spoken lines. Called before anything is built, because movies, stories and other checks read these files too.
    /// </summary>
    public static IReadOnlyList<Problem> FindMistakes(IEnumerable<SourceFile> sources)
    {
        var written = sources.Where(static source => source.Is(SongEnding, LinesEnding)).ToList();
        var problems = FindMistakes(written, LinesEnding, static source => ReadLines(source));
        if (problems.Count > 0) return problems;
        // The files with spoken lines define the idols, by whose names songs refer to their singers. So songs are checked only if those files have no
        // mistakes.
        var idols = Idols(written);
        return FindMistakes(written, SongEnding, source =>
        {
            var score = Arrange(source).Score;
            if (score.Singers.FirstOrDefault(name => !idols.ContainsKey(name)) is { } stranger)
                throw new ScoreError(source.File, score.SingersLine, $"There is no idol '{stranger}'. There are: {string.Join(", ", idols.Keys)}.");
        });
    }

    private static List<Problem> FindMistakes(List<SourceFile> sources, string ending, Action<SourceFile> read) =>
    [
        .. sources.Where(source => source.Is(ending)).AsParallel().AsOrdered().SelectMany(source =>
        {
            try
            {
                read(source);
                return [];
            }
            catch (ScoreError error)
            {
                return error.Others.Prepend(error).Select(static each => new Problem(each.File, each.Line, each.Description));
            }
        }),
    ];

    internal static Arrangement Arrange(SourceFile source) => new(ScoreReader.Read(source.File, Lines(source)));

    internal static List<SpokenLine> ReadLines(SourceFile source) => SpokenLine.Read(source.File, Lines(source));

    /// <summary>Returns the voice settings of each idol, by her id.</summary>
    internal static IReadOnlyDictionary<int, Speaker> Speakers(IReadOnlyList<SourceFile> sources) =>
        Idols(sources).Values.ToDictionary(static speaker => speaker.Idol);

    /// <summary>Returns the voice settings of each idol, by her first name.</summary>
    internal static IReadOnlyDictionary<string, Speaker> Idols(IReadOnlyList<SourceFile> sources) =>
        sources.Where(static source => source.Is(LinesEnding)).SelectMany(static source => Speaker.ReadAll(source.File, Lines(source)))
            .DistinctBy(static idol => idol.Name).ToDictionary();

    private static string[] Lines(SourceFile source) => source.Text.ReplaceLineEndings("\n").Split('\n');

    private static IEnumerable<Job> Voices(SourceFile source) =>
        from lines in ReadLines(source).GroupBy(SheetOf)
        select new Job(lines.Key, Fingerprint.Of(Encoding.UTF8.GetBytes(string.Join('\n', lines))),
            () => [(lines.Key, CueSheet.Write(lines.Select(static line => OpusPacker.Pack(line.Cue, Speech.Say(line).Wave, OpusPacker.Speech)), null))]);

    /// <summary>
    /// Returns the path of the cue sheet for a spoken line. Each idol has a sheet of her own, so that a screen loads only the voices it needs. Her
    /// greetings have a separate one, because there are many and only one is played each day. Each card has one too, because most players never own
    /// all cards. The last four digits of a cue's name are the line's number, which begins with 01 for greetings and with 1 for cards.
    /// </summary>
    private static string SheetOf(SpokenLine line) =>
        IsOfCard(line) ? PathHelper.CardVoiceCueSheetPath($"10{line.Speaker.Idol:D2}{line.Cue[6..8]}")
        : $"Voice/{(line.Cue[5..].StartsWith("01", StringComparison.Ordinal) ? "Greeting" : "System")}/{line.Speaker.Idol:D2}.acb";

    /// <summary>Whether the line belongs to a card. No idol is seen speaking it, so it needs no mouth movements.</summary>
    private static bool IsOfCard(SpokenLine line) => line.Cue[5] == '1';

    private static IEnumerable<(string, byte[])> Record(SourceFile source, IReadOnlyDictionary<string, Throat> singers, bool isUnderVoices)
    {
        var music = Arrange(source);
        var wave = Mixer.Mix(music, singers);
        if (isUnderVoices) UnderVoices.Lower(wave);
        var name = Path.GetFileName(music.Score.Cue);
        if (music.Score.Loops) return Streamed(music.Score.Cue, OpusPacker.Pack(name, wave, OpusPacker.Music, loops: true));
        // The silence after a song is a cue of its own, because only the show on stage needs it. The jukebox continues without it.
        var heard = Mastering.FindEnd(wave);
        return
        [
            .. Streamed(music.Score.Cue, OpusPacker.Pack(name, wave.Cut(0, heard), OpusPacker.Music),
                OpusPacker.Pack(name + SoundUlvoLiveBgmPlayer.RestEnding, new(wave.Length - heard), OpusPacker.Speech)),
            .. Streamed($"MusicShort/{name}", OpusPacker.Pack(name, Preview(music, wave), OpusPacker.Music)),
        ];
    }

    private static (string, byte[])[] Streamed(string path, params CueDraft[] cues)
    {
        using var stream = new MemoryStream();
        var sheet = CueSheet.Write(cues, stream);
        return [(path + ".acb", sheet), (path + ".awb", stream.ToArray())];
    }

    private static Wave Preview(Arrangement music, Wave wave) => wave.Cut(Wave.Samples(music.Chorus.Start), Wave.Samples(PreviewSeconds)).Soften(0.3, 2);

    /// <summary>
    /// Creates the sound of an effect. Short effects aren't compressed: they have to start without delay, and compression would soften the sharp
    /// beginning of a tap.
    /// </summary>
    private static CueDraft Pack(string name, Wave wave, bool loops) => wave.Seconds > 1
        ? OpusPacker.Pack(name, wave, OpusPacker.Music, loops)
        : new(name, wave.Length) { Samples = new SampledClip(wave.Interleave()).Samples.ToArray() };

    private static IEnumerable<(string, byte[])> Chart(SourceFile source, DanceSteps steps)
    {
        var music = Arrange(source);
        if (music.Score.Loops) return [];
        var song = Path.GetFileName(music.Score.Cue);
        var folder = $"Tivane/LiveData/{song}";
        var charts = Difficulty.All.ToDictionary(static difficulty => difficulty, difficulty => ChartMaker.Make(music, difficulty));
        foreach (var (difficulty, chart) in charts)
            if (ChartCheck.Faults(chart, music.End * 1000).FirstOrDefault() is (var time, { } fault))
                throw new ScoreError(source.File, music.Sections.Last(place => place.Start * 1000 <= time).Section.Line,
                    $"The notes for {difficulty.Name} can't be played: {fault}. Change the melody or the drums there.");
        if (ChartCheck.Faults([.. charts.Values]).FirstOrDefault() is { } odd)
            throw new ScoreError(source.File, 1, $"The notes don't match the difficulties: {odd}.");
        return
        [
            .. charts.Select(chart => ($"{folder}/notes_{chart.Key.Number}.csv", Encoding.UTF8.GetBytes(ChartMaker.Write(chart.Value)))),
            // The server calculates the highest possible score from the number of touches, two for a long note. It also sends clients the start of
            // the chorus, in milliseconds.
            ($"Server/Chart/{song}.json", JsonSerializer.SerializeToUtf8Bytes(
                charts.ToDictionary(static chart => chart.Key.Name, static chart => chart.Value.Sum(static note => note.Kind == NoteKind.Long ? 2 : 1))
                    .Append(new("Chorus", (int)Math.Round(music.Chorus.Start * 1000))).ToDictionary())),
            ($"{folder}/dance.csv", Encoding.UTF8.GetBytes(steps.Vary(StageMaker.Dance(music)))),
            ($"{folder}/effect.csv", Encoding.UTF8.GetBytes(StageMaker.Effects(music))),
        ];
    }
}
