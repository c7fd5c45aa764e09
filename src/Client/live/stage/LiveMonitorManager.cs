using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The monitors of the stage. They show movies that belong to the parts of the song, and the movie of a card when its skill starts. If the player has
/// switched the movies off, they show still pictures.
/// </summary>
public sealed class LiveMonitorManager : Component, IUpdate
{
    /// <summary>Number of slots in a deck. The left monitor shows the skills of the first half, the right monitor those of the second half.</summary>
    private const int Slots = 6;

    private const int supporterSkillIndex = Slots;

    /// <summary>Templates of the objects that show a movie, one for each <see cref="MonitorType"/>. Their clones are placed beside them.</summary>
    [FromScene] private List<SceneObject> MovieTemplates = [];

    /// <summary>An entry for each movie that a monitor can show. <see cref="SkillMonitor"/> contains the indexes of the entries for skills.</summary>
    [FromScene] public List<MonitorData> MonitorDataList { get; private set; } = [];
    [FromScene] private List<SpriteData> spriteDataList = [];

    /// <summary>
    /// Paths of the movies that the monitors need. If the player has switched the movies off: the ids of those whose still pictures are needed.
    /// </summary>
    private readonly List<string> loadVerdoList = new(16);

    /// <summary>The movies of <see cref="loadVerdoList"/> that could not be loaded.</summary>
    private readonly List<string> unloadVerdoList = new(16);

    /// <summary>Path of the skill movie for the card in each slot, and then for the supporter's card. The last entry isn't used.</summary>
    private readonly string[] skillNameList = [.. Enumerable.Repeat("", Slots + 2)];
    private int loadedCount;
    private bool initializeComp;
    private bool disableMonitor;

    /// <summary>The time that the song's movies follow, in milliseconds.</summary>
    private double clock;

    /// <summary>Indexes of the entries for skills in <see cref="MonitorDataList"/>.</summary>
    public enum SkillMonitor
    {
        Left = 9,
        Right = 10,
    }

    /// <summary>What a movie belongs to: one of the parts of the song in <see cref="MelodyType"/>, or the skill of a card.</summary>
    public enum AddvancedMelody
    {
        A = MelodyType.A,
        B = MelodyType.B,
        Chorus = MelodyType.Chorus,
        Skill = 4,
    }

    private static SoundGamePlayer Player => SoundGamePlayer.Instance;

    /// <summary>Whether the right monitor shows the skill of a slot, counted from 0. A missing slot, -1, belongs to the right one too.</summary>
    public static bool IsAtRight(int slotIndex) => slotIndex is -1 or >= Slots / 2;

    public bool IsLoadComplated() => initializeComp;

    /// <summary>Returns the number of movies or still pictures that the monitors need.</summary>
    public int LoadCallNum() => loadVerdoList.Count;

    public int LoadedCallNum() => unloadVerdoList.Count + loadedCount;

    /// <param name="start">Contains the movies of the song and the cards of the deck.</param>
    /// <param name="disable">Whether to show still pictures instead of movies.</param>
    public void Initialize(LiveStartStruct? start, bool disable)
    {
        disableMonitor = disable;
        var movies = start?.MonitorMovieList?.ListData ?? [];
        if (disable)
        {
            SetupSprites(start?.LiveMusic?.LiveStage ?? "", movies);
            initializeComp = true;
            return;
        }
        foreach (var monitor in MonitorDataList)
            foreach (var movie in movies)
            {
                if (movie.MovieId.Length == 0 || movie.Monitor != monitor.Type || (int)movie.Melody != (int)monitor.Melody) continue;
                monitor.MovieName = PathHelper.MonitorUsmPath(movie.MovieId);
                AddToLoad(monitor.MovieName);
            }
        foreach (var slot in start?.LiveUserDeck?.LiveUserDeckSlotList?.ListData ?? []) AddSkill(slot.SlotIndex - 1, slot.CardId);
        if (start?.LiveSupporter is { } supporter) AddSkill(supporterSkillIndex, supporter.CardId);
        StartStep(Load());
    }

