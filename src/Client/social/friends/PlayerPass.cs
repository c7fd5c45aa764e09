using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A player as everybody sees him: his stage pass, with the idol whom he likes best and his unit.</summary>
public sealed class PlayerPass : Component, IViewDidAddHandler
{
    [FromScene] private CommonCharacterCard favorite = null!;

    /// <summary>They take the colour of the favourite.</summary>
    [FromScene] private IdolColor[] colors = [];
    [FromScene] private StandardText nickname = null!, rank = null!, comments = null!, lastLogin = null!;

    /// <summary>There is room for a card in each of them.</summary>
    [FromScene] private PassCard[] unit = [];

    /// <summary>Lets it come down when the screen is there; in a pop-up it comes with that.</summary>
    [FromScene] private Animator? hanging;
    private string shownCard = "";

    public string Nickname { set => nickname.Text = value; }

    public string Comments { set => comments.Text = value; }

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        if (hanging is not null) StartStep(Arrive());
        yield break;
    }

    /// <param name="lastLoginAt">Nothing where it is not told.</param>
    public void Show(string name, int playerRank, string words, string? lastLoginAt = null)
    {
        (Nickname, Comments) = (name, words);
        rank.SetTextParams(playerRank);
        lastLogin.Object.Active = lastLoginAt is not null;
        lastLogin.SetTextParams(TimeHelper.GetLastLoginDate(lastLoginAt ?? ""));
    }

    /// <summary>Ends when she is there, or after <see cref="Patience.Opening"/>.</summary>
    public IEnumerator ShowFavorite(string cardId, string characterId,
        CommonCharacterCard.CardDecorationType decoration = CommonCharacterCard.CardDecorationType.NoBackground)
    {
        if (int.TryParse(characterId, out var id))
            foreach (var color in colors) color.Show(id);
        if (!APIHelper.IsSettingId(cardId) || cardId == shownCard) yield break;
        shownCard = cardId;
        yield return Patience.WaitFor(
            StartStep(favorite.LoadCard(cardId, CommonCharacterCard.CardType.Large, decoration, isSetNative: false)), Patience.Opening);
    }

    /// <summary>Ends when all cards are there. Places that nobody has stay empty.</summary>
    public IEnumerator ShowUnit(UserDeckStruct? deck, UserCardList cards)
    {
        foreach (var slot in deck?.UserDeckSlotList.ListData ?? [])
            if (APIHelper.IsSettingId(slot.UserCardId) && slot.SlotIndex >= 1 && slot.SlotIndex <= unit.Length)
                unit[slot.SlotIndex - 1].Show(cards.ListData.Find(card => card.UserCardId == slot.UserCardId), slot.SlotIndex == deck!.LearderSlotIndex);
        while (!Array.TrueForAll(unit, static card => card.IsInitialized)) yield return null;
    }

    /// <summary>Before anything is known, no text shows where a value will stand.</summary>
    protected override void OnCreate()
    {
        rank.SetTextParams("");
        lastLogin.SetTextParams("");
    }

    /// <summary>Nobody hits what is still on its way.</summary>
    private IEnumerator Arrive()
    {
        using var input = InputService.Instance.ScopeLock();
        yield return hanging!.PlayAndWait("Arrive");
    }
}
