namespace Tivane;

public sealed partial class SoundGameSystem
{
    /// <summary>
    /// Names of the animations for a hit note, on its lane and on the combo counter. Each row is used from its combo on. The last row only marks the
    /// end: no combo reaches it.
    /// </summary>
    public static readonly TapEffectAtom[] TapEffectAnims =
    [
        new(0, "TapEffect1", "live_anime_combo"),
        new(50, "TapEffect50", "live_anime_combo50"),
        new(100, "TapEffect100", "live_anime_combo100"),
        new(200, "TapEffect200", "live_anime_combo200"),
        new(int.MaxValue, "TapEffect200", "live_anime_combo200"),
    ];

    /// <summary>Pictures of the judgements' names: perfect, great, good, miss.</summary>
    [FromScene] private List<Sprite> resultSprite = [];

    /// <summary>
    /// Colours of the lanes' light, each with the combo from which it is used. No combo reaches the last entry: it only marks the end.
    /// </summary>
    [FromScene] private List<ComboColorInfo> comboInfoList = [];

    /// <summary>
    /// Whether the next colour is mixed into the lanes' colour, with the share of its combo that is reached: with a combo of 75, the colour for 100
    /// has a share of 75 %.
    /// </summary>
    [FromScene] private bool useComboColorLinear;

    /// <summary>By lane: index of the sound player that plays the sound of a held long note, or -1.</summary>
    private readonly int[] longNotesSeId = [-1, -1, -1, -1];

    private int comboInfoLevel;
    private int comboAnimeLevel;
    private Color tapColor = Color.White;
    private int clapNotesCount;
    private bool clapNotesFlag;
    private int glissandeIdx;
    private int resultSeFrame = -1;
    private string resultSe = "";

    /// <summary>Index of the set of judgement sounds that the player has chosen in the options.</summary>
    public int ResultSeType { get; set; }

    /// <summary>Applies the effects of skills to a judgement, and passes it on to the counters, sounds and animations.</summary>
    public void SendActionResult(uint idx, NotesType type, Result result)
    {
        if (!SoundGamePlayer.IsValid) return;
        if (type == NotesType.Clap) DisableClap(force: false);
        if (IsAutomatic && result is not (Result.LongNotesOk or Result.None)) result = Player.GetLastPerfectTime() > 0 ? Result.Perfect : Result.Good;
        var baseType = GradeOf(result);
        var resType = Player.ResultSwapSkill(idx, type, result, baseType);
        if (result == Result.LongNotesOk)
        {
            OnSuccessLongNotes(idx, resType);
            AnimateOnSuccess(idx, result, type);
            return;
        }
        OnLongNotesEnd(idx);
        if (resType == LivePlayerParameter.InsideResultType.Miss) OnMiss(resType);
        else
        {
            if (!Player.AutoPlay) result = (Result)((int)resType + 1);
            // In automatic play, a hit counts as good. OnMiss is right for it too: it plays only the sound of the grade, not the special ones for
            // claps and glissandi.
            if (Player.AutoPlay && resType == LivePlayerParameter.InsideResultType.Good) OnMiss(resType);
            else OnSuccess(type, resType);
            AnimateOnSuccess(idx, result, type);
        }
        ShowResult(buttonInfoList[(int)idx], resType);
        // Taped counts the judgement and returns the new combo. The grade before the effects of skills is only needed for the number of real misses.
        CalcTapColor(Player.Taped(result, baseType));
        if (type == NotesType.Glissando && resType != LivePlayerParameter.InsideResultType.Miss && glissandoEffect is { IsWakeUp: false } star)
            star.WakeUp(buttonInfoList[(int)idx].GameIconObj!.LocalPosition);
    }

    /// <summary>
    /// Called when a clap note approaches: shows the prompt to clap, unless a monitor on the stage shows the movie of a card's skill or the monitors
    /// are switched off.
    /// </summary>
    public void EnableClap()
    {
        clapNotesCount++;
        if (clapNotesFlag || Player.IsNowUseSkillMonitor() || Player.DisableMonitor) return;
        clapAnime?.Play("ClapTextIn");
        clapNotesFlag = true;
    }

    /// <param name="force">Whether to hide the prompt to clap although no clap note has been judged yet. The next clap note shows it again.</param>
    public void DisableClap(bool force)
    {
        if (!force) clapNotesCount--;
        if (!clapNotesFlag || clapNotesCount > 0 && !force) return;
        clapAnime?.Play("ClapTextOut");
        clapNotesFlag = false;
    }

