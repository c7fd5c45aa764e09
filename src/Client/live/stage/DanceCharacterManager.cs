using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The idols of the unit, who dance to the song's dance timeline.</summary>
public sealed class DanceCharacterManager : Component, IUpdate
{
    [FromScene] private Template? dancer;

    /// <summary>Where they stand: the leader next to the middle, and in front.</summary>
    [FromScene] private SceneObject? row;

    /// <summary>Between neighbours, and how far each stands behind for every unit aside.</summary>
    [FromScene] private float distance = 250;
    [FromScene] private float bend = 0.45f;

    private readonly DanceRecorder danceRecorder = new();

    /// <summary>By slot; empty ones have nobody.</summary>
    private readonly List<DanceMiniCharacter?> characters = [];
    private long nowTime = -1;
    private double clock;
    private int timedInFrame;
    private bool pauseFlag;

    /// <summary>Brings the unit onto the stage; whoever has no figure in her dress stays away.</summary>
    public IEnumerator Initialize(byte[]? data, LiveStartStruct? start)
    {
        danceRecorder.LoadDance(data);
        danceRecorder.FitTurns();
        var deck = start?.LiveUserDeck;
        var slots = (deck?.LiveUserDeckSlotList?.ListData ?? []).Where(slot => AssetBundleService.Instance.IsExistAsset(MiniCharacterHelper.GetCharacterPath(slot.DressId)))
            .OrderBy(static slot => slot.SlotIndex).ToList();
        var places = slots.OrderBy(slot => Side(slot) * (slot.SlotIndex == deck!.LearderSlotIndex ? 0.5f : slot.SlotIndex)).ToList();
        foreach (var slot in slots) yield return Enter(slot, (places.IndexOf(slot) - (slots.Count - 1) / 2f) * distance);
    }

    /// <param name="time">Of the song, in milliseconds.</param>
    public void UpdateTimer(long time)
    {
        var oldTime = nowTime;
        (nowTime, clock, timedInFrame) = (time, time, Game.Time.Frame);
        if (!danceRecorder.IsOnDance(oldTime, time)) return;
        for (var i = 0; i < danceRecorder.GetBeginDanceListNum(); i++)
        {
            if (!danceRecorder.GetBeginDanceListAtom(i, out var atom)) continue;
            for (var slot = 0; slot < characters.Count; slot++)
                if (atom.Line == 0 || atom.Line == slot + 1) characters[slot]?.PlayDance(atom, time);
        }
    }

    /// <summary>Before and after the song, time goes on by itself.</summary>
    public void Update()
    {
        if (pauseFlag) return;
        if (timedInFrame != Game.Time.Frame) clock += Game.Time.Delta * 1000.0;
        foreach (var character in characters) character?.UpdateDance(clock);
    }

    /// <param name="slotIndex">Counted from 0.</param>
    public void PlaySkillDance(int slotIndex)
    {
        if (slotIndex >= 0 && slotIndex < characters.Count) characters[slotIndex]?.PlaySkill(clock);
    }

    public void PlayTeamDance(string id, float fade)
    {
        foreach (var character in characters) character?.Play(id, fade, clock);
    }

    public void Pause(bool sw)
    {
        pauseFlag = sw;
        if (!sw) return;
        foreach (var character in characters) character?.Pause();
    }

    /// <summary>Each stands at the side of the monitor that shows her: -1 for the left one.</summary>
    private static int Side(LiveUserDeckSlotStruct slot) => LiveMonitorManager.IsAtRight(slot.SlotIndex - 1) ? 1 : -1;

    private IEnumerator Enter(LiveUserDeckSlotStruct slot, float aside)
    {
        var character = dancer!.Create<DanceMiniCharacter>(row!);
        character.Transform.LocalPosition = new(aside, 0, MathF.Abs(aside) * bend);
        while (characters.Count < slot.SlotIndex) characters.Add(null);
        characters[slot.SlotIndex - 1] = character;
        yield return character.Initialize(slot.DressId);
        character.InitMotion(clock);
    }
}
