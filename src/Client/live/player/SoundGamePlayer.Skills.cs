namespace Tivane;

public sealed partial class SoundGamePlayer
{
    private readonly Queue<VoiceQueuelAtom> cutinVoiceQueue = new(8);

    [FromScene] private LiveSkillManager? liveSkillManager;
    private bool disableVoiceQueue;

    /// <summary>How long every judgement is perfect still, in milliseconds.</summary>
    public long GetLastPerfectTime() => liveSkillManager is { PerfectTime: not 0 } skills ? skills.PerfectTime - GetSoundTime() : 0;

    public bool BeginLeaderSkill() => liveSkillManager?.BeginLeaderSkill() == true;

    public bool IsNowLeaderSkill() => liveSkillManager?.IsNowLeaderSkill() != false;

    public bool IsEnableChangeSkill() => liveSkillManager?.IsEnableChangeSkill() == true;

    public LivePlayerParameter.InsideResultType GetChangeResult() => liveSkillManager?.ChangeResult ?? LivePlayerParameter.InsideResultType.Miss;

    public float GetSkillAdjust() => liveSkillManager?.GetSkillAdjust() ?? 1;

    public LivePlayerParameter.InsideResultType ResultSwapSkill(uint idx, SoundGameSystem.NotesType type, SoundGameSystem.Result result,
        LivePlayerParameter.InsideResultType resType) =>
        liveSkillManager?.ResultSwapSkill(idx, type, result, resType) ?? resType;

    /// <summary>A skill's voice waits for its turn.</summary>
    public void EnqueueVoice(string cueName, float waitTime, int card, int slot)
    {
        if (!disableVoiceQueue) cutinVoiceQueue.Enqueue(new(cueName, card, slot) { WaitTime = waitTime });
    }

    /// <summary>No skill speaks any more in this live.</summary>
    public void CancelSkillCutin()
    {
        cutinVoiceQueue.Clear();
        disableVoiceQueue = true;
    }

    /// <summary>The last words, over whatever is being said.</summary>
    public void ForcePlayVoice(string cueName)
    {
        CancelSkillCutin();
        StopVoiceAll();
        liveSkillManager?.CancelSkillInfo();
        PlayVoice(cueName);
    }

    public bool IsNowPlayCutIn() => cutinVoiceQueue.Count > 0 || IsPlayVoice();

    /// <summary>A monitor at one of the sides shows a card.</summary>
    public bool IsNowUseSkillMonitor() => liveMonitorManager is { } monitors && (monitors.IsPlaySkillMonitor(0) || monitors.IsPlaySkillMonitor(3));

    /// <summary>A card is seen on the monitor at her side, and on stage.</summary>
    /// <param name="cardIndex">Her slot, counted from 0; -1 for the supporter, who doesn't dance.</param>
    /// <param name="slotIndex">The slot at whose side she is seen.</param>
    public void PlaySkillAction(int cardIndex, int slotIndex)
    {
        liveMonitorManager?.OnSkillMonitor(cardIndex, slotIndex);
        SoundGameSystem.Instance.DisableClap(force: true);
        if (cardIndex != -1) danceCharaManager?.PlaySkillDance(slotIndex);
    }

    private void UpdateVoiceQueue()
    {
        if (cutinVoiceQueue.Count == 0 || !SoundUlvoService.IsValid || IsPlayVoice()) return;
        var next = cutinVoiceQueue.Peek();
        next.WaitTime -= Game.Time.Delta;
        if (next.WaitTime >= 0 || liveMonitorManager?.IsPlaySkillMonitor(next.Slot) == true) return;
        if (next.CueName.Length > 0) PlayVoice(next.CueName);
        PlaySkillAction(next.Card, next.Slot);
        cutinVoiceQueue.Dequeue();
    }

    private sealed class VoiceQueuelAtom(string cueName, int card, int slot)
    {
        public string CueName { get; } = cueName;
        public int Card { get; } = card;
        public int Slot { get; } = slot;
        public float WaitTime { get; set; }
    }
}
