using System.Globalization;
using System.Text;
using QIR.CORVANTE;

namespace Tivane.Tests.Live;

/// <summary>
/// The game's stage with only the services that it needs. It plays a silent song unless <see cref="BringSong"/> has loaded another one.
/// </summary>
public sealed class LiveStage
{
    /// <summary>The leader's value for rock songs. All other cards of the unit have none, so this is the strength of the whole unit.</summary>
    public const int Strength = 10_000;

    private const string Silence = "Try", Effects = "Se/Se.acb";

    /// <summary>Name of the sound effect for a perfect touch.</summary>
    private const string TapCue = "660000006";

    private readonly MonitorMovieList films = new();
    private string song = Silence;
    private string leader = "";

    /// <param name="content">The folder of the built content.</param>
    public LiveStage(Scene scene, string content)
    {
        SceneTypes.Register(typeof(SoundGamePlayer).Assembly);
        Game.Assets.Mount(new FolderSource(content));
        var services = new SceneObject("Services", scene);
        services.Add<AssetBundleService>();
        services.Add<BindoraService>();
        services.Add<MovieKinevoService>();
        services.Add<LanguageService>();
        services.Add<ViewService>();
        services.Add<ViewProvideService>();
        services.Add<SortingService>();
        services.Add<InputService>();
        services.Add<LocalDataService>();
        services.Add<SoundUlvoService>();
    }

    public static SoundGamePlayer Player => SoundGamePlayer.Instance;

    public Hand Hand { get; } = new();

    /// <summary>Returns the notes of a song from the game's content. Times and lengths are in milliseconds, and lanes are counted from 0.</summary>
    public static List<(long Time, int Lane, int Length)> ReadChart(string music, DifficultyType difficulty) =>
        [.. Encoding.UTF8.GetString(Game.Assets.Load<TextAsset>(LiveHelper.GetNotesDataName(music, difficulty)).Bytes)
            .Split('\n', StringSplitOptions.RemoveEmptyEntries)
            .Select(line => Array.ConvertAll(line.Split(',')[..3], cell => int.Parse(cell, CultureInfo.InvariantCulture)))
            .Select(row => ((long)row[0], row[1], row[2]))];

    /// <summary>Loads a song with the movies for its monitors, and the skill movie of the leader's card.</summary>
    /// <param name="folder">Folder of the built sound and movie files.</param>
    /// <param name="music">Id of the song.</param>
    /// <param name="card">Id of the leader's card.</param>
    /// <param name="change">Called with the path and the bytes of each movie. Returns the bytes to use, for example damaged ones.</param>
    public void BringSong(string folder, string music, string card, Func<string, byte[], byte[]>? change = null)
    {
        (song, leader) = (music, card);
        foreach (var monitor in Enum.GetValues<MonitorType>())
            foreach (var melody in Enum.GetValues<MelodyType>())
                films.ListData.Add(new() { Monitor = monitor, Melody = melody, MovieId = music + (melody == MelodyType.Chorus ? "_lively" : "_calm") });
        var sheet = PathHelper.LiveMusicPath(music);
        var file = Path.Combine(folder, sheet);
        Register(sheet, CueSheet.Read(sheet, File.ReadAllBytes(file), () => File.OpenRead(Path.ChangeExtension(file, ".awb"))));
        string[] paths = [.. films.ListData.Select(static film => PathHelper.MonitorUsmPath(film.MovieId)).Distinct(), PathHelper.SkillUsmPath(card)];
        change ??= static (_, film) => film;
        var pack = Path.Combine(Game.Storage.CacheFolder, "films.verdo");
        File.WriteAllBytes(pack, PackWriter.Write(paths.Select(path => (path, change(path, File.ReadAllBytes(Path.Combine(folder, path)))))));
        var index = new VerdoIndex
        {
            Version = "1.0",
            List = [new() { Name = "films", FileName = "films.verdo", FileSize = new FileInfo(pack).Length, FilePaths = paths }],
        };
        index.BuildIndex();
        BindoraService.Instance.VerdoIndex.JoinVerdoIndex(index);
    }

    /// <summary>Opens the stage, and runs frames until the opening is over and the song begins.</summary>
    /// <param name="runFrame">Runs a frame of a sixtieth of a second.</param>
    /// <param name="music">Id of the song whose chart is played.</param>
    /// <param name="length">Length of the silent song in milliseconds.</param>
    /// <param name="isAuto">Whether the game itself hits the notes.</param>
    /// <param name="replay">Whether the touches are recorded, or replaced by those of the last recording.</param>
    /// <param name="hitTime">Seconds that a note travels to its lane's button.</param>
    public void Begin(Action runFrame, string music, DifficultyType difficulty, long length, bool isAuto = false,
        ReplayManager.State replay = ReplayManager.State.None, float hitTime = 2.5f)
    {
        Hand.Begin();
        var frames = (int)(length * Sound.Rate / 1000);
        if (song == Silence) Register(PathHelper.LiveMusicPath(song), Write(new CueDraft(song, frames) { Samples = new short[frames * 2] }));
        Register(Effects, Write(new CueDraft(TapCue, 480) { Samples = [.. Enumerable.Repeat((short)8000, 960)] }));
        var load = Game.Scenes.Load("Tivane/View/Live/LiveView.scene");
        while (!load.IsDone) runFrame();
        Player.SetupSoundGame("", hitTime, isAuto, replay, new()
        {
            LiveMusic = new()
            {
                MusicId = music,
                SoundSource = song,
                Difficulty = difficulty,
                Attribute = AttributeType.Rock,
                LiveStage = "1",
                LiveFloor = "1",
            },
            MonitorMovieList = films,
            LiveUserDeck = new(1)
            {
                LearderSlotIndex = 1,
                LiveUserDeckSlotList = new() { ListData = [.. Enumerable.Range(1, 6)
                    .Select(idol => new LiveUserDeckSlotStruct
                    {
                        SlotIndex = idol,
                        CardId = idol == 1 ? leader : "",
                        Rock = idol == 1 ? Strength : 0,
                        DressId = $"{idol}01",
                    })] },
            },
        });
        for (var i = 0; i < 1500 && Player.PlayState != SoundGamePlayer.State.PlayWait; i++) runFrame();
        if (Player.PlayState != SoundGamePlayer.State.PlayWait) throw new InvalidOperationException("The opening never ends.");
    }

    private static CueSheet Write(CueDraft cue) => CueSheet.Read(cue.Name, CueSheet.Write([cue], null));

    private static void Register(string name, CueSheet sheet)
    {
        Game.Sound.Sheets.Add(name, sheet);
        SoundUlvoService.Instance.StartStep(SoundUlvoService.Instance.LoadCueSheet(name, useAwb: false, isEmbed: true));
    }
}
