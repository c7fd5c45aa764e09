using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A row of a ranking: a player with place, name and score.</summary>
public sealed class LiveRankingObject : Component
{
    [FromScene] private Image iconImage = null!;

    /// <summary>The medal for the first <see cref="minUseRankingImage"/> places. All other rows show their place as a number.</summary>
    [FromScene] private ImageSelector rankingImage = null!;
    /// <summary>The place in the ranking, the player's rank (level), and the player's name.</summary>
    [FromScene] private StandardText rankingText = null!, rankText = null!, userNameText = null!;
    [FromScene] private PaddedScore score = null!;

    /// <summary>The background of the row, which highlights the player's own row.</summary>
    [FromScene] private ImageToggle rankingFrameImage = null!;
    [FromScene] private SceneObject myRankingObject = null!;
    [FromScene] private Image scoreFrameImage = null!;
    [FromScene] private int minUseRankingImage = 3;

    /// <summary>The player of this row, whose information a long press opens. Null in the own row of the player who reads the ranking.</summary>
    private RankingUserStruct? rankingStruct;
    private string playMusicId = "";

    /// <summary>Whether the picture of the player's card has finished loading.</summary>
    public bool IsInitialized { get; private set; }

    public void SetRanking(RankingUserStruct user, int place, bool isPlayer, string playMusicId)
    {
        (rankingStruct, this.playMusicId) = (isPlayer ? null : user, playMusicId);
        var hasMedal = place <= minUseRankingImage;
        rankingImage.Object.Active = hasMedal;
        rankingText.Object.Active = !hasMedal;
        if (hasMedal)
        {
            rankingImage.SelectedKey = $"{place}";
            scoreFrameImage.Color = ColorHelper.GetColor(ColorHelper.GetRankingColor(place), 255);
        }
        else rankingText.SetTextId("Ranking004", place);
        Show(isPlayer, user.Rank, user.Nickname, user.Score, user.CardId);
    }

    /// <summary>Shows the player's own row when the player's score isn't among the best.</summary>
    public void SetMyOutRanking(UserStruct player, UserPlaymusicRecordStruct record)
    {
        rankingImage.Object.Active = false;
        rankingText.SetTextId(record.AttainsCount < 1 ? "Ranking007" : "Ranking005");
        Show(isPlayer: true, UserService.Instance.StructCache.Get<UserParameterStruct>()?.Rank ?? 1, player.Nickname, record.MaxScore, player.CardId);
    }

    private void Show(bool isPlayer, int rank, string name, int points, string cardId)
    {
        rankingFrameImage.IsOn = myRankingObject.Active = isPlayer;
        rankText.SetTextParams(rank);
        userNameText.Text = name;
        score.Show(points);
        StartStep(LoadIcon());

        IEnumerator LoadIcon()
        {
            yield return iconImage.Load(PathHelper.SmallCardIconPath(cardId));
            IsInitialized = true;
        }
    }

    private void OnLongPress()
    {
        if (rankingStruct is not null && ViewProvideService.Instance.HasScene(nameof(OtherUserInformationPopupView)))
            ViewService.Instance.AddView(new OtherUserInformationPopupView.Context { RankingUserStruct = rankingStruct, PlayMusicId = playMusicId });
    }
}
