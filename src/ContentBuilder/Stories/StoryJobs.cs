using System.Text;
using System.Text.Json;
using Tivane.Engine;
using Tivane.Studio.Speech;

namespace Tivane.ContentBuilder;

using Speaker = Tivane.Studio.Speech.Speaker;

/// <summary>
/// Lists the jobs that build the stories in <c>content/Stories</c>: scripts for the game server, voices, and mouth movements for them.
/// </summary>
public static class StoryJobs
{
    public const string Ending = ".story";

    /// <summary>
    /// Parses all stories and returns them with the mistakes found. Files without a number are skipped, because <see cref="NumberCheck"/> reports
    /// them.
    /// </summary>
    internal static (IReadOnlyList<Story> Stories, IReadOnlyList<Problem> Problems) Read(IReadOnlyList<SourceFile> sources)
    {
        var problems = new List<Problem>();
        var names = new StageNames(sources.FirstOrDefault(static source => source.Path == StageNames.FileName), problems);
        Story[] stories = [.. sources.Where(static source => source.Is(Ending) && NumberCheck.NumberOf(source).Length > 0)
            .SelectMany(source => StoryReader.Read(source, names, problems))];
        return (stories, problems);
    }

    /// <summary>Jobs for the scripts that the game server sends, and for the idols' mouth movements.</summary>
    internal static IEnumerable<Job> Assets(IEnumerable<Story> stories, IReadOnlyList<SourceFile> sources)
    {
        var speakers = SoundJobs.Speakers(sources);
        foreach (var story in stories)
        {
            var script =
                JsonSerializer.SerializeToUtf8Bytes(new { story.Title, Idols = story.Idols.Select(static idol => idol.ToString()), story.Commands }, Plain);
            if (story.Commands.Count > 0) yield return new($"story {story.Id}", Fingerprint.Of(script), () => [($"Server/Script/{story.Id}.json", script)]);
            var lines = Spoken(story, speakers);
            if (lines.Count > 0)
                yield return new($"mouths {story.Id}", FingerprintOf(lines),
                    () => lines.Select(line => ($"Tivane/Voice/Scenario/{story.Id}/{line.Cue}{LipSyncHelper.LipSyncFileSuffix}",
                        Encoding.UTF8.GetBytes(Speech.MoveLips(line).ToJson()))));
        }
    }

    /// <summary>Jobs for the voices: one cue sheet (file with sounds) for each story.</summary>
    /// <param name="sources">All files of the content folder.</param>
    /// <param name="folder">Folder that keeps the generated voices, so that only changed lines are generated again.</param>
    public static IEnumerable<Job> Voices(IReadOnlyList<SourceFile> sources, string folder)
    {
        var (speakers, code) = (SoundJobs.Speakers(sources), ReachedCode.FingerprintOf(SpokenLines.Speak));
        foreach (var story in Read(sources).Stories)
        {
            var lines = Spoken(story, speakers);
            if (lines.Count == 0) continue;
            var path = $"Voice/Scenario/{story.Id}.acb";
            yield return new(path, FingerprintOf(lines),
                () => [(path, CueSheet.Write(new SpokenLines(Path.Combine(folder, story.Id), code).Say(lines), null))]);
        }
    }

    private static readonly JsonSerializerOptions Plain = new() { Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    private static List<SpokenLine> Spoken(Story story, IReadOnlyDictionary<int, Speaker> speakers) =>
        [.. story.Lines.Where(line => speakers.ContainsKey(line.Idol)).Select(line => new SpokenLine(speakers[line.Idol], line.Cue, line.Text))];

    private static string FingerprintOf(IEnumerable<SpokenLine> lines) => Fingerprint.Of(Encoding.UTF8.GetBytes(string.Join('\n', lines)));
}
