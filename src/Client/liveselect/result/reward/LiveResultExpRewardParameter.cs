using System.Collections;

namespace Tivane;

/// <summary>The player's experience on its way to the next rank, and beyond.</summary>
public sealed class LiveResultExpRewardParameter : LiveResultRewardParameter
{
    /// <summary>In percent of the way from rank to rank.</summary>
    [FromScene] private Gauge expGauge = null!;
    [FromScene] private StandardText rankText = null!, nextExpText = null!;

    private List<UserRankMstStruct> ranks = [];
    private UserParameterStruct parameterStruct = new();

    /// <summary>The last rank that the player has been told of.</summary>
    private int toldRank;
    private bool isRankMax;

    /// <param name="parameter">The player after the live.</param>
    /// <param name="rankUp">His ranks before and after it.</param>
    /// <param name="add">The experience that it brought.</param>
    public void SetExpParameter(UserParameterStruct parameter, RankUpStruct rankUp, int add)
    {
        ranks = [.. UserService.Instance.StructCache.Get<UserRankMstList>()!.ListData.OrderBy(static rank => rank.Rank)];
        (parameterStruct, toldRank) = (parameter, rankUp.Rank);
        (expGauge.MinValue, expGauge.MaxValue) = (0, 100);
        var before = parameter.Exp - add;
        isRankMax = before >= ranks[^1].Exp;
        // Beyond the highest rank there is nothing to count.
        SetParameter(before, isRankMax ? add : Math.Min(add, ranks[^1].Exp - before));
    }

    public override IEnumerator TransitionParameter()
    {
        if (isRankMax) yield break;
        yield return base.TransitionParameter();
        yield return OpenRankupPopup();
    }

    /// <summary>Shows the end at once, and tells what has not been told yet.</summary>
    public IEnumerator SkipParameter()
    {
        UpdateParameter();
        yield return OpenRankupPopup();
    }

    /// <summary>Rank and gauge follow the number, however far it jumps from one frame to the next.</summary>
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
        var count = parameterStruct.Rank - toldRank;
        if (count <= 0) yield break;
        toldRank = parameterStruct.Rank;
        yield return Announcing.Show(onClose => new LiveResultRankupPopupView.Context { RankupCount = count, OnClose = onClose });
    }
}
