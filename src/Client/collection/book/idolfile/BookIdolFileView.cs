using System.Collections;
using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The files of the idols. The player selects an idol on the first page; her file has pages for her profile, her spoken lines and her cards.
/// </summary>
public sealed partial class BookIdolFileView : OverHomeView
{
    /// <summary>Text id for the name plate while no idol is selected.</summary>
    [FromScene] private string idolSelectFrameTextId = "BookIdolFile013";
    [FromScene] private string closeIdolFileAnimationName = "IdolFile_out", openIdolFileAnimationName = "IdolFile_in";
    [FromScene] private string frameNameInAnimationName = "FrameName_in", frameNameOutAnimationName = "FrameName_out";
    [FromScene] private string idolFileCharaNextAnimationName = "IdolFile_character_change_next",
        idolFileCharaPrevAnimationName = "IdolFile_character_change_prev", idolFileCharaInAnimationName = "IdolFile_character_in";
    [FromScene] private string idolFileTabChangeAnimationName = "IdolFile_paper_change1", openPageAnimationName = "Paper_in";
    [FromScene] private Color defaultColor = Color.White;

    /// <summary>Duration of a colour change, in seconds.</summary>
    [FromScene] private float colorTime = 0.3f;

    /// <summary>The selected idol's picture, and her comment beside it.</summary>
    [FromScene] private ImageSelector imageSelector = null!;
    [FromScene] private StandardText comentText = null!;

    /// <summary>Images that are tinted in the selected idol's colour.</summary>
    [FromScene] private List<Image> fileImageList = [];

    /// <summary>Animators of the page on which the player selects an idol, and of the opened file.</summary>
    [FromScene] private Animator idolFileAnimator = null!, idolAlbumCharaAnimator = null!;

    /// <summary>The name plate. Shows the name of the selected idol, or asks the player to select one.</summary>
    [FromScene] private Animator frameNameAnimator = null!;
    [FromScene] private StandardText frameText = null!;
    [FromScene] private TabGroup tabs = null!;

    /// <summary>Marks on the tabs for spoken lines and cards. Shown if there is something new behind the tab.</summary>
    [FromScene] private SceneObject voiceTabIcon = null!, cardTabIcon = null!;

    /// <summary>The pages of an idol's file, in the order of the tabs.</summary>
    [FromScene] private Animator profileAnimator = null!, voiceListAnimator = null!, cardAlbumAnimator = null!;

    /// <summary>
    /// Marks for new entries, one for each idol on the first page. Index 0 belongs to the idol with id 1. "Ondravo" is the idols' group.
    /// </summary>
    [FromScene] private List<SceneObject> OndravoNewIconList = [];
    [FromScene] private List<StandardText> OndravoNameTextlist = [];
    private Context context = new();

    /// <summary>Id of the idol whose file is open; 0 if none is.</summary>
    private int selectedId;
    private DisplayTabType displayTabType;
    private bool isPushBackButton;
    private double fetchedAt;

    /// <summary>Ids of the cards and spoken lines that were new when this screen opened.</summary>
    private HashSet<string> newCards = [], newVoices = [];

    public enum DisplayTabType
    {
        /// <summary>No idol's file is open.</summary>
        None = 0,
        Profile = 1,
        VoiceList = 2,
        CardAlbum = 3,
    }

    private string SelectedKey => selectedId.ToString(CultureInfo.InvariantCulture);

    /// <summary>How many seconds a page may still wait for its sounds and pictures. The time starts with <see cref="Fetch"/>.</summary>
    private double SecondsLeft => Math.Max(Timeouts.Opening, fetchedAt + Timeouts.Content - Game.Time.RealNow);

