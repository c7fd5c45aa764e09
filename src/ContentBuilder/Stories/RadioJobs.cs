using System.Text;
using System.Text.Json;
using QIR.CORVANTE;
using Tivane.Engine;
using Tivane.Studio.Speech;

namespace Tivane.ContentBuilder;

/// <summary>Lists the jobs that build the radio shows in <c>content/Radio</c>: scripts and texts for the game server, and voices.</summary>
internal static class RadioJobs
{
    public const string Ending = ".radio";

    public static (IReadOnlyList<RadioTalk> Shows, IReadOnlyList<Problem> Problems) Read(IReadOnlyList<SourceFile> sources)
    {
        var problems = new List<Problem>();
        return ([.. sources.Where(static source => source.Is(Ending) && NumberCheck.NumberOf(source).Length > 0)
            .Select(source => RadioTalk.Read(source, problems))], problems);
    }

    public static IEnumerable<Job> Assets(IEnumerable<RadioTalk> shows) =>
        from show in shows
        let script = JsonSerializer.SerializeToUtf8Bytes(new { Title = show.Id, Idols = show.Lines.Select(static line => $"{line.Idol}").Distinct(),
            Commands = show.Lines.Select(static line => new[] { line.IsForWriter ? "Letter" : "Talk", $"{line.Idol}", line.Cue }) })
        let texts = TextsOf(show)
        select new Job(show.Source.File, Fingerprint.Of([.. script, .. texts.Bytes]),
            () => [($"Server/Script/radio{show.Id}.json", script), (texts.Path, texts.Bytes)]);

    /// <summary>Returns the texts of all radio shows as source files, because the checks look for text ids in such files.</summary>
    public static IEnumerable<SourceFile> Texts(IEnumerable<RadioTalk> shows) => shows.Select(TextsOf);

    /// <summary>Jobs for the voices: one cue sheet (file with sounds) for each radio show.</summary>
    public static IEnumerable<Job> Voices(IReadOnlyList<SourceFile> sources, string folder)
    {
        var (speakers, code) = (SoundJobs.Speakers(sources), ReachedCode.FingerprintOf(SpokenLines.Speak));
        foreach (var show in Read(sources).Shows)
        {
            SpokenLine[] lines =
                [.. show.Lines.Where(line => speakers.ContainsKey(line.Idol)).Select(line => new SpokenLine(speakers[line.Idol], line.Cue, line.Voice))];
            var path = $"Voice/Radio/{show.Id}.acb";
            yield return new(path, Fingerprint.Of(Encoding.UTF8.GetBytes(string.Join('\n', (object[])lines))),
                () => [(path, CueSheet.Write(new SpokenLines(Path.Combine(folder, $"radio{show.Id}"), code).Say(lines), null))]);
        }
    }

    /// <summary>Creates the file with the texts of a radio show. A text's id is "Line" followed by the name of the sound.</summary>
    private static SourceFile TextsOf(RadioTalk show) => new($"Server/Text/radio{show.Id}.json", show.Source.File,
        Encoding.UTF8.GetBytes(FieldJson.Write(new TextList { Texts = [.. show.Lines.Select(
            static line => new TextKeyValue { Key = "Line" + line.Cue, Value = line.Text })] })));
}
