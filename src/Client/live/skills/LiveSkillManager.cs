namespace Tivane;

/// <summary>The skills of a live. Starts and ends them, combines their effects, and shows their banners and plays their voices.</summary>
public sealed class LiveSkillManager : Component
{
    /// <summary>The number that stands for 1, or 100 %, in the server's chances and effects.</summary>
    private const float Unit = ConstList.MAX_PROBAVILITY;

    /// <summary>Milliseconds before the end of the perfect mode at which its closing animation starts.</summary>
    private const long PerfectOutTime = 5000;

    private readonly List<LiveSkill> commandList = new(16);

    /// <summary>The banners that have not been shown yet.</summary>
    private readonly Queue<SkillDispAtom> skillDispList = new(16);

    /// <summary>The active skills, by the keys that <see cref="EnableSkill"/> has returned.</summary>
    private readonly Dictionary<int, LiveSkill> skillBuffList = new(512);

    /// <summary>Maps a slot of the deck, counted from 0, to the index of its card in <see cref="LiveGameScore.CharacterParamList"/>.</summary>
    private readonly Dictionary<int, int> skotToIndex = new(8);

    [FromScene] private Animator? skillAnime;
    [FromScene] private StandardText? skillName;
    [FromScene] private StandardText? skillInfo;

    /// <summary>
    /// Name of the animator's parameter that starts a skill's banner. The animator sets it to false again at the end of the banner.
    /// </summary>
    [FromScene] private string animePropatyName = "Fire";

    private LivePlayerParameter? livePlayerParameter;
    private int skillUniqueIndex;

    /// <summary>Factor by which skills widen the judgement windows.</summary>
    private float tapAdjustPar = 1;

    /// <summary>Whether the closing animation of the perfect mode has still to be played.</summary>
    private bool perfectEffectFlag;

    public enum SkillType
    {
        CardSkill = 0,
        LeaderSkill = 1,
        SupportSkill = 2,
        ItemSkill = 3,
    }

    public enum SkillAction
    {
        Idle = 0,
        Begin = 1,
        Finish = 2,
    }

    /// <summary>Time of the song, in milliseconds, until which an item makes every judgement perfect; 0 without such an item.</summary>
    public long PerfectTime { get; private set; }

    /// <summary>The grade to which skills raise all worse judgements; a miss if no active skill does so.</summary>
    public LivePlayerParameter.InsideResultType ChangeResult { get; private set; } = LivePlayerParameter.InsideResultType.Miss;

    /// <summary>Whether the banners and voices of skills are switched off for the rest of the live.</summary>
    public bool CancelSkillDisp { get; private set; }

    public void Initialize(LivePlayerParameter parameter)
    {
        livePlayerParameter = parameter;
    }

    public void SetupSkill(LiveStartStruct? start)
    {
        if (start is null) return;
        var leaderSlot = 0;
        if (start.LiveUserDeck is { } deck)
        {
            leaderSlot = deck.LearderSlotIndex - 1;
            Add(deck.LiveLeaderSkill, SkillType.LeaderSkill, [deck.LeaderSkillVoiceId], leaderSlot, leaderSlot);
        }
        if (start.LiveSupporter is { } supporter) Add(supporter.LiveLearderSkill, SkillType.SupportSkill, [supporter.SupportSkillVoiceId], -1, leaderSlot);
        var slots = start.LiveUserDeck?.LiveUserDeckSlotList?.ListData ?? [];
        for (var i = 0; i < slots.Count; i++)
        {
            var slot = slots[i].SlotIndex - 1;
            skotToIndex[slot] = i;
            Add(slots[i].LiveCardSkill, SkillType.CardSkill, slots[i].SkillVoiceIds, slot, slot);
        }
        if (start.UseLiveItemList is { } items) UseItems(items);
    }