    /// <summary>Starts or stops a movie on a monitor, as a row of the effect timeline requires.</summary>
    public void EffectCall(LiveEffectRecorder.LiveEffectAtom atom)
    {
        var type = atom.IsLeft ? MonitorType.Left : atom.IsRight ? MonitorType.Right : MonitorType.Center;
        var melody = atom.IsMelodyB ? MelodyType.B : atom.IsChorus ? MelodyType.Chorus : MelodyType.A;
        if (disableMonitor)
        {
            // Each still picture has a renderer of its own. On this monitor, only the picture for the current part of the song becomes visible.
            foreach (var still in spriteDataList)
                if (still.MonitorType == type && still.SpriteRenderer is { } shown)
                    shown.Enabled = atom.IsOn && still.Melody == melody && shown.Sprite is not null;
            return;
        }
        if (MonitorDataList.Find(monitor => monitor.Type == type && (int)monitor.Melody == (int)melody) is not { MovieName.Length: > 0 } entry) return;
        var isStarting = atom.IsOn && !unloadVerdoList.Contains(entry.MovieName);
        foreach (var monitor in MonitorDataList)
        {
            if (monitor.Type != type) continue;
            if (!isStarting) monitor.Stop();
            else if (monitor != entry) monitor.Leave();
        }
        if (!isStarting) return;
        entry.Loop = !atom.IsOneShot;
        entry.Play(() => (clock - atom.Time) / 1000);
    }

    /// <summary>Plays the movie of a card on a side monitor, because the card's skill has started.</summary>
    /// <param name="cardIndex">Slot of the card, counted from 0; -1 for the supporter's card, which uses the monitor opposite the leader's.</param>
    /// <param name="slotIndex">Slot that determines the monitor: the card's own, or for the supporter's card that of the leader.</param>
    public void OnSkillMonitor(int cardIndex, int slotIndex)
    {
        if (disableMonitor) return;
        if (cardIndex == -1) slotIndex = (slotIndex + Slots / 2) % Slots;
        var movie = skillNameList[cardIndex == -1 ? supporterSkillIndex : cardIndex];
        if (SkillMonitorOf(slotIndex) is not { Player: not null } skill || !IsExistVerdo(movie) || unloadVerdoList.Contains(movie)) return;
        skill.MovieName = movie;
        skill.Play(null);
    }

    /// <summary>Whether the monitor on a slot's side still shows the movie of a card's skill.</summary>
    public bool IsPlaySkillMonitor(int slotIndex) =>
        SkillMonitorOf(slotIndex) is { Player: { } player, Render: { } render } && (render.Enabled || !player.IsPlayEnd());

    public void Pause(bool sw)
    {
        foreach (var monitor in MonitorDataList)
            if (sw) monitor.Player?.Pause();
            else monitor.Player?.UnPause();
    }

    /// <summary>
    /// Called when the live is over: stops each visible movie at its present frame. If the monitors were switched off instead, the stage would become
    /// dark before the result screen opens.
    /// </summary>
    public void Terminate()
    {
        foreach (var monitor in MonitorDataList) monitor.Terminate();
    }

    public void Update()
    {
        if (disableMonitor) return;
        // During the song, the movies follow the time of the music; before and after it, that of the game.
        if (Player.PlayState == SoundGamePlayer.State.Play) clock = Player.GetSoundTime();
        else if (!Player.PauseFlag) clock += Game.Time.Delta * 1000.0;
        foreach (var monitor in MonitorDataList)
        {
            if (monitor.IsLeaving && !IsMoviePreparing(monitor.Type)) monitor.Stop();
            // The movie of a skill hides that of the song. This is checked in each frame, because the song's movie may become visible later than that
            // of the skill.
            if (monitor.Melody != AddvancedMelody.Skill && IsSkillShown(monitor.Type)) monitor.Draw(false);
            if (monitor is not { Loop: false, IsOn: true, Player: { } player } || !player.IsPlayEnd()) continue;
            if (monitor.Melody == AddvancedMelody.Skill) LastHidden(monitor.Type)?.Draw(true);
            monitor.Stop();
        }
    }

    protected override void OnCreate()
    {
        foreach (var monitor in MonitorDataList)
            if ((int)monitor.Type <= MovieTemplates.Count) monitor.Create(MovieTemplates[(int)monitor.Type - 1]);
    }

    private static bool IsExistVerdo(string name) => name.Length > 0 && BindoraService.Instance.GetVerdoName(name).Length > 0;

    private MonitorData? SkillMonitorOf(int slotIndex)
    {
        var index = (int)(IsAtRight(slotIndex) ? SkillMonitor.Right : SkillMonitor.Left);
        return index < MonitorDataList.Count ? MonitorDataList[index] : null;
    }

    /// <summary>Whether a movie has been started on the monitor but its first frame isn't ready yet.</summary>
    private bool IsMoviePreparing(MonitorType type)
    {
        foreach (var monitor in MonitorDataList)
            if (monitor.Type == type && monitor is { IsOn: true, MovieController.Status: MovieStatus.Preparing }) return true;
        return false;
    }

    private bool IsSkillShown(MonitorType type)
    {
        foreach (var monitor in MonitorDataList)
            if (monitor.Type == type && monitor is { Melody: AddvancedMelody.Skill, IsOn: true, Render.Enabled: true }) return true;
        return false;
    }

