using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Tells the server how the song went, and shows the player panel by panel what has come of it: his score, what he earned, his friendships, and
/// whatever the server has to announce.
/// </summary>
public sealed class LiveResultView : TivaneViewBase, IViewDidLoadHandler
{
    [FromScene] private APIReceiveHandler apiHandler = null!;
    [FromScene] private LiveResultMusicScore musicScore = null!;
    [FromScene] private LiveResultReward reward = null!;
    [FromScene] private LiveResultInformation resultInformation = null!;
    [FromScene] private LiveResultIntimacy intimacy = null!;
    [FromScene] private LiveResultEventManager eventManager = null!;

    /// <summary>Lights the stage; it has a trigger for each rank.</summary>
    [FromScene] private Animator lightAnimator = null!;

    /// <summary>Where the idols stand, by their slots.</summary>
    [FromScene] private MiniCharacter[] miniCharacters = [];
    [FromScene] private CharacterRankVoice[] characterVoices = [];

    /// <summary>Off until everybody has come.</summary>
    [FromScene] private Renderer[] afterEnableRenderer = [];

    /// <summary>What flies over the stage, for players who want particles.</summary>
    [FromScene] private SceneObject[] disableEffectObjects = [];
    private readonly List<MiniCharacter> miniCharacterList = [];

    private readonly CharacterRankAnimationName[] characterRankAnimationNames =
    [
        new(RankType.C, MiniCharacterHelper.resultRankCAnimationName), new(RankType.B, MiniCharacterHelper.resultRankBAnimationName),
        new(RankType.A, MiniCharacterHelper.resultRankAAnimationName), new(RankType.S, MiniCharacterHelper.resultRankSAnimationName),
    ];

    private LiveFinishStruct liveFinishStruct = new();
    private Context context = new();
    private ResultState resultState = ResultState.MusicScore;
    private EventEarnRewardStruct? eventResult;
    private EventTotalPointStruct? eventTotalPoint;
    private List<EventScenarioStruct> unlockedEventScenarioList = [];

    /// <summary>The step that is under way, since the panels are behind the player.</summary>
    private Step? announcing;

    public enum ResultState
    {
        MusicScore = 0,
        Reward = 1,
        Intimacy = 2,
        Supporter = 3,
        EventPoint = 4,
        UnlockEventScenario = 5,
        UnlockMainScenario = 6,
    }

