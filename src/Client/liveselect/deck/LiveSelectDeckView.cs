using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The last screen before a song: the player chooses the deck, items and options, and starts the song.</summary>
public sealed class LiveSelectDeckView : TivaneViewBase, IViewDidLoadHandler, IViewDidChangeHandler
{
    private const int BoostMin = 1, BoostMax = 3, MinDeckAmount = 3, MusicFadeMilliSec = 500;

    /// <summary>Seconds from the moment a note appears until it has to be hit. Used only if the player's own setting isn't known.</summary>
    private const float PlaySpeed = 2.5f;
    private const string InAnimationName = "liveselect_deck_next_in";

    private readonly List<LiveSelectDeckObject> deckObjectList = [];

    [FromScene] private MusicHeader musicHeader = null!;
    [FromScene] private StandardText autoModeText = null!, boostModeText = null!, staminaText = null!;
    [FromScene] private ImageToggle autoButtonImage = null!, boostButtonImage = null!;
    [FromScene] private StandardButton autoButton = null!;
    [FromScene] private StandardText deckName = null!, deckTotalParameterText = null!, deckUpParameterText = null!;
    [FromScene] private StandardText leaderSkillNameText = null!, leaderSkillDescriptionText = null!, supporterSkillNameText = null!,
        supporterSkillDescriptionText = null!;

    /// <summary>Shows the deck's event bonus. Hidden together with its parent object if there is none.</summary>
    [FromScene] private StandardText eventBonusText = null!;
    [FromScene] private Template deckObject = null!;
    [FromScene] private SceneObject deckGroup = null!;
    [FromScene] private LiveSelectDeckScroller deckScroller = null!;
    [FromScene] private Animator animator = null!;

    /// <summary>
    /// The pictures of the selected items: one for each item effect, in the order of the enum, starting with <see cref="ItemEffectType.ScoreUp"/>.
    /// </summary>
    [FromScene] private Image[] selectedItems = [];
    [FromScene] private StandardButton nextButton = null!;

    /// <summary>One voice line for each idol. The deck's leader speaks hers when the song starts.</summary>
    [FromScene] private CharacterVoiceId[] voiceIds = [];
    [FromScene] private SceneObject tutorialArrowRoot = null!;

    /// <summary>Contains everything with which the player can scroll the decks.</summary>
    [FromScene] private CanvasGroup scrollArea = null!;
    private Context context = new();
    private bool isAutoMode;

    /// <summary>The boost that the player has chosen: a factor, from 1 to 3, for the stamina cost and the rewards.</summary>
    private int selectedBoost = BoostMin;
    private UserDeckList deckList = new();
    private UserCardList cardList = new();
    private DeckSelectDisplayStruct selectDeckDisplayStruct = new();
    private List<UserItemStruct> itemList = [];

    /// <summary>
    /// The server's reply that has started the song. While it is set, the player can't start another one. Null again if they decline to download
    /// missing files.
    /// </summary>
    private LiveStartStruct? liveStartStruct;

    /// <summary>The deck on the visible page, which will be used for the song.</summary>
    private UserDeckStruct userDeckStruct = new();

    /// <summary>The controls that the tutorial has disabled. They are enabled again when the screen closes.</summary>
    private Component[]? tutorialDisableBehaviours;

    private SelectMusicStruct Music => context.MusicStruct!;

    private PlaymusicStruct Playmusic => Music.PlaymusicList.ListData.Find(playmusic => playmusic.Difficulty == context.DifficultyType)!;

