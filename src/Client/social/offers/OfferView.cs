using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Jobs that the idols are asked for: letters on a board of cork, and photographs of those who can be sent.</summary>
public sealed class OfferView : OverHomeView, IUpdate
{
    private const int OfferCapacity = 10;

    private readonly List<OfferObject> offerObjList = new(OfferCapacity);

    /// <summary>Hidden until the letters are there.</summary>
    [FromScene] private SceneObject offerViewObject = null!;
    [FromScene] private SceneObject container = null!, offerNotSelectedObject = null!, offerSelectedObject = null!;
    [FromScene] private Template offerObject = null!, emptyObject = null!;

    /// <summary>Stands behind the last letter until the next one comes.</summary>
    [FromScene] private SceneObject waitingObject = null!;
    [FromScene] private StandardText waitingTime = null!;

    /// <summary>What to do while no letter is chosen, or that there is none.</summary>
    [FromScene] private StandardText hint = null!;
    [FromScene] private OfferCharacterObject[] characterList = [];
    [FromScene] private StandardButton decideButton = null!;
    private OfferCharacterObject? chara1, chara2;
    private OfferStruct selectedOffer = new();
    private float totalTime;
    private int totalSeconds, prevSeconds;

    /// <summary>Two idols have gone; what comes meanwhile is seen when they are back.</summary>
    private bool isAway;

    /// <summary>What played before they went.</summary>
    private string music = "";

    /// <summary>Counts the time until the next letter, and then asks for it.</summary>
    public void Update()
    {
        if (isAway || totalSeconds == 0 || offerObjList.Count == OfferCapacity) return;
        totalTime -= Game.Time.Delta;
        totalSeconds = Math.Max(0, (int)totalTime);
        if (totalSeconds >= prevSeconds) return;
        ShowTime();
        if (totalSeconds == 0) StartStep(GetOfferList());
    }

    protected override IEnumerator Fill(ViewLoadContext viewLoadEvent)
    {
        foreach (var portrait in characterList) portrait.Initialize(OnClickOfferCharacter);
        yield return GetOfferList();
        yield return Appear();
        HelpPage.OpenOnce(FlagType.TUTORIAL_OFFER);
    }

    private IEnumerator GetOfferList()
    {
        yield return APIService.Instance.SendAsync("offer/collect", new OfferList(), list => CreateOffer(list.ListData));
    }

    private void CreateOffer(List<OfferStruct> offerList)
    {
        foreach (var tile in container.Children.Where(tile => tile != waitingObject).ToArray()) tile.Destroy();
        offerObjList.Clear();
        foreach (var offer in offerList)
        {
            if (offer.UserOfferId == LocalNotificationRegisterOffer.WaitingOfferId)
            {
                (totalTime, totalSeconds, prevSeconds) = (offer.WaitingTime, offer.WaitingTime, offer.WaitingTime);
                break;
            }
            offerObjList.Add(offerObject.Create<OfferObject>(container, tile => tile.Initialize(offer, OnClickOffer)));
        }
        hint.SetTextId(offerObjList.Count > 0 ? "Offer003" : "Offer010");
        ShowTime();
        waitingObject.SiblingIndex = container.Children.Count - 1;
        // On a full board there is no place for it.
        waitingObject.Active = offerObjList.Count < OfferCapacity;
        for (var i = offerList.Count; i < OfferCapacity; i++) emptyObject.Create(container);
        // A new letter takes nobody's choice away.
        if (offerObjList.Find(tile => tile.OfferStruct.UserOfferId == selectedOffer.UserOfferId) is { } selected) selected.Select();
        else Release();
    }

    private void ShowTime()
    {
        prevSeconds = totalSeconds;
        waitingTime.SetTextParams($"{totalSeconds / 3600 % 24:00}", $"{totalSeconds / 60 % 60:00}", $"{totalSeconds % 60:00}");
    }

    /// <summary>No letter is chosen, and nobody to be sent.</summary>
    private void Release()
    {
        (selectedOffer, chara1, chara2) = (new(), null, null);
        foreach (var portrait in characterList) portrait.Release();
        offerNotSelectedObject.Active = true;
        offerSelectedObject.Active = false;
        UpdateDecideButton();
    }

    private void OnClickOffer(OfferObject clickObj)
    {
        selectedOffer = clickObj.OfferStruct;
        foreach (var tile in offerObjList)
            if (tile != clickObj) tile.Release();
        clickObj.Select();
        foreach (var portrait in characterList) portrait.IsAsked = IsAsked(portrait);
        offerNotSelectedObject.Active = false;
        offerSelectedObject.Active = true;
        UpdateDecideButton();
    }

    private void OnClickOfferCharacter(OfferCharacterObject clickObj)
    {
        if (clickObj == chara1) (chara1, chara2) = (chara2, null);
        else if (clickObj == chara2) chara2 = null;
        else if (chara1 is null) chara1 = clickObj;
        else chara2 = clickObj;
        foreach (var portrait in characterList) portrait.Release();
        chara1?.Select(1);
        chara2?.Select(2);
        UpdateDecideButton();
    }

    private bool IsAsked(OfferCharacterObject? portrait) => portrait is not null && selectedOffer.CharacterIdList.Contains(portrait.Id);

    private void UpdateDecideButton() => decideButton.Interactable = IsAsked(chara1) && IsAsked(chara2);

    private void OnClickDecideButton() =>
        ViewService.Instance.AddView(new OfferConfirmPopupView.Context
        {
            Offer = selectedOffer,
            Chara1 = chara1!.Id,
            Chara2 = chara2!.Id,
            OnYes = (first, second) => StartStep(OpenScenarioView(first, second)),
        });

    private void OnClickDescription() => HelpPage.Open(FlagType.TUTORIAL_OFFER);

    private IEnumerator OpenScenarioView(string first, string second)
    {
        OfferPlayStruct play = new();
        yield return APIService.Instance.SendAsync("offer/play", new OfferPlayStruct(selectedOffer.UserOfferId, first, second), reply => play = reply);
        // They may stay: the board shows who is still asked for.
        if (play.StatusCode != StatusCode.OK)
        {
            yield return GetOfferList();
            yield break;
        }
        var story = new ScenarioPlayStruct { CommandList = play.CommandList };
        ScenarioHelper.ScenarioConfirmIfAssetDownload(story, () =>
        {
            (isAway, music) = (true, BgmService.Instance.WantedPathName);
            ViewService.Instance.AddView(new ScenarioView.Context { Title = play.Title, ScenarioPlayStruct = story, OnClose = () => StartStep(Refresh()) });
        }, onCancel: null);
    }

    /// <summary>They are back, and bring what the offer pays.</summary>
    private IEnumerator Refresh()
    {
        using var input = InputService.Instance.ScopeLock();
        isAway = false;
        offerViewObject.Active = false;
        if (music.Length > 0 && !BgmService.Instance.Keep(music)) BgmService.Instance.Play(music, true, SoundUlvoBgmPlayer.DefaultFadeMilliSecond);
        var goods = new PresentGoodsList();
        yield return APIService.Instance.SendAsync("offer/finish", new OfferPlayFinishStruct(selectedOffer.UserOfferId),
            reply => goods = reply.Present.PresentGoodsList);
        Release();
        yield return ItemAcceptPopupView.Open(goods.ListData);
        yield return GetOfferList();
        yield return Appear();
    }

    public sealed class Context : OverHomeContext;
}