    private LiveMusicStruct Music => context.LiveStartStruct!.LiveMusic!;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>()!;
        // These come with the reply, and before it.
        apiHandler.AddReceiver(new APIReceiver<EventEarnRewardStruct> { OnReceive = record => eventResult = record });
        apiHandler.AddReceiver(new APIReceiver<EventTotalPointStruct> { OnReceive = record => eventTotalPoint = record });
        apiHandler.AddReceiver(new APIReceiver<EventScenarioList> { OnReceive = record => unlockedEventScenarioList = record.ListData });
        if (UserService.Instance.StructCache.Get<UserOptionSettingsStruct>() is { IsShowStagingParticle: false })
            foreach (var unwanted in disableEffectObjects) unwanted.Active = false;
        // The song is known while the server still counts.
        Get<LiveStageChanger>()?.SetLiveMusicStruct(Music);
        resultInformation.SetInformation(Music);
        var request = new LiveFinishStruct(context.Perfect, context.Great, context.Good, context.Miss, context.Score, context.MaxCombo);
        yield return APIHelper.SideBySide(
            APIService.Instance.SendAsync(TutorialService.IsTutorialPart1() ? "tutorial/livefinish" : "live/livefinishstructnew", request,
                reply => liveFinishStruct = reply),
            APIHelper.SendOrFindCacheAsync("userDataCache/userrankmst", new UserRankMstList()));
        yield return SetMiniCharacter();
        while (!resultInformation.IsInitialized) yield return null;
        lightAnimator.SetTrigger(liveFinishStruct.Rank.ToString());
        musicScore.SetParameters(liveFinishStruct);
        reward.SetParameters(liveFinishStruct);
        while (!reward.IsInitialized) yield return null;
        yield return intimacy.SetResultIntimacy(liveFinishStruct);
        musicScore.MusicScoreTransitionParameters(PlayCharacterRankAnimation, OpenLiveMissionPopup);
        foreach (var renderer in afterEnableRenderer) renderer.Enabled = true;
        PlayRankVoice();
    }

    private void OnClickNextButton() => Next();

    /// <summary>From the supporter on, the steps lead on by themselves or wait for this; a tap in between counts for none of them.</summary>
    private void Next()
    {
        if (reward.IsAnnouncing || announcing is { HasEnded: false }) return;
        resultState++;
        switch (resultState)
        {
            case ResultState.Reward:
                reward.RewardTransitionParameters();
                break;
            case ResultState.Intimacy:
                intimacy.IntimacyTransisitonParameters();
                break;
            default:
                announcing = StartStep(OnNext());
                break;
        }
    }

    private void OnClickSkip()
    {
        switch (resultState)
        {
            case ResultState.MusicScore:
                musicScore.SkipMusicScoreAnimation();
                break;
            case ResultState.Reward:
                StartStep(reward.SkipRewardAnimation());
                break;
            case ResultState.Intimacy:
                intimacy.SkipIntimacyAnimation();
                break;
            case ResultState.EventPoint:
                eventManager.Skip();
                break;
        }
    }

    /// <summary>Goes through the states until one wants to be looked at in peace; after the last one the screen closes.</summary>
    private IEnumerator OnNext()
    {
        for (; resultState <= ResultState.UnlockMainScenario; resultState++)
        {
            switch (resultState)
            {
                case ResultState.Supporter when liveFinishStruct.Supporter is { PlayerId.Length: > 0 } supporter:
                    yield return Announcing.Show(onClose => new LiveResultFriendRequestPopupView.Context { SupporterStruct = supporter, OnClose = onClose });
                    if (eventResult is not null && eventTotalPoint is not null) yield break;
                    break;
                case ResultState.EventPoint when eventResult is not null && eventTotalPoint is not null:
                    var isClosed = false;
                    eventManager.Show(liveFinishStruct.Score, eventResult, eventTotalPoint, () => isClosed = true);
                    while (!isClosed) yield return null;
                    if (eventResult.EventRewardList is not { Count: > 0 }) yield break;
                    break;
                case ResultState.UnlockEventScenario when unlockedEventScenarioList.Count > 0:
                    yield return TellOfStory(unlockedEventScenarioList[^1].Title, ScenarioUnlockPopupView.StoryType.Event);
                    break;
                case ResultState.UnlockMainScenario when liveFinishStruct.UnLockMainScenario is { ScenarioId.Length: > 0 } story:
                    yield return TellOfStory(story.Title, ScenarioUnlockPopupView.StoryType.Main);
                    break;
            }
        }
        yield return OnWillCloseResult();
    }

    private static IEnumerator TellOfStory(string title, ScenarioUnlockPopupView.StoryType type) =>
        Announcing.Show(onClose => new ScenarioUnlockPopupView.Context { Title = title, StoryType = type, OnClose = onClose });

    private IEnumerator OnWillCloseResult()
    {
        if (TutorialService.IsTutorialPart1()) yield return TutorialService.Instance.NextViewCoroutine(null);
        else ViewService.Instance.ChangeView(new LiveSelectView.Context { MuiscId = Music.MusicId, DifficultyType = Music.Difficulty });
        // Nothing that is tapped meanwhile leads anywhere.
        while (true) yield return null;
    }

    /// <summary>Whoever has no figure stays away, and the others begin without her.</summary>
    private IEnumerator SetMiniCharacter()
    {
        List<Step> entrances = [];
        foreach (var character in liveFinishStruct.LiveResultCharacterList!.ListData)
        {
            if (miniCharacters.ElementAtOrDefault(character.SlotIndex - 1) is not { } place) continue;
            // Her spot on the floor is there with her.
            place.Object.Parent!.Active = true;
            place.Transform.Scale *= ScreenHelper.CanvasSpriteScale;
            miniCharacterList.Add(place);
            entrances.Add(StartStep(LoadMiniCharacter(place, character.DressId)));
        }
        foreach (var entrance in entrances) yield return entrance;
    }

    private static IEnumerator LoadMiniCharacter(MiniCharacter place, string dressId)
    {
        yield return place.SetLoadCharacterAsset(dressId, false);
        yield return MiniCharacterHelper.LoadCharacterContoroller(dressId, MiniCharacterHelper.LiveMotion, place.SetLoadedCharacterController);
        place.PlayMotion(MiniCharacterHelper.resultWaitAnimationName);
    }

    /// <summary>Below the lowest rank they just wait.</summary>
    private void PlayCharacterRankAnimation()
    {
        if (Array.Find(characterRankAnimationNames, name => name.RankType == liveFinishStruct.Rank) is not { } motion) return;
        foreach (var place in miniCharacterList) place.PlayMotion(motion.AnimationName);
    }

    private void PlayRankVoice()
    {
        if (liveFinishStruct.Rank == RankType.None) return;
        var leaderSlot = context.LiveStartStruct!.LiveUserDeck?.LearderSlotIndex;
        var leader = liveFinishStruct.LiveResultCharacterList!.ListData.Find(character => character.SlotIndex == leaderSlot);
        if (Array.Find(characterVoices, voice => voice.characterId == leader?.CharacterId) is { } lines)
            CharacterVoiceService.Instance.Play(lines.voices[(int)liveFinishStruct.Rank - 1], int.Parse(lines.characterId));
    }

    private void OpenLiveMissionPopup()
    {
        if (liveFinishStruct.PlaymusicMissionList!.ListData.Exists(liveFinishStruct.HasReached))
            StartStep(PassingView.Open(new LiveMissionPopupView.LiveResultContext
            {
                DifficultyType = Music.Difficulty,
                Title = Music.Title,
                LiveFinishStruct = liveFinishStruct,
            }));
    }

    /// <summary>What an idol says, from rank C to S.</summary>
    public sealed class CharacterRankVoice
    {
        public string characterId = "";
        public string[] voices = [];
    }

    private sealed record CharacterRankAnimationName(RankType RankType, string AnimationName);

    public sealed class Context : TivaneViewContext
    {
        public LiveStartStruct? LiveStartStruct;
        public int Perfect;
        public int Great;
        public int Good;
        public int Miss;
        public int MaxCombo;
        public int Score;

        /// <summary>The server counts only what it has seen begin.</summary>
        public override IEnumerator FillSample()
        {
            yield return LiveView.Context.StartSample(LiveStartStruct, isAuto: false, start => LiveStartStruct = start);
            Score = LiveStartStruct!.LiveMusic!.LiveScoreRankList!.ListData.Max(static row => row.Score);
            (Perfect, Great, Good, Miss, MaxCombo) = (148, 21, 6, 2, 93);
        }

        /// <summary>The same with all that comes of it, for views that tell of that.</summary>
        internal IEnumerator FinishSample(Action<LiveFinishStruct> onFinish)
        {
            yield return FillSample();
            yield return APIService.Instance.SendAsync("live/livefinishstructnew", new LiveFinishStruct(Perfect, Great, Good, Miss, Score, MaxCombo), onFinish);
        }
    }
}
