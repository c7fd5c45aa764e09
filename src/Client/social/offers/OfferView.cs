using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Job offers for the idols: letters on a cork board, and portraits of the idols, from whom the player chooses two for an offer.</summary>
public sealed class OfferView : OverHomeView, IUpdate
{
    private const int OfferCapacity = 10;

    private readonly List<OfferObject> offerObjList = new(OfferCapacity);

    /// <summary>Hidden until the offers have been loaded.</summary>
    [FromScene] private SceneObject offerViewObject = null!;
    [FromScene] private SceneObject container = null!, offerNotSelectedObject = null!, offerSelectedObject = null!;
    [FromScene] private Template offerObject = null!, emptyObject = null!;

    /// <summary>Shows the time until the next offer arrives. Its place in the list is after the last offer.</summary>
    [FromScene] private SceneObject waitingObject = null!;
    [FromScene] private StandardText waitingTime = null!;

    /// <summary>Tells the player to choose an offer, or that there are none.</summary>
    [FromScene] private StandardText hint = null!;
    [FromScene] private OfferCharacterObject[] characterList = [];
    [FromScene] private StandardButton decideButton = null!;
    private OfferCharacterObject? chara1, chara2;
    private OfferStruct selectedOffer = new();

    /// <summary>
    /// Seconds until the next offer arrives. <see cref="totalSeconds"/> is rounded down, and <see cref="prevSeconds"/> is the number that is shown.
    /// </summary>
    private float totalTime;
    private int totalSeconds, prevSeconds;

    /// <summary>While an offer's story is playing, no new offers are requested.</summary>
    private bool isStoryPlaying;

    /// <summary>Path of the music that played before the offer's story.</summary>
    private string music = "";

    /// <summary>Counts down the time until the next offer arrives, then requests the offers again.</summary>
    public void Update()
    {
        if (isStoryPlaying || totalSeconds == 0 || offerObjList.Count == OfferCapacity) return;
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
        // While the board is full, no further offer can arrive.
        waitingObject.Active = offerObjList.Count < OfferCapacity;
        // The list also contains the placeholder for the next offer, for which waitingObject is shown instead of an empty place.
        for (var i = offerList.Count; i < OfferCapacity; i++) emptyObject.Create(container);
        // If the selected offer is still in the new list, it stays selected.
        if (offerObjList.Find(tile => tile.OfferStruct.UserOfferId == selectedOffer.UserOfferId) is { } selected) selected.Select();
        else Release();
    }

    private void ShowTime()
    {
        prevSeconds = totalSeconds;
        waitingTime.SetTextParams($"{totalSeconds / 3600 % 24:00}", $"{totalSeconds / 60 % 60:00}", $"{totalSeconds % 60:00}");
    }

    /// <summary>Deselects the offer and both idols.</summary>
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
        foreach (var portrait in characterList) portrait.IsInvited = IsInvited(portrait);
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

    private bool IsInvited(OfferCharacterObject? portrait) => portrait is not null && selectedOffer.CharacterIdList.Contains(portrait.Id);

    private void UpdateDecideButton() => decideButton.Interactable = IsInvited(chara1) && IsInvited(chara2);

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
        // The server has refused to send the idols, so the shown offers are outdated.
        if (play.StatusCode != StatusCode.OK)
        {
            yield return GetOfferList();
            yield break;
        }
        var story = new ScenarioPlayStruct { CommandList = play.CommandList };
        ScenarioHelper.ScenarioConfirmIfAssetDownload(story, () =>
        {
            (isStoryPlaying, music) = (true, BgmService.Instance.WantedPathName);
            ViewService.Instance.AddView(new ScenarioView.Context { Title = play.Title, ScenarioPlayStruct = story, OnClose = () => StartStep(Refresh()) });
        }, onCancel: null);
    }

    /// <summary>Called when the offer's story has ended: finishes the offer, shows its rewards, and loads the offers again.</summary>
    private IEnumerator Refresh()
    {
        using var input = InputService.Instance.ScopeLock();
        isStoryPlaying = false;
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