    /// <summary>Data of the selected idol. Null if the server hasn't sent any for her.</summary>
    private CharacterMstStruct? Character => CharacterOf(SelectedKey);

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        StopVoices();
        if (ViewService.Instance.GetView<BookSelectView>() is { } shelf) shelf.IsPushBackButton = isPushBackButton;
        // Tells the server about viewed cards and heard lines while the closing animation plays, so that closing doesn't take longer.
        var reporting = StartStep(UpdateNewParameter());
        yield return base.OnViewRemoveEffectCoroutine(viewRemoveContext);
        yield return reporting;
    }

    protected override IEnumerator Fill(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        newCards = [.. from card in context.CardList where card.IsNew select card.CardID];
        newVoices = [.. from voice in context.VoiceList where voice.IsNew select voice.VoiceId];
        for (var i = 0; i < OndravoNameTextlist.Count; i++) Write(OndravoNameTextlist[i], CharacterOf($"{i + 1}")?.Name);
        UpdateEnableNewIcon();
        UpdateFileColor(0);
        UpdateFrameText();
        context.DisplayChangeAction?.Invoke();
        yield break;
    }

    protected override void OnClickBackButton()
    {
        if (popupCanvasObject.IsActive) OnCloseButton();
        else if (displayTabType != DisplayTabType.None) StartStep(Leave());
        else
        {
            context.CallbackAction?.Invoke(new() { ProfileList = context.ProfileList, VoiceList = context.VoiceList, CardList = context.CardList });
            isPushBackButton = true;
            base.OnClickBackButton();
        }
    }

    /// <summary>Sets a label's text. Without a text id the label is cleared, so that it doesn't keep the previous idol's text.</summary>
    private static void Write(StandardText label, string? textId)
    {
        if (string.IsNullOrEmpty(textId)) label.Text = "";
        else label.SetTextId(textId);
    }

    private CharacterMstStruct? CharacterOf(string id) => context.CharacterMstList.ListData.Find(character => character.CharacterId == id);

    private void OnIdolButton(int id)
    {
        if (!context.ProfileList.Exists(profile => profile.CharacterId == $"{id}")) return;
        selectedId = id;
        StartStep(TransitionIdolFileChara());
    }

    private IEnumerator TransitionIdolFileChara()
    {
        using var input = InputService.Instance.ScopeLock();
        SoundHelper.PlaySeOneShot(SoundUlvoService.Instance, (int)SeId.SePage);
        Fetch();
        UpdateFileColor(colorTime);
        yield return idolFileAnimator.PlayAndWait(closeIdolFileAnimationName);
        idolFileAnimator.Object.Active = false;
        StartStep(UpdateFrameColor());
        displayTabType = DisplayTabType.Profile;
        idolAlbumCharaAnimator.Object.Active = true;
        tabs.SelectedIndex = 0;
        yield return BuildPage();
    }

    /// <summary>Closes the file and returns to the page on which the player selects an idol.</summary>
    private IEnumerator Leave()
    {
        using var input = InputService.Instance.ScopeLock();
        StopVoices();
        selectedId = 0;
        displayTabType = DisplayTabType.None;
        UpdateEnableNewIcon();
        StartStep(UpdateFrameColor());
        UpdateFileColor(colorTime);
        yield return idolAlbumCharaAnimator.PlayAndWait(closeIdolFileAnimationName);
        idolAlbumCharaAnimator.Object.Active = false;
        idolFileAnimator.Object.Active = true;
        yield return idolFileAnimator.WaitForEnd(openIdolFileAnimationName);
    }

    /// <summary>Hides the name plate, changes its text and shows it again.</summary>
    private IEnumerator UpdateFrameColor()
    {
        using var input = InputService.Instance.ScopeLock();
        yield return frameNameAnimator.PlayAndWait(frameNameOutAnimationName);
        UpdateFrameText();
        yield return frameNameAnimator.PlayAndWait(frameNameInAnimationName);
    }

    private void UpdateFrameText() => Write(frameText, selectedId == 0 ? idolSelectFrameTextId : Character?.Name);

    private void UpdateFileColor(float seconds)
    {
        var color = selectedId == 0 ? defaultColor : IdolColor.Of(selectedId);
        foreach (var image in fileImageList)
        {
            var before = image.Color;
            Game.Tweens.Create().Timer(seconds).SetTarget(image.Transform).OnUpdate(share => image.Color = Color.Lerp(before, color, share));
        }
    }

    private void OnNextPager() => StartStep(TurnTo(isNext: true));

    private void OnPrevPager() => StartStep(TurnTo(isNext: false));

    /// <summary>Shows the same page of the next or previous idol's file. The last idol is followed by the first.</summary>
    private IEnumerator TurnTo(bool isNext)
    {
        using var input = InputService.Instance.ScopeLock();
        StopVoices();
        UpdateCharacterId(isNext);
        Fetch();
        StartStep(UpdateFrameColor());
        UpdateFileColor(colorTime);
        SoundHelper.PlaySeOneShot(SoundUlvoService.Instance, (int)SeId.SePage);
        yield return idolAlbumCharaAnimator.PlayAndWait(isNext ? idolFileCharaNextAnimationName : idolFileCharaPrevAnimationName);
        idolAlbumCharaAnimator.Play(idolFileCharaInAnimationName);
        yield return BuildPage();
    }

    private void UpdateCharacterId(bool isNext)
    {
        // Sorted as text, so this works for up to nine idols: "10" would come before "2".
        var ids = context.CharacterMstList.ListData.Select(static character => character.CharacterId).Order(StringComparer.Ordinal).ToList();
        if (ids.Count == 0) return;
        var (min, max) = (int.Parse(ids[0], CultureInfo.InvariantCulture), int.Parse(ids[^1], CultureInfo.InvariantCulture));
        selectedId = isNext ? selectedId + 1 > max ? min : selectedId + 1 : selectedId - 1 < min ? max : selectedId - 1;
    }

    private void OnTab(int tab) => StartStep(TabChangeAnimation((DisplayTabType)(tab + 1)));

    private IEnumerator TabChangeAnimation(DisplayTabType next)
    {
        using var input = InputService.Instance.ScopeLock();
        StopVoices();
        SoundHelper.PlaySeOneShot(SoundUlvoService.Instance, (int)SeId.SePage);
        if (PageOf(displayTabType) is { IsActive: true } page) yield return page.PlayAndWait(idolFileTabChangeAnimationName);
        displayTabType = next;
        yield return BuildPage();
    }

    /// <summary>Starts loading the selected idol's pictures and sounds, while the player reads her profile.</summary>
    private void Fetch()
    {
        fetchedAt = Game.Time.RealNow;
        var id = selectedId;
        foreach (var card in context.CardList.Where(card => card.CharacterId == SelectedKey))
            StartStep(AssetBundleService.Instance.LoadOptionalAssetAsync<Sprite>(PathHelper.MiddleCardIconPath(card.CardID), static _ => { },
                isWanted: () => selectedId == id));
        foreach (var sheet in CardSheets)
            StartStep(BindoraService.Instance.LoadVerdo(BindoraService.Instance.GetVerdoName(sheet), downloadOnly: true, isOptional: true));
    }

    /// <summary>Fills the current page for the selected idol, then plays the animation that makes it visible.</summary>
    private IEnumerator BuildPage()
    {
        var page = PageOf(displayTabType)!;
        foreach (var other in (Animator[])[profileAnimator, voiceListAnimator, cardAlbumAnimator]) other.Object.Active = false;
        page.Object.Active = true;
        imageSelector.SelectedKey = SelectedKey;
        imageSelector.SpriteEnabled = imageSelector.SelectedIndex >= 0;
        Write(comentText, Character?.Comment);
        UpdateTabIcon();
        if (displayTabType == DisplayTabType.Profile) SetProfile();
        else if (displayTabType == DisplayTabType.VoiceList) yield return SetVoiceList();
        else yield return SetCardAlbum();
        page.Play(openPageAnimationName);
    }

    private Animator? PageOf(DisplayTabType tab) => tab switch
    {
        DisplayTabType.Profile => profileAnimator,
        DisplayTabType.VoiceList => voiceListAnimator,
        DisplayTabType.CardAlbum => cardAlbumAnimator,
        _ => null,
    };

    private bool HasNewVoice(string characterId) =>
        context.VoiceList.Exists(voice => voice is { IsNew: true, IsUnlocked: true } && voice.CharacterId == characterId);

    private bool HasNewCard(string characterId) =>
        context.CardList.Exists(card => card is { IsNew: true, IsUnlocked: true } && card.CharacterId == characterId);

    private void UpdateEnableNewIcon()
    {
        for (var i = 0; i < OndravoNewIconList.Count; i++) OndravoNewIconList[i].Active = HasNewVoice($"{i + 1}") || HasNewCard($"{i + 1}");
    }

    private void UpdateTabIcon()
    {
        voiceTabIcon.Active = HasNewVoice(SelectedKey);
        cardTabIcon.Active = HasNewCard(SelectedKey);
    }

    /// <summary>Tells the server which new cards and spoken lines the player has looked at or heard on this screen.</summary>
    private IEnumerator UpdateNewParameter()
    {
        List<string> cards = [.. from card in context.CardList where !card.IsNew && newCards.Contains(card.CardID) select card.CardID];
        List<string> voices = [.. from voice in context.VoiceList where !voice.IsNew && newVoices.Contains(voice.VoiceId) select voice.VoiceId];
        List<Step> requests = [];
        if (cards.Count > 0) requests.Add(APIService.Instance.Send("book/updatecard", new BookCardDisplayUpdateStruct(cards), static _ => { }));
        if (voices.Count > 0) requests.Add(APIService.Instance.Send("book/updatevoice", new BookVoicePlayUpdateStruct(voices), static _ => { }));
        foreach (var request in requests) yield return request;
    }

    public sealed class Context : TivaneViewContext
    {
        public List<BookProfileStruct> ProfileList = [];

        /// <summary>
        /// The spoken lines of all idols. This screen resets <see cref="BookVoiceStruct.IsNew"/> in these records, which the caller sees too.
        /// </summary>
        public List<BookVoiceStruct> VoiceList = [];
        public List<BookCardStruct> CardList = [];
        public CharacterMstList CharacterMstList = new();

        /// <summary>Called while this screen opens, so that the bookshelf below it hides its shelf.</summary>
        public Action? DisplayChangeAction;

        /// <summary>Called when the player leaves this screen by the back button. Gets the lists of profiles, spoken lines and cards.</summary>
        public Action<BookSelectView.CallbackIdolFileParameter>? CallbackAction;

        public override IEnumerator FillSample()
        {
            yield return APIHelper.SendOrFindCacheAsync("userDataCache/charactermst", new CharacterMstList(), list => CharacterMstList = list);
            yield return APIService.Instance.SendAsync("book/collect", new BookTopStruct(),
                books => (ProfileList, VoiceList, CardList) = (books.ProfileList.ListData, books.VoiceList.ListData, books.CardList.ListData));
        }
    }
}
