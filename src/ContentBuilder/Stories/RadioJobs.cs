using System.Text;
using System.Text.Json;
using QIR.CORVANTE;
using Tivane.Engine;
using Tivane.Studio.Speech;

namespace Tivane.ContentBuilder;

/// <summary>Makes what is written in <c>content/Radio</c>: the talk for the game server with its texts, and the voices.</summary>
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

    /// <summary>The same texts as files of them, for those who check ids.</summary>
    public static IEnumerable<SourceFile> Texts(IEnumerable<RadioTalk> shows) => shows.Select(TextsOf);

    /// <summary>A cue sheet for each show.</summary>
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

    /// <summary>"Line" with its cue is a text's id, as everywhere.</summary>
    private static SourceFile TextsOf(RadioTalk show) => new($"Server/Text/radio{show.Id}.json", show.Source.File,
        Encoding.UTF8.GetBytes(FieldJson.Write(new TextList { Texts = [.. show.Lines.Select(
            static line => new TextKeyValue { Key = "Line" + line.Cue, Value = line.Text })] })));
}
