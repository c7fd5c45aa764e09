using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The monitors of the stage. Each shows the film of the song's part, in time with the music; while a card's skill acts, the one at her side shows
/// her. Players who want none get a still of each film.
/// </summary>
public sealed class LiveMonitorManager : Component, IUpdate
{
    /// <summary>Slots in a deck; the first half of them has the left monitor, the others the right one.</summary>
    private const int Slots = 6;

    private const int supporterSkillIndex = Slots;

    /// <summary>By <see cref="MonitorType"/>; each film lies beside its template.</summary>
    [FromScene] private List<SceneObject> MovieTemplates = [];

    /// <summary>One for each film that a monitor can show. The skill monitors are those of <see cref="SkillMonitor"/>.</summary>
    [FromScene] public List<MonitorData> MonitorDataList { get; private set; } = [];
    [FromScene] private List<SpriteData> spriteDataList = [];

    private readonly List<string> loadVerdoList = new(16);
    private readonly List<string> unloadVerdoList = new(16);

    /// <summary>The film of each slot's card, and then the supporter's.</summary>
    private readonly string[] skillNameList = [.. Enumerable.Repeat("", Slots + 2)];
    private int loadedCount;
    private bool initializeComp;
    private bool disableMonitor;
    private double clock;

    public enum SkillMonitor
    {
        Left = 9,
        Right = 10,
    }

    public enum AddvancedMelody
    {
        A = MelodyType.A,
        B = MelodyType.B,
        Chorus = MelodyType.Chorus,
        Skill = 4,
    }

    private static SoundGamePlayer Player => SoundGamePlayer.Instance;

    /// <summary>Which monitor belongs to a slot, counted from 0.</summary>
    public static bool IsAtRight(int slotIndex) => slotIndex is -1 or >= Slots / 2;

    public bool IsLoadComplated() => initializeComp;

    /// <summary>How many films or stills there are to load.</summary>
    public int LoadCallNum() => loadVerdoList.Count;

    public int LoadedCallNum() => unloadVerdoList.Count + loadedCount;

