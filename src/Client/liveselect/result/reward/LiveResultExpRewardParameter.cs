using System.Collections;

namespace Tivane;

/// <summary>
/// Counts up the player's experience points after a song, with the progress to the next rank. Opens a pop-up if the player has reached a new rank.
/// </summary>
public sealed class LiveResultExpRewardParameter : LiveResultRewardParameter
{
    /// <summary>The progress from the current rank to the next one, in percent.</summary>
    [FromScene] private Gauge expGauge = null!;
    [FromScene] private StandardText rankText = null!, nextExpText = null!;

    /// <summary>All player ranks, the lowest first. Each contains the experience points from which it begins.</summary>
    private List<UserRankMstStruct> ranks = [];
    private UserParameterStruct parameterStruct = new();

    /// <summary>The last player rank for which the rank-up pop-up has been shown; at first the rank before the song.</summary>
    private int announcedRank;
    private bool isRankMax;

    /// <param name="parameter">The player's rank and experience after the song.</param>
    /// <param name="rankUp">The player's rank before and after the song.</param>
    /// <param name="add">The experience points earned with the song.</param>
    public void SetExpParameter(UserParameterStruct parameter, RankUpStruct rankUp, int add)
    {
        ranks = [.. UserService.Instance.StructCache.Get<UserRankMstList>()!.ListData.OrderBy(static rank => rank.Rank)];
        (parameterStruct, announcedRank) = (parameter, rankUp.Rank);
        (expGauge.MinValue, expGauge.MaxValue) = (0, 100);
        var before = parameter.Exp - add;
        isRankMax = before >= ranks[^1].Exp;
        // The count ends at the points of the highest rank. Points beyond that aren't animated.
        SetParameter(before, isRankMax ? add : Math.Min(add, ranks[^1].Exp - before));
    }

    public override IEnumerator TransitionParameter()
    {
        if (isRankMax) yield break;
        yield return base.TransitionParameter();
        yield return OpenRankupPopup();
    }

    /// <summary>Shows the final value at once. If the player has reached a new rank, the pop-up still opens.</summary>
    public IEnumerator SkipParameter()
    {
        UpdateParameter();
        yield return OpenRankupPopup();
    }

    /// <summary>
    /// Shows rank and progress for the given experience points. The rank is looked up anew each time, as a slow frame can skip whole ranks.
    /// </summary>
    protected override void Show(int value)
    {
        base.Show(value);
        var place = Math.Max(0, ranks.FindLastIndex(rank => rank.Exp <= value));
        var next = ranks[Math.Min(place + 1, ranks.Count - 1)];
        expGauge.NowValue = next == ranks[place] ? expGauge.MaxValue : MathHelper.GetPercentage(ranks[place].Exp, next.Exp, value);
        rankText.SetTextParams(ranks[place].Rank);
        nextExpText.SetTextId(next == ranks[place] ? "LiveResult033" : "LiveResult008", next.Exp);
    }

    private IEnumerator OpenRankupPopup()
    {
        var count = parameterStruct.Rank - announcedRank;
        if (count <= 0) yield break;
        announcedRank = parameterStruct.Rank;
        yield return ResultPopup.Show(onClose => new LiveResultRankupPopupView.Context { RankupCount = count, OnClose = onClose });
    }
}