    /// <summary>
    /// Tries to start the skills of the leader and the supporter. Called once, before the song begins. Returns whether any of them has started.
    /// </summary>
    public bool BeginLeaderSkill()
    {
        var hasBegun = false;
        foreach (var skill in commandList)
        {
            if (skill.Info.SkillType is not (SkillType.LeaderSkill or SkillType.SupportSkill)) continue;
            if (skill.UpdateSkill(SoundGamePlayer.Instance.GetSoundTime(), null) != SkillAction.Begin) continue;
            EntrySkillInfo(skill);
            hasBegun = true;
        }
        return hasBegun;
    }

    /// <summary>Whether the voices of the leader's and the supporter's skill are still playing or queued. The song starts after them.</summary>
    public bool IsNowLeaderSkill() => SoundGamePlayer.Instance.IsNowPlayCutIn();

    /// <summary>
    /// Called once a frame during the song. Starts and ends only the skills of cards: those of the leader and the supporter, once started, act until
    /// the end of the live.
    /// </summary>
    public void UpdateCommand(LivePlayerParameter parameter)
    {
        if (!SoundGamePlayer.IsValid) return;
        var time = SoundGamePlayer.Instance.GetSoundTime();
        foreach (var skill in commandList)
        {
            if (skill.Info.SkillType != SkillType.CardSkill || skill.DeadFlag) continue;
            if (skill.UpdateSkill(time, parameter) == SkillAction.Begin) EntrySkillInfo(skill);
        }
        UpdateSkillInfo();
        UpdatePerfectMode(time);
    }

    /// <summary>Shows the next banner in the queue when the previous one has disappeared.</summary>
    public void UpdateSkillInfo()
    {
        if (skillDispList.Count == 0 || skillAnime is null || skillAnime.GetBool(animePropatyName)) return;
        skillAnime.SetBool(animePropatyName, true);
        var next = skillDispList.Dequeue();
        if (skillName is { } name) name.TextId = next.SkillName;
        if (skillInfo is { } info) info.TextId = next.SkillComment;
    }

    public void CancelSkillInfo()
    {
        skillDispList.Clear();
        CancelSkillDisp = true;
    }

    /// <summary>Adds the effects of a skill. Returns the key for <see cref="DisableSkill"/>.</summary>
    public int EnableSkill(LiveSkill skill)
    {
        skillBuffList[++skillUniqueIndex] = skill;
        CalcSkill();
        return skillUniqueIndex;
    }

    public void DisableSkill(int key)
    {
        skillBuffList.Remove(key);
        CalcSkill();
    }

    /// <summary>
    /// Returns the grade of a judgement after the effects of skills. They don't change LongNotesOk, which only says that a long note is still held.
    /// </summary>
    public LivePlayerParameter.InsideResultType ResultSwapSkill(uint lane, SoundGameSystem.NotesType type, SoundGameSystem.Result result,
        LivePlayerParameter.InsideResultType resType) =>
        result == SoundGameSystem.Result.LongNotesOk || ChangeResult >= resType ? resType : ChangeResult;

    /// <summary>Returns the factor by which skills widen the judgement windows; 1 without such a skill.</summary>
    public float GetSkillAdjust() => tapAdjustPar;

    /// <summary>Whether an active skill raises worse judgements to a certain grade.</summary>
    public bool IsEnableChangeSkill() => ChangeResult != LivePlayerParameter.InsideResultType.Miss;

    /// <summary>
    /// Combines the effects of all active skills. Effects on the cards' strength are added up; of those on judgements only the best one counts.
    /// </summary>
    private void CalcSkill()
    {
        livePlayerParameter?.LiveGameScore.ClearEffect();
        ChangeResult = LivePlayerParameter.InsideResultType.Miss;
        tapAdjustPar = 1;
        foreach (var skill in skillBuffList.Values)
            foreach (var effect in skill.Info.EffectList)
                if (skill.Info.TargetSlotIds.Count > 0) Strengthen(skill.Info.TargetSlotIds, effect.EffectType, effect.EffectValue / Unit);
                else ImproveJudgements(effect.EffectType, effect.EffectValue / Unit);
    }

