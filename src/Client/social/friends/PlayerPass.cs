using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A stage pass that presents a player: name, rank and comment, the favourite card, and the main unit.</summary>
public sealed class PlayerPass : Component, IViewDidAddHandler
{
    [FromScene] private CommonCharacterCard favorite = null!;

    /// <summary>These components tint parts of the pass in the image colour of the favourite idol.</summary>
    [FromScene] private IdolColor[] colors = [];
    [FromScene] private StandardText nickname = null!, rank = null!, comments = null!, lastLogin = null!;

    /// <summary>The places for the unit's cards, in the order of its slots.</summary>
    [FromScene] private PassCard[] unit = [];

    /// <summary>Plays the entry animation of the pass when the screen has opened. Null in a pop-up, which has an animation of its own.</summary>
    [FromScene] private Animator? hanging;
    private string shownCard = "";

    public string Nickname { set => nickname.Text = value; }

    public string Comments { set => comments.Text = value; }

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        if (hanging is not null) StartStep(Arrive());
        yield break;
    }

    /// <param name="lastLoginAt">Time of the player's last login. If null, no time is shown.</param>
    public void Show(string name, int playerRank, string words, string? lastLoginAt = null)
    {
        (Nickname, Comments) = (name, words);
        rank.SetTextParams(playerRank);
        lastLogin.Object.Active = lastLoginAt is not null;
        lastLogin.SetTextParams(TimeHelper.GetLastLoginDate(lastLoginAt ?? ""));
    }

    /// <summary>Shows the player's favourite card. The step ends when the picture is loaded, or after <see cref="Timeouts.Opening"/>.</summary>
    public IEnumerator ShowFavorite(string cardId, string characterId,
        CommonCharacterCard.CardDecorationType decoration = CommonCharacterCard.CardDecorationType.NoBackground)
    {
        if (int.TryParse(characterId, out var id))
            foreach (var color in colors) color.Show(id);
        if (!APIHelper.IsSettingId(cardId) || cardId == shownCard) yield break;
        shownCard = cardId;
        yield return Timeouts.WaitFor(
            StartStep(favorite.LoadCard(cardId, CommonCharacterCard.CardType.Large, decoration, isSetNative: false)), Timeouts.Opening);
    }

    /// <summary>Shows the cards of the unit. The step ends when all pictures are loaded. Slots without a card stay empty.</summary>
    public IEnumerator ShowUnit(UserDeckStruct? deck, UserCardList cards)
    {
        foreach (var slot in deck?.UserDeckSlotList.ListData ?? [])
            if (APIHelper.IsSettingId(slot.UserCardId) && slot.SlotIndex >= 1 && slot.SlotIndex <= unit.Length)
                unit[slot.SlotIndex - 1].Show(cards.ListData.Find(card => card.UserCardId == slot.UserCardId), slot.SlotIndex == deck!.LearderSlotIndex);
        while (!Array.TrueForAll(unit, static card => card.IsInitialized)) yield return null;
    }

    /// <summary>Removes the placeholders from the texts that are shown before their values are loaded.</summary>
    protected override void OnCreate()
    {
        rank.SetTextParams("");
        lastLogin.SetTextParams("");
    }

    /// <summary>Touches are locked during the animation, because the buttons move with the pass.</summary>
    private IEnumerator Arrive()
    {
        using var input = InputService.Instance.ScopeLock();
        yield return hanging!.PlayAndWait("Arrive");
    }
}
