namespace Tivane;

public sealed partial class SoundGamePlayer
{
    private readonly Queue<VoiceQueuelAtom> cutinVoiceQueue = new(8);

    [FromScene] private LiveSkillManager? liveSkillManager;
    private bool disableVoiceQueue;

    /// <summary>Returns for how many milliseconds an item still makes every judgement perfect; 0 or less if none does.</summary>
    public long GetLastPerfectTime() => liveSkillManager is { PerfectTime: not 0 } skills ? skills.PerfectTime - GetSoundTime() : 0;

    public bool BeginLeaderSkill() => liveSkillManager?.BeginLeaderSkill() == true;

    public bool IsNowLeaderSkill() => liveSkillManager?.IsNowLeaderSkill() != false;

    public bool IsEnableChangeSkill() => liveSkillManager?.IsEnableChangeSkill() == true;

    public LivePlayerParameter.InsideResultType GetChangeResult() => liveSkillManager?.ChangeResult ?? LivePlayerParameter.InsideResultType.Miss;

    public float GetSkillAdjust() => liveSkillManager?.GetSkillAdjust() ?? 1;

    public LivePlayerParameter.InsideResultType ResultSwapSkill(uint idx, SoundGameSystem.NotesType type, SoundGameSystem.Result result,
        LivePlayerParameter.InsideResultType resType) =>
        liveSkillManager?.ResultSwapSkill(idx, type, result, resType) ?? resType;

    /// <summary>
    /// Queues the voice of a card's skill. It is played, together with the card's movie, when no other voice has been playing for <paramref
    /// name="waitTime"/> seconds and the side monitor is free. <see cref="PlaySkillAction"/> describes the two slots.
    /// </summary>
    public void EnqueueVoice(string cueName, float waitTime, int card, int slot)
    {
        if (!disableVoiceQueue) cutinVoiceQueue.Enqueue(new(cueName, card, slot) { WaitTime = waitTime });
    }

    /// <summary>Empties the queue of skill voices, and ignores new ones until the live ends.</summary>
    public void CancelSkillCutin()
    {
        cutinVoiceQueue.Clear();
        disableVoiceQueue = true;
    }

    /// <summary>Plays a voice line at once, and stops all others. From then on, skills have no voice lines, movies or banners in this live.</summary>
    public void ForcePlayVoice(string cueName)
    {
        CancelSkillCutin();
        StopVoiceAll();
        liveSkillManager?.CancelSkillInfo();
        PlayVoice(cueName);
    }

    /// <summary>Whether a voice is playing, or a skill's voice and movie (its cut-in) are still queued.</summary>
    public bool IsNowPlayCutIn() => cutinVoiceQueue.Count > 0 || IsPlayVoice();

    /// <summary>
    /// Whether the left or the right monitor shows the movie of a card's skill. Slot 0 stands for the left one, slot 3 for the right one.
    /// </summary>
    public bool IsNowUseSkillMonitor() => liveMonitorManager is { } monitors && (monitors.IsPlaySkillMonitor(0) || monitors.IsPlaySkillMonitor(3));

    /// <summary>Shows that a card's skill has started: plays the card's movie on a side monitor, and a motion of the idol on the stage.</summary>
    /// <param name="cardIndex">Slot of the card, counted from 0; -1 for the supporter's card, whose idol isn't on stage.</param>
    /// <param name="slotIndex">
    /// Slot that determines the side of the monitor. For the supporter's card it is the leader's slot, and the monitor is on the opposite side.
    /// </param>
    public void PlaySkillAction(int cardIndex, int slotIndex)
    {
        liveMonitorManager?.OnSkillMonitor(cardIndex, slotIndex);
        // The prompt to clap isn't shown together with the movie of a skill.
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
