/*
 * Shows one supporter's name, leader skill, strength and event bonus, and reports a tap to the
 * callback it was given. SetSupporterObject stores the supporter that both the tap and the long
 * press use later, so it has to run first. IsInitialized turns true only after the card picture
 * has loaded, and the supporter screen waits for this on all its rows.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A row with another player who can be selected as supporter, and the card that this player lends.</summary>
public sealed class LiveSelectSupporterObject : Component
{
    [FromScene] private Image leaderIcon = null!;
    [FromScene] private StandardText userNameText = null!, skillNameText = null!, skillEffectText = null!, friendPointText = null!, totalParameterText = null!;

    /// <summary>Visible if the supporter is a friend of the player.</summary>
    [FromScene] private SceneObject supporterIcon = null!;
    [FromScene] private SceneObject eventBonusRoot = null!;
    [FromScene] private StandardText eventBonusText = null!;
    private SupportSelectSupporterStruct supporterStruct = new();
    private Action<SupportSelectSupporterStruct>? onSelect;

    /// <summary>Whether the picture of the supporter's card has finished loading.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>
    /// As an iterator this does nothing until it is started as a step; the supporter screen starts
    /// it on the row itself.
    /// </summary>
    public IEnumerator SetSupporterObject(SupportSelectSupporterStruct supporter, Action<SupportSelectSupporterStruct> onSelect)
    {
        (supporterStruct, this.onSelect) = (supporter, onSelect);
        userNameText.Text = supporter.Nickname;
        skillNameText.TextId = supporter.LeaderSkillName;
        skillEffectText.TextId = supporter.LeaderSkillDescription;
        supporterIcon.Active = supporter.IsFriend;
        friendPointText.SetTextParams(supporter.IsFriend ? ConstList.USE_FRIEND_SUPPORTER_POINT : ConstList.USE_GUEST_SUPPORTER_POINT);
        // The sum of the three attributes, without the event bonus.
        totalParameterText.SetTextParams(supporter.Rock + supporter.Pops + supporter.Ballade);
        // With an empty bonus list the root is hidden. Otherwise bonuses of 1500 and 500, for
        // example, add up to 2000 and are shown as 20.
        eventBonusRoot.Active = supporter.EventBonusList.Count > 0;
        // The server sends each bonus in hundredths of a percent.
        eventBonusText.SetTextParams(supporter.EventBonusList.ListData.Sum(static bonus => bonus.Magnification) / 100);
        yield return leaderIcon.Load(PathHelper.SmallCardIconPath(supporter.CardId));
        IsInitialized = true;
    }

    private void OnClick() => onSelect?.Invoke(supporterStruct);

    private void OnLongPress()
    {
        // The detail pop-up opens only if its scene is available; otherwise a long press does
        // nothing. Its content comes from the stored supporter, so no request is made here.
        if (!ViewProvideService.Instance.HasScene(nameof(OtherUserCardDetailPopupView))) return;
        ViewService.Instance.AddView(new OtherUserCardDetailPopupView.Context
        {
            HeaderTextId = "LiveSelectSupporter008",
            CharacterId = supporterStruct.CharacterId,
            CardId = supporterStruct.CardId,
            CardName = supporterStruct.CardName,
            LeaderSkillName = supporterStruct.LeaderSkillName,
            LeaderSkillDescription = supporterStruct.LeaderSkillDescription,
            Rock = supporterStruct.Rock,
            Pops = supporterStruct.Pops,
            Ballade = supporterStruct.Ballade,
        });
    }
}
