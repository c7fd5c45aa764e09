using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The player's favourite idol greets them and gives them the daily rewards.</summary>
public sealed class LoginBonusView : TivaneViewBase, IUndisturbed, IViewDidLoadHandler, IViewDidAddHandler
{
    /// <summary>How many rewards fit side by side at full size. If there are more, all are shown at <see cref="SmallScale"/>.</summary>
    private const int LargeGifts = 3;
    private const float SmallScale = 0.76f;

    /// <summary>Animator states in which the gift box opens, and in which it stays open.</summary>
    private readonly string bonusAnimatorName = "bonus", bonusLoopAnimatiorName = "loop2";
    private readonly List<AcceptItem> gifts = [];
    private readonly List<ItemAcceptObject> cells = [];

    [FromScene] private StandCharacterManager standCharacter = null!;
    [FromScene] private StandardText nameText = null!, talkText = null!;
    [FromScene] private ImageSelector nameFrameImage = null!;
    [FromScene] private SceneObject starIcon = null!;
    [FromScene] private StandCharacterId[] standCharacterIds = [];
    [FromScene] private Animator loginBonusAnimator = null!;
    [FromScene] private CanvasGroup canvasGroup = null!;
    [FromScene] private SceneObject giftGroup = null!;
    [FromScene] private Template giftObject = null!;
    [FromScene] private CueSheetLoader sheetLoader = null!;

    /// <summary>Duration of the screen's fade-in and fade-out, in seconds.</summary>
    [FromScene] private float speed = 0.3f;
    private StateType state = StateType.Welcome;
    private UserStruct? userStruct;
    private Context context = new();
    private Tween fade, talk;
    private Step? landing;
    private SoundUlvoVoicePlayer? voice;

    /// <summary><c>isEndTalk</c>: the whole greeting is visible. <c>isAnimation</c>: the gift box is opening.</summary>
    private bool isEndTalk, isAnimation, isClosing;

    public enum StateType
    {
        Welcome = 0,
        Bonus = 1,
    }

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>()!;
        GlobalMenuService.Instance.Header?.HideHeader();
        GlobalMenuService.Instance.Footer?.HideFooter();
        CharacterMstList? characterList = null;
        yield return APIHelper.SideBySide(
            APIHelper.SendOrFindCacheAsync("user/user", new UserStruct(), user => userStruct = user),
            APIHelper.SendOrFindCacheAsync("userDataCache/charactermst", new CharacterMstList(), list => characterList = list));
        var characterId = userStruct?.CharacterId;
        if (Array.Find(standCharacterIds, row => row.characterId == characterId) is { } figure)
            yield return standCharacter.CreateCharacter(figure.bodyId, figure.faceId);
        nameFrameImage.SelectedKey = characterId;
        nameText.SetTextId(characterList?.ListData.Find(character => character.CharacterId == characterId)?.Name ?? "");
        talkText.VisibleCount = 0;
        talkText.SetTextId(context.Message);
        yield return sheetLoader.LoadCue(context.VoiceId);
        yield return AcceptItem.Load(context.Goods, gifts);
        if (gifts.Count > LargeGifts) giftGroup.Transform.Scale *= SmallScale;
        foreach (var gift in gifts) cells.Add(giftObject.Create<ItemAcceptObject>(giftGroup, cell => cell.SetItem(gift)));
    }

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        // A view is normally invisible until this handler has ended, but the fade-in must be seen.
        Object.Scene.IsShown = true;
        yield return fade = Game.Tweens.Create().Alpha(canvasGroup, 1, speed).SetTarget(canvasGroup.Transform);
        ShowTalkText();
        if (context.VoiceId.Length > 0) StartStep(PlayVoice());
    }

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        fade.Cancel();
        talk.Cancel();
        voice?.Stop();
        yield return Game.Tweens.Create().Alpha(canvasGroup, 0, speed).SetTarget(canvasGroup.Transform);
    }

    /// <summary>
    /// Called by a tap or the back key. Completes the text or animation that is in progress or, if there is none, continues with the next part.
    /// </summary>
    private void OnClickSkipArea()
    {
        if (isClosing) return;
        if (state == StateType.Welcome)
        {
            if (!isEndTalk) EndTalk();
            else if (gifts.Count > 0) StartStep(PlayBonusAnimation());
            else Close();
        }
        else if (isAnimation)
        {
            AnimationHelper.SkipAnimation(loginBonusAnimator, bonusAnimatorName);
            landing?.Stop();
            foreach (var cell in cells) cell.ShowLanded();
            isAnimation = false;
        }
        else Close();
    }

    /// <summary>Shows the greeting letter by letter, unless the player has already skipped that with a tap.</summary>
    private void ShowTalkText()
    {
        if (isEndTalk) return;
        var count = talkText.TextLength;
        talk = Game.Tweens.Create().Timer(count * OptionHelper.GetTextSpeed(TextSpeedType.None)).SetTarget(talkText.Transform)
            .OnUpdate(share => talkText.VisibleCount = (int)(count * share)).OnComplete(EndTalk);
    }

    private void EndTalk()
    {
        talk.Cancel();
        talkText.VisibleCount = int.MaxValue;
        starIcon.Active = isEndTalk = true;
    }

    private IEnumerator PlayVoice()
    {
        var characterId = int.Parse(userStruct!.CharacterId);
        LipSyncData? lips = null;
        yield return AssetBundleService.Instance.LoadOptionalAssetAsync<TextAsset>(PathHelper.SystemVoiceLipSyncPath(characterId, context.VoiceId),
            text => lips = text is null ? null : FieldJson.Read<LipSyncData>(text.Text));
        if (standCharacter.StandCharacters is [var figure, ..]) figure.PlayMouthImageTimeline(lips);
        voice = CharacterVoiceService.Instance.Play(context.VoiceId, characterId);
    }

    private IEnumerator PlayBonusAnimation()
    {
        (state, isAnimation) = (StateType.Bonus, true);
        loginBonusAnimator.Play(bonusAnimatorName, 0, 0);
        SoundHelper.PlaySeOneShot(this, (int)SeId.SeReward);
        while (!loginBonusAnimator.IsPlaying(bonusLoopAnimatiorName)) yield return null;
        isAnimation = false;
    }

    /// <summary>Called by the animation when the gift box has opened.</summary>
    private void OnOpened() => landing = StartStep(ItemAcceptObject.Land(cells));

    private void Close()
    {
        isClosing = true;
        context.OnClose?.Invoke();
        ViewService.Instance.RemoveView(this);
    }

    public sealed class Context : TivaneViewContext
    {
        /// <summary>A text id.</summary>
        public string Message = "";

        /// <summary>Sound cue of the idol's greeting. May be "" for a greeting without voice.</summary>
        public string VoiceId = "";
        public Action? OnClose;

        /// <summary>Today's rewards of all login bonuses without a calendar. If empty, the idol only greets the player.</summary>
        public List<PresentGoodsStruct> Goods = [];

        public override IEnumerator FillSample()
        {
            Message = "TutorialWelcome001";
            Goods = PresentGoodsList.Sample.ListData;
            yield break;
        }
    }
}
