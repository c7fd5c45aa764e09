/*
 * Plays two generated scripts in the scenario view, the second with a post effect in addition, and
 * prints a row for each. Play turns the lines into commands, runs frames until the opening
 * commands are over, times 900 frames while two idols have lip movements, and then clicks through
 * the pages to find the longest frame.
 */
using System.Diagnostics;
using QIR.CORVANTE;

namespace Tivane.Benchmarks;

/// <summary>
/// Measures a frame of a full story stage with four idols, two of whom speak, falling petals and a post effect, and the longest frame in which a face
/// changes.
/// </summary>
public static class StoryTimes
{
    private const int Frames = 900, Faces = 28;

    /// <summary>
    /// Page i takes entry i % 4 and appends the face number i / 4 + 1: page 5 gives 3021 and 2, so
    /// 30212. With 28 pages each idol gets seven faces.
    /// </summary>
    private static readonly string[] Bodies = ["1021", "3021", "5011", "7012"];

    private static readonly string[] Opening =
    [
        "Background|8", "ShowCharacter|a|1021|10211|0|-480", "ShowCharacter|b|3021|30211|0|-160", "ShowCharacter|c|5011|50111|0|160",
        "ShowCharacter|d|7012|70121|0|480", "Effect|Petals",
    ];

    public static void Print(GameWindow window, string profile)
    {
        using var client = new OpenedClient(window, profile);

        Console.WriteLine($"\n{"Story stage",-26}{"median",10}{"p99",13}{"new face",11}{"memory",11}");
        // Each page of the story changes the face of an idol.
        string[] pages = [.. Enumerable.Range(0, Faces).Select(static i => $"Talk|{"abcd"[i % 4]}|A|Page {i}|{Bodies[i % 4]}{i / 4 + 1}")];
        Play("four idols, petals", [.. Opening, .. pages]);
        Play("with a post effect", [.. Opening, "Effect|Evening|True|True||PostEffect", .. pages]);

        void Play(string name, string[] script)
        {
            // The first word is the command's name and the rest are its parameters. An empty one,
            // as in the post effect line, keeps its place.
            var commands = script.Select(static line => line.Split('|'))
                .Select(static words => new ScenarioPlayCommandStruct { CommandName = words[0], Parameters = [.. words[1..]] });
            ViewService.Instance.AddView(new ScenarioView.Context { ScenarioPlayStruct = new() { CommandList = new() { ListData = [.. commands] } } });
            // The first script has 6 + 28 = 34 lines, so this waits until the index is above 6,
            // the number of opening lines.
            while (!ScenarioPlayer.IsValid || ScenarioPlayer.Instance.ScenarioPlayIndex <= script.Length - Faces || InputService.Instance.IsLocked)
                client.RunFrame();
            var player = ScenarioPlayer.Instance;
            var stage = player.Manager<ScenarioCharacterManager>()!;
            for (var i = 0; i < 60; i++) client.RunFrame();

            // The 2000 keys are 0.09 s apart, so the timeline lasts for about 180 s.
            var lips =
                new LipSyncData { Timeline = [.. Enumerable.Range(0, 2000).Select(static i => new TimeKeyPair { Sec = i * 0.09f, Key = $"{i % 4 + 1}" })] };
            foreach (var key in (string[])["a", "b"]) stage.GetCharacter(key)!.PlayLipSync(lips);
            var times = new List<double>(Frames);
            for (var i = 0; i < Frames; i++)
            {
                var start = Stopwatch.GetTimestamp();
                client.RunFrame();
                times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
            // Sorted for the median at index 450 and the 99th percentile at index 891.
            times.Sort();

            // Finds the longest frame while pages turn and faces change.
            var longest = 0.0;
            while (player.ScenarioPlayIndex < script.Length)
            {
                player.OnClick();
                for (var i = 0; i < 12; i++) longest = Math.Max(longest, client.RunFrame());
            }
            using (var process = Process.GetCurrentProcess())
                Console.WriteLine($"{name,-26}{times[Frames / 2],7:0.00} ms{times[Frames * 99 / 100],10:0.00} ms{longest,8:0.0} ms{process.WorkingSet64 >> 20,8} MB");
            // The old player must be gone before Play returns, because the next call waits for
            // IsValid and would otherwise take the old one.
            ViewService.Instance.RemoveView(ViewService.Instance.GetView<ScenarioView>()!);
            while (ScenarioPlayer.IsValid) client.RunFrame();
        }
    }
}
