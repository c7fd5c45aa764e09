namespace Tivane;

public sealed partial class SoundGameSystem
{
    /// <summary>What a lane and the combo show from a combo on. The last one is never reached.</summary>
    public static readonly TapEffectAtom[] TapEffectAnims =
    [
        new(0, "TapEffect1", "live_anime_combo"),
        new(50, "TapEffect50", "live_anime_combo50"),
        new(100, "TapEffect100", "live_anime_combo100"),
        new(200, "TapEffect200", "live_anime_combo200"),
        new(int.MaxValue, "TapEffect200", "live_anime_combo200"),
    ];

    /// <summary>The words that judgements show: perfect, great, good, miss.</summary>
    [FromScene] private List<Sprite> resultSprite = [];

    /// <summary>The colours of the lanes' light by combo; the last one is never reached.</summary>
    [FromScene] private List<ComboColorInfo> comboInfoList = [];

    /// <summary>The colours run over into each other.</summary>
    [FromScene] private bool useComboColorLinear;

    /// <summary>By lane: the player of the sound of a held note, or -1.</summary>
    private readonly int[] longNotesSeId = [-1, -1, -1, -1];

    private int comboInfoLevel;
    private int comboAnimeLevel;
    private Color tapColor = Color.White;
    private int clapNotesCount;
    private bool clapNotesFlag;
    private int glissandeIdx;
    private int resultSeFrame = -1;
    private string resultSe = "";

    /// <summary>Which table of result sounds the player has chosen.</summary>
    public int ResultSeType { get; set; }

    /// <summary>Takes a judgement to everything that shows, sounds or counts it.</summary>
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
            // Under the automatic player only the sound is heard, and a run of glissandi goes on.
            if (Player.AutoPlay && resType == LivePlayerParameter.InsideResultType.Good) OnMiss(resType);
            else OnSuccess(type, resType);
            AnimateOnSuccess(idx, result, type);
        }
        ShowResult(buttonInfoList[(int)idx], resType);
        CalcTapColor(Player.Taped(result, baseType));
        if (type == NotesType.Glissando && resType != LivePlayerParameter.InsideResultType.Miss && glissandoEffect is { IsWakeUp: false } star)
            star.WakeUp(buttonInfoList[(int)idx].GameIconObj!.LocalPosition);
    }

    /// <summary>A clap note announces itself, so that the audience can join.</summary>
    public void EnableClap()
    {
        clapNotesCount++;
        if (clapNotesFlag || Player.IsNowUseSkillMonitor() || Player.DisableMonitor) return;
        clapAnime?.Play("ClapTextIn");
        clapNotesFlag = true;
    }

    /// <param name="force">Take the cue away until the next announcement, although no clap note has been judged.</param>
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
            PlayResultSe(table[glissandeIdx].GlissandoName);
            glissandeIdx = Math.Min(glissandeIdx + 1, table.Length - 1);
            return;
        }
        glissandeIdx = 0;
        PlayResultSe(type == NotesType.Clap ? sounds.ClapName : sounds.CueName);
    }

    private void OnMiss(LivePlayerParameter.InsideResultType resType) => PlayResultSe(Player.GetResultSeAtom()[(int)resType].CueName);

    /// <summary>Two notes hit at once sound like one: the same sound twice would only be twice as loud, and clip.</summary>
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

    /// <summary>A colour and the combo from which it is shown.</summary>
    public sealed class ComboColorInfo
    {
        public int Count;
        public Color Col;
    }

    public readonly record struct TapEffectAtom(int ComboNum, string AnimeName, string CounterAnimeName);
}
