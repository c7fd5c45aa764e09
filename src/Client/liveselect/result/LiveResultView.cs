using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The result screen. Sends the player's result to the server and then shows one panel after another: score, rewards and friendship with the idols.
/// Event points and pop-ups for unlocked stories follow, if the server's reply contains any.
/// </summary>
public sealed class LiveResultView : TivaneViewBase, IViewDidLoadHandler
{
    [FromScene] private APIReceiveHandler apiHandler = null!;
    [FromScene] private LiveResultMusicScore musicScore = null!;
    [FromScene] private LiveResultReward reward = null!;
    [FromScene] private LiveResultInformation resultInformation = null!;
    [FromScene] private LiveResultIntimacy intimacy = null!;
    [FromScene] private LiveResultEventManager eventManager = null!;

    /// <summary>Controls the stage lighting. Has a trigger for each rank, with the rank's name.</summary>
    [FromScene] private Animator lightAnimator = null!;

    /// <summary>The figures of the idols, in the order of the deck's slots.</summary>
    [FromScene] private MiniCharacter[] miniCharacters = [];
    [FromScene] private CharacterRankVoice[] characterVoices = [];

    /// <summary>Disabled until the figures of all idols have been loaded.</summary>
    [FromScene] private Renderer[] afterEnableRenderer = [];

    /// <summary>Particle effects over the stage. Deactivated if the player has switched off particles in the options.</summary>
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

    /// <summary>The running <see cref="OnNext"/>, which shows the event points and pop-ups after the last panel.</summary>
    private Step? nextStep;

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
        // The server sends the event records together with the reply, and receivers get them before the reply's callback runs. So they are added
        // first.
        apiHandler.AddReceiver(new APIReceiver<EventEarnRewardStruct> { OnReceive = record => eventResult = record });
        apiHandler.AddReceiver(new APIReceiver<EventTotalPointStruct> { OnReceive = record => eventTotalPoint = record });
        apiHandler.AddReceiver(new APIReceiver<EventScenarioList> { OnReceive = record => unlockedEventScenarioList = record.ListData });
        if (UserService.Instance.StructCache.Get<UserOptionSettingsStruct>() is { IsShowStagingParticle: false })
            foreach (var unwanted in disableEffectObjects) unwanted.Active = false;
        // The stage depends only on the song, so it is set while the server still calculates the result.
        Get<LiveStageChanger>()?.SetLiveMusicStruct(Music);
        resultInformation.SetInformation(Music);
        var request = new LiveFinishStruct(context.Perfect, context.Great, context.Good, context.Miss, context.Score, context.MaxCombo);
        yield return APIHelper.SideBySide(
            APIHelper.SendOrShowRefusalAsync(TutorialService.IsTutorialPart1() ? "tutorial/livefinish" : "live/livefinishstructnew", request,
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

    /// <summary>
    /// Shows the next panel or pop-up. Ignored while the rewards or pop-ups are being shown, so that a tap between two of them doesn't skip one.
    /// </summary>
    private void Next()
    {
        if (reward.IsShowingRewards || nextStep is { HasEnded: false }) return;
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
                nextStep = StartStep(OnNext());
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

    /// <summary>
    /// Shows the event points and pop-ups after the last panel, one state after another. Ends early where the player should have time to look at the
    /// screen; the next button then calls this method again. After the last state, the screen closes.
    /// </summary>
    private IEnumerator OnNext()
    {
        for (; resultState <= ResultState.UnlockMainScenario; resultState++)
        {
            switch (resultState)
            {
                case ResultState.Supporter when liveFinishStruct.Supporter is { PlayerId.Length: > 0 } supporter:
                    yield return ResultPopup.Show(onClose => new LiveResultFriendRequestPopupView.Context { SupporterStruct = supporter, OnClose = onClose });
                    if (eventResult is not null && eventTotalPoint is not null) yield break;
                    break;
                case ResultState.EventPoint when eventResult is not null && eventTotalPoint is not null:
                    var isClosed = false;
                    eventManager.Show(liveFinishStruct.Score, eventResult, eventTotalPoint, () => isClosed = true);
                    while (!isClosed) yield return null;
                    if (eventResult.EventRewardList is not { Count: > 0 }) yield break;
                    break;
                case ResultState.UnlockEventScenario when unlockedEventScenarioList.Count > 0:
                    yield return ShowStoryPopup(unlockedEventScenarioList[^1].Title, ScenarioUnlockPopupView.StoryType.Event);
                    break;
                case ResultState.UnlockMainScenario when liveFinishStruct.UnLockMainScenario is { ScenarioId.Length: > 0 } story:
                    yield return ShowStoryPopup(story.Title, ScenarioUnlockPopupView.StoryType.Main);
                    break;
            }
        }
        yield return OnWillCloseResult();
    }

    private static IEnumerator ShowStoryPopup(string title, ScenarioUnlockPopupView.StoryType type) =>
        ResultPopup.Show(onClose => new ScenarioUnlockPopupView.Context { Title = title, StoryType = type, OnClose = onClose });

    private IEnumerator OnWillCloseResult()
    {
        if (TutorialService.IsTutorialPart1()) yield return TutorialService.Instance.NextViewCoroutine(null);
        else ViewService.Instance.ChangeView(new LiveSelectView.Context { MuiscId = Music.MusicId, DifficultyType = Music.Difficulty });
        // This step never ends, so that the next button is ignored until the screen has closed.
        while (true) yield return null;
    }

    /// <summary>Loads the figures of all idols at the same time. If a figure can't be loaded, the screen is shown without it.</summary>
    private IEnumerator SetMiniCharacter()
    {
        List<Step> entrances = [];
        foreach (var character in liveFinishStruct.LiveResultCharacterList!.ListData)
        {
            if (miniCharacters.ElementAtOrDefault(character.SlotIndex - 1) is not { } place) continue;
            // The parent object also contains the spotlight and the shadow below the idol.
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

    /// <summary>Plays the idols' animation for the rank that the player has reached. Without a rank, they keep their waiting animation.</summary>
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

    /// <summary>The voice lines of an idol on the result screen: one for each rank, from C to S.</summary>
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

        /// <summary>
        /// Creates sample data. It starts a song on the server for that, as the server accepts only results of songs that were started.
        /// </summary>
        public override IEnumerator FillSample()
        {
            yield return LiveView.Context.StartSample(LiveStartStruct, isAuto: false, start => LiveStartStruct = start);
            Score = LiveStartStruct!.LiveMusic!.LiveScoreRankList!.ListData.Max(static row => row.Score);
            (Perfect, Great, Good, Miss, MaxCombo) = (148, 21, 6, 2, 93);
        }

        /// <summary>
        /// Like <see cref="FillSample"/>, but also sends the sample result to the server and passes the reply to <paramref name="onFinish"/>. For
        /// views whose own sample data needs such a reply.
        /// </summary>
        internal IEnumerator FinishSample(Action<LiveFinishStruct> onFinish)
        {
            yield return FillSample();
            yield return APIService.Instance.SendAsync("live/livefinishstructnew", new LiveFinishStruct(Perfect, Great, Good, Miss, Score, MaxCombo), onFinish);
        }
    }
}