    /// <summary>
    /// Returns the song's movie that was hidden last by the movie of a skill, to show it again. Null if none is running: then the monitor stays dark.
    /// </summary>
    private MonitorData? LastHidden(MonitorType type)
    {
        MonitorData? last = null;
        foreach (var monitor in MonitorDataList)
            if (monitor.Type == type && monitor.Melody != AddvancedMelody.Skill && monitor is { IsOn: true, MovieController.ShownFrame: >= 0 }
                && (last is null || monitor.FrameCount > last.FrameCount)) last = monitor;
        return last;
    }

    private void AddSkill(int index, string card)
    {
        if (index < 0 || index >= skillNameList.Length) return;
        skillNameList[index] = PathHelper.SkillUsmPath(card);
        AddToLoad(skillNameList[index]);
    }

    /// <summary>Adds a movie to the list of those to load, only once even if several monitors show it.</summary>
    private void AddToLoad(string movie)
    {
        if (!loadVerdoList.Contains(movie)) loadVerdoList.Add(movie);
    }

    private void SetupSprites(string stage, List<MonitorMovieStruct> movies)
    {
        foreach (var still in spriteDataList)
            foreach (var movie in movies)
            {
                if (movie.Monitor != still.MonitorType || movie.Melody != still.Melody) continue;
                loadVerdoList.Add(movie.MovieId);
                StartStep(AssetBundleService.Instance.LoadOptionalAssetAsync<Sprite>(LiveHelper.GetMovieSpriteName(stage, movie.MovieId), sprite =>
                {
                    if (still.SpriteRenderer is { } shown) shown.Sprite = sprite;
                    loadedCount++;
                }));
            }
    }

    /// <summary>
    /// Loads the movies, but waits only a limited time, because the loading screen has already waited for their download. Movies that are missing
    /// afterwards are not shown.
    /// </summary>
    private IEnumerator Load()
    {
        yield return Timeouts.WaitFor([.. loadVerdoList.Where(IsExistVerdo).Select(name => StartStep(MovieKinevoService.Instance.Load(name)))]);
        unloadVerdoList.AddRange(loadVerdoList.Where(static name => !BindoraService.Instance.Binder.Has(name)));
        loadedCount = loadVerdoList.Count - unloadVerdoList.Count;
        initializeComp = true;
    }

    /// <summary>A movie that a monitor can show.</summary>
    public sealed class MonitorData
    {
        public MonitorType Type;
        public AddvancedMelody Melody;

        public MovieController? MovieController { get; private set; }
        public MovieKinevoPlayer? Player { get; private set; }
        public MeshRenderer? Render { get; private set; }
        public string MovieName { get; set; } = "";
        public bool Loop { get; set; }

        /// <summary>Whether the movie has been started. It may be hidden while the monitor shows the movie of a skill.</summary>
        public bool IsOn { get; private set; }

        /// <summary>
        /// Whether the movie is visible only until the next one has its first frame, so that the monitor doesn't become dark in between.
        /// </summary>
        public bool IsLeaving { get; private set; }

        /// <summary>The <see cref="Time.Frame"/> in which the movie was hidden last.</summary>
        public int FrameCount { get; private set; }

        public void Draw(bool sw)
        {
            if (Render is not { } render || render.Enabled == sw) return;
            render.Enabled = sw;
            if (!sw) FrameCount = Game.Time.Frame;
        }

        internal void Create(SceneObject template)
        {
            var screen = template.Clone(template.Parent);
            screen.Active = true;
            (MovieController, Player, Render) = (screen.Get<MovieController>(), screen.Get<MovieKinevoPlayer>(), screen.Get<MeshRenderer>());
            Draw(false);
        }

        /// <summary>Starts the movie, which becomes visible with its first frame.</summary>
        /// <param name="clock">Returns the seconds since the movie's beginning by the time of the song; null if the movie keeps its own time.</param>
        internal void Play(Func<double>? clock)
        {
            if (Player is not { } player) return;
            player.SetLoop(Loop);
            player.SetClock(clock);
            player.Play(MovieName);
            (IsOn, IsLeaving) = (true, false);
        }

        internal void Leave()
        {
            if (Render?.Enabled == true) (IsOn, IsLeaving) = (false, true);
            else Stop();
        }

        internal void Stop()
        {
            Draw(false);
            Player?.Stop();
            (IsOn, IsLeaving) = (false, false);
        }

        internal void Terminate()
        {
            if (Render?.Enabled == true) Player!.Pause();
            else Stop();
            (MovieController, Player, Render) = (null, null, null);
        }
    }

    /// <summary>A still picture that a monitor can show instead of a movie.</summary>
    public sealed class SpriteData
    {
        public MonitorType MonitorType;
        public MelodyType Melody;
        public SpriteRenderer? SpriteRenderer;
    }
}