    private static LivePlayerParameter.InsideResultType GradeOf(Result result) => result switch
    {
        Result.Perfect or Result.LongNotesPerfect => LivePlayerParameter.InsideResultType.Perfect,
        Result.Great or Result.LongNotesGreat => LivePlayerParameter.InsideResultType.Great,
        Result.Good or Result.LongNotesGood or Result.LongNotesOk => LivePlayerParameter.InsideResultType.Good,
        _ => LivePlayerParameter.InsideResultType.Miss,
    };

    private void ShowResult(ButtonInfo lane, LivePlayerParameter.InsideResultType resType)
    {
        if (lane.ResultTexture is { } shown) (shown.Sprite, shown.Color) = (resultSprite[(int)resType], Color.White);
        lane.TapResultObject?.Play("LiveResultTextAnime", 0, 0);
    }

    private void OnSuccess(NotesType type, LivePlayerParameter.InsideResultType resType)
    {
        var table = Player.GetResultSeAtom();
        var sounds = table[(int)resType];
        if (type == NotesType.Glissando)
        {
            PlayResultSe(sounds.CueName);
            // This column is not indexed by the grade, but by the number of glissando notes that were hit in succession.
            PlayResultSe(table[glissandeIdx].GlissandoName);
            glissandeIdx = Math.Min(glissandeIdx + 1, table.Length - 1);
            return;
        }
        glissandeIdx = 0;
        PlayResultSe(type == NotesType.Clap ? sounds.ClapName : sounds.CueName);
    }

    private void OnMiss(LivePlayerParameter.InsideResultType resType) => PlayResultSe(Player.GetResultSeAtom()[(int)resType].CueName);

    /// <summary>
    /// Plays the sound of a judgement, unless the last sound was the same and began in this frame: two notes that are hit together would be twice as
    /// loud, and the sound would clip.
    /// </summary>
    private void PlayResultSe(string cueName)
    {
        if (!Player.IsPlaySe() || (resultSeFrame, resultSe) == (Game.Time.Frame, cueName)) return;
        (resultSeFrame, resultSe) = (Game.Time.Frame, cueName);
        Player.PlaySe(cueName);
    }

    private void OnSuccessLongNotes(uint idx, LivePlayerParameter.InsideResultType resType)
    {
        if (longNotesSeId[idx] == -1 && Player.IsPlaySe()) longNotesSeId[idx] = Player.PlaySe(Player.GetResultSeAtom()[(int)resType].HoldCueName);
    }

    private void OnLongNotesEnd(uint idx)
    {
        if (longNotesSeId[idx] == -1) return;
        Player.StopSe(longNotesSeId[idx]);
        longNotesSeId[idx] = -1;
    }

    private void AnimateOnSuccess(uint idx, Result result, NotesType type)
    {
        var lane = buttonInfoList[(int)idx];
        // Repeated in each frame in which a long note is held. The animator itself resets Fire, so the glow fades soon after the note has ended.
        if (type == NotesType.Long) lane.LongTapEffect?.SetBool("Fire", true);
        else lane.TapEffect?.Play(result == Result.Good ? "TapEffectGood" : TapEffectAnims[comboAnimeLevel].AnimeName, 0, 0);
    }

    private void CalcTapColor(int combo)
    {
        if (combo == 0) (comboInfoLevel, comboAnimeLevel) = (0, 0);
        if (comboInfoLevel + 1 < comboInfoList.Count && combo >= comboInfoList[comboInfoLevel + 1].Count) comboInfoLevel++;
        if (comboInfoList.Count > 0)
        {
            var next = comboInfoList[Math.Min(comboInfoLevel + 1, comboInfoList.Count - 1)];
            var share = useComboColorLinear && next.Count > 0 ? Math.Clamp((float)combo / next.Count, 0, 1) : 0;
            tapColor = Color.Lerp(comboInfoList[comboInfoLevel].Col, next.Col, share);
        }
        if (combo >= TapEffectAnims[comboAnimeLevel + 1].ComboNum) comboAnimeLevel++;
    }

    /// <summary>A colour of the lanes' light, and the combo from which it is used.</summary>
    public sealed class ComboColorInfo
    {
        public int Count;
        public Color Col;
    }

    public readonly record struct TapEffectAtom(int ComboNum, string AnimeName, string CounterAnimeName);
}