    /// <param name="start">Says which film belongs where.</param>
    /// <param name="disable">Stills in place of films.</param>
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
                Ask(monitor.MovieName);
            }
        foreach (var slot in start?.LiveUserDeck?.LiveUserDeckSlotList?.ListData ?? []) AddSkill(slot.SlotIndex - 1, slot.CardId);
        if (start?.LiveSupporter is { } supporter) AddSkill(supporterSkillIndex, supporter.CardId);
        StartStep(Load());
    }

    /// <summary>A row of the effect timeline.</summary>
    public void EffectCall(LiveEffectRecorder.LiveEffectAtom atom)
    {
        var type = atom.IsLeft ? MonitorType.Left : atom.IsRight ? MonitorType.Right : MonitorType.Center;
        var melody = atom.IsMelodyB ? MelodyType.B : atom.IsChorus ? MelodyType.Chorus : MelodyType.A;
        if (disableMonitor)
        {
            // A monitor shows one still at a time.
            foreach (var still in spriteDataList)
                if (still.MonitorType == type && still.SpriteRenderer is { } shown)
                    shown.Enabled = atom.IsOn && still.Melody == melody && shown.Sprite is not null;
            return;
        }
        if (MonitorDataList.Find(monitor => monitor.Type == type && (int)monitor.Melody == (int)melody) is not { MovieName.Length: > 0 } entry) return;
        var isFollowed = atom.IsOn && !unloadVerdoList.Contains(entry.MovieName);
        foreach (var monitor in MonitorDataList)
        {
            if (monitor.Type != type) continue;
            if (!isFollowed) monitor.Stop();
            else if (monitor != entry) monitor.Leave();
        }
        if (!isFollowed) return;
        entry.Loop = !atom.IsOneShot;
        entry.Play(() => (clock - atom.Time) / 1000);
    }

    /// <summary>A card shows what she can do.</summary>
    /// <param name="cardIndex">Her slot, counted from 0; -1 for the supporter, who stands opposite the leader.</param>
    /// <param name="slotIndex">The slot at whose side it is seen.</param>
    public void OnSkillMonitor(int cardIndex, int slotIndex)
    {
        if (disableMonitor) return;
        if (cardIndex == -1) slotIndex = (slotIndex + Slots / 2) % Slots;
        var movie = skillNameList[cardIndex == -1 ? supporterSkillIndex : cardIndex];
        if (SkillMonitorOf(slotIndex) is not { Player: not null } skill || !IsExistVerdo(movie) || unloadVerdoList.Contains(movie)) return;
        skill.MovieName = movie;
        skill.Play(null);
    }

    /// <summary>The side of a slot still shows a card.</summary>
    public bool IsPlaySkillMonitor(int slotIndex) =>
        SkillMonitorOf(slotIndex) is { Player: { } player, Render: { } render } && (render.Enabled || !player.IsPlayEnd());

    public void Pause(bool sw)
    {
        foreach (var monitor in MonitorDataList)
            if (sw) monitor.Player?.Pause();
            else monitor.Player?.UnPause();
    }

    /// <summary>The live is over: nothing changes any more. What is shown stays, or the stage would go dark before the result has come.</summary>
    public void Terminate()
    {
        foreach (var monitor in MonitorDataList) monitor.Terminate();
    }

    public void Update()
    {
        if (disableMonitor) return;
        // After the song the films go on by themselves.
        if (Player.PlayState == SoundGamePlayer.State.Play) clock = Player.GetSoundTime();
        else if (!Player.PauseFlag) clock += Game.Time.Delta * 1000.0;
        foreach (var monitor in MonitorDataList)
        {
            if (monitor.IsLeaving && !IsAwaited(monitor.Type)) monitor.Stop();
            // The song's film makes room when the card is there, also one that was still being opened when she came.
            if (monitor.Melody != AddvancedMelody.Skill && IsCardShown(monitor.Type)) monitor.Draw(false);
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

    /// <summary>A film has been started there, and its first picture is still being made.</summary>
    private bool IsAwaited(MonitorType type)
    {
        foreach (var monitor in MonitorDataList)
            if (monitor.Type == type && monitor is { IsOn: true, MovieController.Status: MovieStatus.Preparing }) return true;
        return false;
    }

    private bool IsCardShown(MonitorType type)
    {
        foreach (var monitor in MonitorDataList)
            if (monitor.Type == type && monitor is { Melody: AddvancedMelody.Skill, IsOn: true, Render.Enabled: true }) return true;
        return false;
    }

    /// <summary>The film that has made room for a card, if it still runs: before the song's first one, and after a damaged one, the monitor is dark.</summary>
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
        Ask(skillNameList[index]);
    }

    /// <summary>Once for each film, however many monitors show it.</summary>
    private void Ask(string movie)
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

    /// <summary>The loading screen has waited for them already: what still hasn't come stays away.</summary>
    private IEnumerator Load()
    {
        yield return Patience.WaitFor([.. loadVerdoList.Where(IsExistVerdo).Select(name => StartStep(MovieKinevoService.Instance.Load(name)))]);
        unloadVerdoList.AddRange(loadVerdoList.Where(static name => !BindoraService.Instance.Binder.Has(name)));
        loadedCount = loadVerdoList.Count - unloadVerdoList.Count;
        initializeComp = true;
    }

    /// <summary>One film that a monitor can show.</summary>
    public sealed class MonitorData
    {
        public MonitorType Type;
        public AddvancedMelody Melody;

        public MovieController? MovieController { get; private set; }
        public MovieKinevoPlayer? Player { get; private set; }
        public MeshRenderer? Render { get; private set; }
        public string MovieName { get; set; } = "";
        public bool Loop { get; set; }

        /// <summary>Its film has been started, whether it is seen or makes room for a card.</summary>
        public bool IsOn { get; private set; }

        /// <summary>It is seen until the film after it has its first picture, or the monitor would blink.</summary>
        public bool IsLeaving { get; private set; }

        /// <summary>The frame in which it was hidden.</summary>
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

        /// <summary>It appears with its first picture.</summary>
        /// <param name="clock">Seconds since it should have begun; none for its own time.</param>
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

    /// <summary>One still that a monitor can show.</summary>
    public sealed class SpriteData
    {
        public MonitorType MonitorType;
        public MelodyType Melody;
        public SpriteRenderer? SpriteRenderer;
    }
}
