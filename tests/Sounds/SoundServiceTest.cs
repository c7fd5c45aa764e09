/*
 * Prepares real sound packs and the services that play them, so that derived tests run the whole
 * way from a request to the recorded output. The packs are described once in a static list. For
 * each test, the constructor opens the scene with the services, builds the packs, copies them to
 * the cache, joins their index and only then starts the recording. Derived tests start routines
 * with Start or Run and tell the pieces of music apart by their pitch.
 */
using System.Collections;
using Tivane.ContentBuilder;
using Tivane.Studio;
using Tivane.Tests.Scenes;

namespace Tivane.Tests.Sounds;

/// <summary>
/// Base class with the game's sound services and packs of plain tones: music Bgm/1 to Bgm/9 with 400 Hz, 480 Hz and so on, of which 6 to 9 are also
/// songs in LiveMusic/, and some effects and voices.
/// </summary>
public abstract class SoundServiceTest : SceneTest
{
    /// <summary>
    /// The lists differ in length as well as pitch: each Bgm lasts 2 s and loops, while LiveMusic
    /// lasts number / 2 - 1 seconds, which is 2 s for 6 and 3.5 s for 9.
    /// </summary>
    private static readonly IReadOnlyList<Job> Sounds =
    [
        .. Enumerable.Range(1, 9)
            .Select(number =>
                Made($"Bgm/{number}", stream => CueSheet.Write([OpusPacker.Pack(number.ToString(), Wave(ToneOf(number), 2), 96_000, loops: true)], stream))),
        .. Enumerable.Range(6, 4)
            .Select(number => Made($"LiveMusic/{number}",
                stream => CueSheet.Write([OpusPacker.Pack(number.ToString(), Wave(ToneOf(number), number / 2.0 - 1), 96_000)], stream))),
        Made("Se/Se", _ => CueSheet.Write([Sample("660000002", 2000, 0.2)], null)),
        Made("Voice/Card/5", _ => CueSheet.Write([Sample("long", 1000, 2), Sample("other", 1400, 1)], null)),
    ];

    protected SoundServiceTest()
    {
        SceneTypes.Register(typeof(SoundUlvoService).Assembly);
        // The services have to exist before the index is joined below, since that goes through
        // BindoraService.Instance. The voice service knows the characters 1 and 2 only.
        Open("""
            <Object name="Services">
              <QIR.CORVANTE.ErrorService /><Tivane.ErrorService errorPopup="#Popup" logReport="#Services" /><LogReport fileName="reports" /><LanguageService /><ViewService />
              <BindoraService /><AssetBundleService /><LocalDataService /><SoundUlvoService /><BgmService /><CharacterVoiceService characterIds="1 2" />
            </Object>
            <Object name="Popup"><ErrorPopup popup="#Inner" conditionText="#Text" bodyText="#Text" /><Object name="Inner" active="false"><Object name="Text"><StandardText /></Object></Object></Object>
            """, "Services.scene");
        var folder = Path.Combine(Loop.Storage.Folder, "made");
        var settings = new DeliverySettings { ApplicationVersion = "1" };
        Assert.Empty(Delivery.Build(folder, Sounds, _ => false, settings));
        var hosted = Path.Combine(folder, Delivery.HostedFolder, settings.HostedPackFolder);
        // Copies all packs to the device's cache, so that nothing has to be downloaded.
        BindoraHelper.CopyDirectory(hosted, Loop.Storage.CacheFolder);
        Packs.VerdoIndex.JoinVerdoIndex(VerdoIndex.ConvertByByte(File.ReadAllBytes(Path.Combine(hosted, "index_1")), false, "", ""));
        Recording = Loop.Sound.Record();
    }

    protected SoundRecording Recording { get; }

    protected static BindoraService Packs => BindoraService.Instance;
    protected static SoundUlvoService Service => SoundUlvoService.Instance;
    protected static BgmService Bgm => BgmService.Instance;

    /// <summary>
    /// The tones are 80 Hz apart, so in a window of 0.1 s two of them differ by whole periods (8,
    /// 16 and so on) and don't disturb each other's measured level.
    /// </summary>
    protected static double ToneOf(int music) => 320 + 80 * music;

    protected Step Start(IEnumerator routine) => Service.StartStep(routine);

    /// <summary>
    /// Runs frames until the routine ends, so the clock and the recording move on as well.
    /// </summary>
    protected void Run(IEnumerator routine)
    {
        var step = Start(routine);
        FramesUntil(() => step.HasEnded);
    }

    /// <summary>Returns the numbers of the music that is heard in the last tenth of a second.</summary>
    protected int[] Heard() => [.. Enumerable.Range(1, 9).Where(number => Tone.Level(Recording.Samples, ToneOf(number), Recording.Seconds - 0.1, 0.1) > 0.005)];

    /// <summary>
    /// Calls make at once, not when the job runs. What it writes to the stream becomes a separate
    /// .awb file; if it writes nothing, the job has only the .acb file.
    /// </summary>
    private static Job Made(string path, Func<Stream, byte[]> make)
    {
        var stream = new MemoryStream();
        var sheet = make(stream);
        return new(path, "1", () => stream.Length == 0 ? [(path + ".acb", sheet)] : [(path + ".acb", sheet), (path + ".awb", stream.ToArray())]);
    }

    private static CueDraft Sample(string name, double frequency, double seconds)
    {
        var clip = Tone.Make(frequency, seconds);
        return new(name, clip.Frames) { Samples = clip.Samples.ToArray() };
    }

    private static Wave Wave(double frequency, double seconds)
    {
        // The namespace is needed because the method's own name hides the type here.
        var wave = Studio.Wave.OfSeconds(seconds);
        for (var i = 0; i < wave.Length; i++) wave.Left[i] = wave.Right[i] = 0.5f * (float)Math.Sin(2 * Math.PI * frequency * i / Sound.Rate);
        return wave;
    }
}