    /// <summary>The leader's card in the selected deck; null if the leader's slot is empty.</summary>
    private UserCardStruct? Leader
    {
        get
        {
            var slot = userDeckStruct.UserDeckSlotList.ListData.Find(slot => slot.SlotIndex == userDeckStruct.LearderSlotIndex);
            return APIHelper.IsSettingId(slot?.UserCardId) ? cardList.ListData.Find(card => card.UserCardId == slot!.UserCardId) : null;
        }
    }

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        var isTutorial = TutorialService.IsTutorialPart1();
        var request = new DeckSelectDisplayStruct
        {
            SupporterListVersion = context.SupporterListVersion,
            SupporterPlayerId = context.SupporterStruct?.PlayerId ?? "",
            IsFriend = context.SupporterStruct?.IsFriend ?? false,
            Attribute = Music.Attribute,
        };
        yield return APIHelper.SideBySide(
            APIService.Instance.SendAsync(isTutorial ? "tutorial/collectdeckfromdeckselect" : "deck/collectdeckselectdeck", request,
                reply => selectDeckDisplayStruct = reply),
            APIHelper.SendOrFindCacheAsync(isTutorial ? "tutorial/collectdeck" : "deck/collect", new UserDeckList(), list => deckList = list),
            APIHelper.SendOrFindCacheAsync(isTutorial ? "tutorial/collectcard" : "card/collect", new UserCardList(), list => cardList = list));
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: false);
        (selectedBoost, isAutoMode) = ((int)selectDeckDisplayStruct.LiveBoost + 1, selectDeckDisplayStruct.IsAuto);
        SetMusicInformation();
        deckScroller.OnChangeDeck += SetDeckInformation;
        CreateDeck();
        while (!deckObjectList.TrueForAll(static deck => deck.IsInitialized)) yield return null;
        deckScroller.MoveJustSelectedDeck(selectDeckDisplayStruct.DeckIndex);
        if (isTutorial) yield return PointAtStart();
    }

    public IEnumerator OnViewDidChange(ViewLoadContext viewLoadEvent) => AnimationHelper.WaitEndPlayAnimation(animator, InAnimationName);

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        if (tutorialDisableBehaviours is not null) TutorialService.SetEventEnable(tutorialDisableBehaviours);
        yield break;
    }

    private void SetMusicInformation()
    {
        musicHeader.Show(Music, context.DifficultyType);
        // Auto play is available only after the player has cleared the song at least once, in any difficulty.
        autoButton.Interactable = Music.PlaymusicList.ListData.Exists(static playmusic => playmusic.UserPlaymusicRecord.AttainsCount != 0);
        isAutoMode &= autoButton.Interactable;
        ShowAuto();
        ShowBoost();
    }

    /// <summary>Creates a page for each deck. If there are too few pages for an endless list, all decks are repeated.</summary>
    private void CreateDeck()
    {
        while (deckList.Count > 0 && deckObjectList.Count < MinDeckAmount)
            foreach (var deck in deckList.ListData.OrderBy(static deck => deck.DeckIndex))
            {
                var page = deckObject.Create<LiveSelectDeckObject>(deckGroup);
                page.SetDeckSlot(deck, cardList, context.SupporterStruct);
                deckObjectList.Add(page);
            }
        deckScroller.Initialize();
    }

    private IEnumerator PointAtStart()
    {
        scrollArea.BlocksTouches = false;
        tutorialDisableBehaviours = TutorialService.SetAllEventDisable();
        TutorialService.SetEventEnable(nextButton);
        yield return TutorialService.Instance.CreateTutorialArrowGuide(nextButton.Transform, tutorialArrowRoot.Transform, TutorialArrowGuide.DirectionType.Left,
            null);
    }

    private void SetDeckInformation(UserDeckStruct deck)
    {
        userDeckStruct = deck;
        deckName.Text = deck.DeckName;
        var info = selectDeckDisplayStruct.UserDeckList?.ListData.Find(info => info.DeckIndex == deck.DeckIndex) ?? new();
        deckTotalParameterText.SetTextParams(info.Total);
        deckUpParameterText.SetTextParams(info.UpParameter);
        deckUpParameterText.Object.Active = info.UpParameter != 0;
        eventBonusText.SetTextParams(info.TotalEventBonus / 100);
        eventBonusText.Object.Parent!.Active = info.TotalEventBonus > 0;
        leaderSkillNameText.TextId = Leader?.LeaderSkillName ?? "LiveSelectDeck026";
        leaderSkillDescriptionText.TextId = Leader?.LeaderSkillDescription ?? "LiveSelectDeck027";
        supporterSkillNameText.TextId = context.SupporterStruct?.LeaderSkillName ?? "LiveSelectDeck028";
        supporterSkillDescriptionText.TextId = context.SupporterStruct?.LeaderSkillDescription ?? "LiveSelectDeck029";
        nextButton.Interactable = Leader is not null;
    }

    private void ShowAuto()
    {
        autoButtonImage.IsOn = isAutoMode;
        autoModeText.TextId = isAutoMode ? "LiveSelectDeck010" : "LiveSelectDeck011";
        autoModeText.ShowChosen(isAutoMode);
    }

    private void ShowBoost()
    {
        var isOn = selectedBoost != BoostMin;
        boostButtonImage.IsOn = isOn;
        boostModeText.SetTextId(isOn ? "LiveSelectDeck013" : "LiveSelectDeck011", selectedBoost);
        boostModeText.ShowChosen(isOn);
        staminaText.SetTextParams(selectedBoost * Playmusic.Stamina);
    }

    private void SetSelectedItem(List<UserItemStruct> list)
    {
        itemList = list;
        for (var i = 0; i < selectedItems.Length; i++)
        {
            var item = list.Find(item => (int)item.EffectType - (int)ItemEffectType.ScoreUp == i);
            selectedItems[i].Object.Active = item is not null;
            if (item is not null) selectedItems[i].Load(PathHelper.ItemIconPath(item.ItemId));
        }
    }

    /// <summary>Updates the pages of a deck whose cards or leader have changed.</summary>
    private void DeployRecommendedDeck(UserDeckStruct deck)
    {
        foreach (var page in deckObjectList.FindAll(page => page.DeckStruct.DeckIndex == deck.DeckIndex))
            page.SetDeckSlot(deck, cardList, context.SupporterStruct);
        if (userDeckStruct.DeckIndex == deck.DeckIndex) SetDeckInformation(deck);
    }

    /// <summary>Updates the strength of a deck whose cards have changed.</summary>
    private void DeployRecommendedDeckInfo(DeckSelectUserDeckStruct info)
    {
        if (selectDeckDisplayStruct.UserDeckList?.ListData is not { } infos
            || infos.FindIndex(old => old.DeckIndex == info.DeckIndex) is not (>= 0 and var place)) return;
        infos[place] = info;
        SetDeckInformation(userDeckStruct);
    }

    /// <summary>Shows the deck's new leader ("centre"), whom the player has chosen in a pop-up.</summary>
    private void UpdateDeckCenter()
    {
        if (UserService.Instance.StructCache.Get<UserDeckList>()?.ListData.Find(deck => deck.DeckIndex == userDeckStruct.DeckIndex) is { } deck)
            DeployRecommendedDeck(deck);
    }

    private void OnClickAutoButton()
    {
        isAutoMode = !isAutoMode;
        ShowAuto();
    }

    private void OnClickBoostButton()
    {
        selectedBoost = selectedBoost < BoostMax ? selectedBoost + 1 : BoostMin;
        ShowBoost();
    }

    private void OnClickItemSelectButton() =>
        ViewService.Instance.AddView(new LiveSelectItemPopupView.Context { SelectingItemList = itemList, OnClose = SetSelectedItem });

    // The buttons that concern a deck wait until the pages have stopped scrolling, and then apply to the deck in place.
    private void OnClickUnitDetailButton() => deckScroller.AtRest(() => ViewService.Instance.AddView(new LiveSelectDeckInformationPopupView.Context
    {
        SupporterStruct = context.SupporterStruct,
        DeckSelectUserDeckList = selectDeckDisplayStruct.UserDeckList,
        UserDeckStruct = userDeckStruct,
    }));

    private void OnClickLiveSettingButton() =>
        ViewService.Instance.AddView(new OptionPopupView.Context { OptionType = OptionPopupView.OptionType.Live, IsSelectTab = false });

    private void OnClickCenterChangeButton() =>
        deckScroller.AtRest(() =>
            ViewService.Instance.AddView(new DeckCenterChangePopupView.Context { UserDeckStruct = userDeckStruct, BeforeClose = UpdateDeckCenter }));

    private void OnClickRecommendButton() => deckScroller.AtRest(() => ViewService.Instance.AddView(new RecommendedFormationPopupView.Context
    {
        DeckIndex = userDeckStruct.DeckIndex,
        FromLiveSelectView = true,
        MusicAttribute = Music.Attribute,
        OnReceive1 = DeployRecommendedDeck,
        OnReceive2 = DeployRecommendedDeckInfo,
    }));

    private void OnClickLiveStartButton() => deckScroller.AtRest(() =>
    {
        if (liveStartStruct is not null || !nextButton.Interactable || !StaminaCheck.HasEnough(Playmusic.Stamina, selectedBoost)) return;
        StartStep(LiveStart());
    });

    private IEnumerator LiveStart()
    {
        using var input = InputService.Instance.ScopeLock();
        var canPlay = false;
        yield return LiveHelper.CheckLive(Music.MusicId, context.DifficultyType, isThere => canPlay = isThere);
        if (!canPlay)
        {
            // The song's files are missing and can't be downloaded. The server hasn't taken any stamina yet. In the tutorial, the player continues
            // without the song.
            ViewService.Instance.AddView(new CommonConfirmView.YesContext
            {
                TitleTextId = "LiveSelectDeck034",
                BodyTextId = "LiveSelectDeck035",
                isDisplayBackground = true,
                OnYes = TutorialService.IsTutorialPart1() ? TutorialService.Instance.SkipLive : null,
            });
            yield break;
        }
        var items = new LiveItemList { ListData = itemList.ConvertAll(static item => new LiveItemStruct { ItemId = item.ItemId }) };
        yield return APIHelper.SendOrShowRefusalAsync(TutorialService.IsTutorialPart1() ? "tutorial/livestart" : "live/livestartstructnew",
            new LiveStartStruct(Playmusic.PlaymusicId, new(userDeckStruct.DeckIndex), items, isAutoMode, (LiveBoostType)(selectedBoost - 1)),
            reply => liveStartStruct = reply);
        var live = new LiveView.Context { PlayBgm = Music.SoundSource, PlaySpeed = PlaySpeed, IsAuto = isAutoMode, LiveStartStruct = liveStartStruct };
        if (TutorialService.IsTutorialPart1())
        {
            PlayLeaderVoice();
            yield return TutorialService.Instance.NextProgressViewCoroutine((int)TutorialProgress.LiveDeckSelect, live);
            yield break;
        }
        LiveHelper.LiveConfirmIfAssetDownload(liveStartStruct!, () =>
        {
            PlayLeaderVoice();
            ViewService.Instance.ChangeView(live);
        }, () => liveStartStruct = null);
    }

    /// <summary>Plays the line that the leader speaks before the song, and fades out the excerpt of the song that plays in the menus.</summary>
    private void PlayLeaderVoice()
    {
        var deck = liveStartStruct!.LiveUserDeck;
        var leader = deck?.LiveUserDeckSlotList?.ListData.Find(slot => slot.SlotIndex == deck.LearderSlotIndex)?.CharacterId;
        CharacterVoiceService.Instance.Play(voiceIds, leader);
        BgmService.Instance.Stop(MusicFadeMilliSec);
    }

    private void OnClickBack()
    {
        if (TutorialService.IsTutorialPart1()) return;
        ViewService.Instance.ChangeView(new LiveSelectSupporterView.Context
        {
            MusicStruct = context.MusicStruct,
            DifficultyType = context.DifficultyType,
            isBack = true,
        });
    }

    public sealed class Context : TivaneViewContext
    {
        public SelectMusicStruct? MusicStruct;
        public DifficultyType DifficultyType = DifficultyType.Normal;
        public SupportSelectSupporterStruct? SupporterStruct;

        /// <summary>The version of the supporter list from which the supporter was selected. The server uses it to check the selection.</summary>
        public string SupporterListVersion = "";

        public override IEnumerable<string> PicturesAhead => SupporterStruct is null ? [] : [PathHelper.SmallCardIconPath(SupporterStruct.CardId)];

        public override IEnumerator FillSample()
        {
            yield return APIHelper.SendOrFindCacheAsync("music/selectmusiclistnew", new SelectMusicList(),
                list => MusicStruct = list.FindOrFirst(MusicStruct?.MusicId));
            yield return APIService.Instance.SendAsync("supporter/supportselectdisplaystructnew", new SupportSelectDisplayStruct(),
                reply => (SupporterStruct, SupporterListVersion) = (reply.SupporterList.ListData[0], reply.SupporterListVersion));
        }
    }
}
