namespace Tivane.SampleServer;

/// <summary>A player's experience and stamina.</summary>
internal sealed class Growth : IBegins, IAges
{
    public int Exp;

    /// <summary>The stamina that he had at some time; since then it has grown by itself.</summary>
    public int Stamina;
    public long StaminaAt;

    public void Begin(Master master, long now) => (Stamina, StaminaAt) = (master.Of<UserRankMstStruct>()[0].MaxStamina, now);

    /// <summary>It was kept while the clock was ahead.</summary>
    public void Revise(Player player, Master master, long now) => StaminaAt = Math.Min(StaminaAt, now);
}

internal sealed class Parameters : Area
{
    /// <summary>What has grown by itself so far is counted in, and the next point comes when it would have come anyway.</summary>
    public void TakeStamina(int quantity)
    {
        var present = Parameter();
        if (present.Stamina < quantity) throw new Refusal(Refusal.Unknown, "There is not enough stamina.");
        var growth = Of<Growth>();
        growth.Stamina = present.Stamina - quantity;
        growth.StaminaAt = long.Parse(present.StaminaOneUpDate) - ConstList.STAMINA_ONE_UP_SECONDS;
    }

    /// <summary>More than the maximum is fine.</summary>
    public void GiveStamina(int quantity) => TakeStamina(-quantity);

    /// <summary>Nobody learns more than the highest rank takes.</summary>
    /// <returns>What was learned.</returns>
    public int Learn(int exp)
    {
        var growth = Of<Growth>();
        var learned = Math.Clamp(Master.Of<UserRankMstStruct>().Max(static rank => rank.Exp) - growth.Exp, 0, exp);
        growth.Exp += learned;
        return learned;
    }

    [Path("userDataCache/userrankmst")]
    public UserRankMstList Ranks() => new() { ListData = [.. Master.Of<UserRankMstStruct>()] };

    [Path("user/userparameter"), Kept]
    public UserParameterStruct Parameter()
    {
        var growth = Of<Growth>();
        var ranks = Master.Of<UserRankMstStruct>();
        var rank = ranks.Last(rank => rank.Exp <= growth.Exp);
        var points = (Now - growth.StaminaAt) / ConstList.STAMINA_ONE_UP_SECONDS;
        var isFull = growth.Stamina + points >= rank.MaxStamina;
        var since = isFull ? Now : growth.StaminaAt + points * ConstList.STAMINA_ONE_UP_SECONDS;
        return new()
        {
            Rank = rank.Rank,
            PreExp = rank.Exp,
            Exp = growth.Exp,
            NextExp = (ranks.Find($"{rank.Rank + 1}") ?? rank).Exp,
            // What was given on top of the maximum stays.
            Stamina = isFull ? Math.Max(growth.Stamina, rank.MaxStamina) : growth.Stamina + (int)points,
            StaminaOneUpDate = $"{since + ConstList.STAMINA_ONE_UP_SECONDS}",
            MaxStamina = rank.MaxStamina,
            MaxFriend = rank.MaxFriend,
        };
    }
}