    private void Strengthen(List<int> slots, SkillEffectType type, float value)
    {
        foreach (var slot in slots)
        {
            if (!skotToIndex.TryGetValue(slot - 1, out var index)) continue;
            var member = livePlayerParameter!.LiveGameScore.CharacterParamList[index];
            if (type is SkillEffectType.RockScoreUp or SkillEffectType.AllScoreUp) member.RockEffect += value;
            if (type is SkillEffectType.PopsScoreUp or SkillEffectType.AllScoreUp) member.PopsEffect += value;
            if (type is SkillEffectType.BalladeScoreUp or SkillEffectType.AllScoreUp) member.BalladeEffect += value;
        }
    }

    private void ImproveJudgements(SkillEffectType type, float value)
    {
        if (type == SkillEffectType.EnhanceDecision) tapAdjustPar = Math.Max(tapAdjustPar, 1 + value);
        var grade = type switch
        {
            SkillEffectType.ChangePerfect => LivePlayerParameter.InsideResultType.Perfect,
            SkillEffectType.ChangeGreat => LivePlayerParameter.InsideResultType.Great,
            SkillEffectType.ChangeGood => LivePlayerParameter.InsideResultType.Good,
            _ => LivePlayerParameter.InsideResultType.Miss,
        };
        if (grade < ChangeResult) ChangeResult = grade;
    }

    private void Add(LiveSkillStruct? record, SkillType type, List<string> voices, int card, int slot)
    {
        if (record is not null) commandList.Add(new(this, new(record, type, voices), card, slot));
    }

    private void UseItems(LiveItemList items)
    {
        foreach (var item in items.ListData)
        {
            if (item.EffectType == ItemEffectType.ScoreUp) livePlayerParameter!.LiveGameScore.ItemBonus = item.EffectValue / Unit + 1;
            if (item.EffectType == ItemEffectType.DecisionConfirm) PerfectTime = item.EffectValue;
        }
        perfectEffectFlag = PerfectTime > 0;
    }

    private void UpdatePerfectMode(long time)
    {
        if (PerfectTime == 0) return;
        if (perfectEffectFlag && time > PerfectTime - PerfectOutTime)
        {
            SoundGameSystem.Instance.PlayPerfrctModeAnime("PefectModeOut");
            perfectEffectFlag = false;
        }
        else if (time > PerfectTime)
        {
            SoundGameSystem.Instance.SetActivePerfrctModeAnime(false);
            PerfectTime = 0;
        }
    }

    private void EntrySkillInfo(LiveSkill skill)
    {
        if (CancelSkillDisp) return;
        skillDispList.Enqueue(new(skill.CardIndex, skill.SlotIndex, skill.Info.SkillName, skill.Info.SkillComment));
        if (skill.Info.Voices.Count == 0) return;
        SoundGamePlayer.Instance.EnqueueVoice(skill.Info.Voices[Game.Random.Next(skill.Info.Voices.Count)], 0, skill.CardIndex, skill.SlotIndex);
    }

    /// <summary>The server's data of a skill, converted for the live, and how often the skill has started.</summary>
    public sealed class SkillInfo(LiveSkillStruct record, SkillType type, List<string> voices)
    {
        public SkillType SkillType { get; } = type;
        public string SkillName { get; } = record.SkillName;
        public string SkillComment { get; } = record.SkillDescription;
        public string SkillId { get; } = record.SkillId;
        public float Rate { get; } = record.Rate / Unit;
        public int InvocationLimit { get; } = record.InvocationLimit;
        public int InvocationCount { get; set; }
        public List<int> TargetSlotIds { get; } = record.TargetSlotIds;
        public List<SkillEffectStruct> EffectList { get; } = [.. record.EffectList?.ListData ?? []];
        public SkillInvocationStruct? Invocation { get; } = record.Invocation;
        public SkillTerminationStruct? Termination { get; } = record.Termination;
        public List<string> Voices { get; } = voices;
    }

    private readonly record struct SkillDispAtom(int CardIndex, int SlotIndex, string SkillName, string SkillComment);
}
