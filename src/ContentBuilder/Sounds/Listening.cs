using System.Collections.Concurrent;
using Tivane.Engine;
using Tivane.Studio;
using Tivane.Studio.Effects;
using Tivane.Studio.Mixing;
using Tivane.Studio.Speech;

namespace Tivane.ContentBuilder;

/// <summary>
/// Runs the command <c>listen</c>, with which developers judge their songs and sounds: it writes them as WAV files, prints measurements, and draws
/// waveforms and spectra.
/// </summary>
public static class Listening
{
    /// <param name="folder">Output folder for the WAV files and pictures.</param>
    /// <param name="names">Only sounds whose names begin with one of these texts are rendered. An empty list means all.</param>
    public static int Run(string folder, IReadOnlyList<string> names)
    {
        var sources = SourceFile.In("content");
        var idols = SoundJobs.Idols(sources);
        var throats = idols.ToDictionary(static idol => idol.Key, static idol => idol.Value.Throat);
        var effects = GameEffects.All([.. idols.Values]).Concat(StoryNoises.All).ToArray();
        string[] all = [.. sources.Where(static source => source.Is(SoundJobs.SongEnding, SoundJobs.LinesEnding)).Select(NameOf),
            .. effects.Select(static effect => effect.Name)];
        string[] unknown = [.. names.Where(start => !all.Any(name => name.StartsWith(start, StringComparison.OrdinalIgnoreCase)))];
        foreach (var name in unknown) Console.Error.WriteLine($"No song, effect or file of lines begins with '{name}'{NearestName.Hint(name, all)}");
        bool IsMeant(string name) => names.Count == 0 || names.Any(start => name.StartsWith(start, StringComparison.OrdinalIgnoreCase));
        foreach (var source in sources.Where(source => source.Is(SoundJobs.SongEnding) && IsMeant(NameOf(source))))
        {
            var music = SoundJobs.Arrange(source);
            var parts = new ConcurrentDictionary<string, Wave>();
            // The mixer goes on changing the sound of each part, so copies are kept.
            var wave = Mixer.Mix(music, throats, (part, sound) => parts[part.Name] = sound.Cut(0, sound.Length));
            WaveFile.Save(wave, Path.Combine(folder, music.Score.Cue + ".wav"));
            SongCheck.Run(music, wave, parts, Path.Combine(folder, "Pictures"));
        }
        foreach (var effect in effects.Where(effect => IsMeant(effect.Name)))
        {
            var wave = effect.Render();
            WaveFile.Save(wave, Path.Combine(folder, "Se", $"{effect.Id}-{effect.Name}.wav"));
            EffectCheck.Run(effect, wave);
        }
        foreach (var line in sources.Where(source => source.Is(SoundJobs.LinesEnding) && IsMeant(NameOf(source)))
            .SelectMany(SoundJobs.ReadLines))
            WaveFile.Save(Speech.Say(line).Wave, Path.Combine(folder, "Voice", line.Cue + ".wav"));
        return unknown.Length == 0 ? 0 : 1;
    }

    private static string NameOf(SourceFile source) => Path.GetFileNameWithoutExtension(source.Path);
}
