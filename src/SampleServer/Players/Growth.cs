namespace Tivane.SampleServer;

/// <summary>A player's experience and stamina.</summary>
internal sealed class Growth : IHasInitialState, IRevisable, IEssential
{
    private const int SecondsOfHour = 60 * 60;

    public int Exp;

    /// <summary>The player's stamina at the time <see cref="StaminaAt"/>. Since then it has recovered by one point at regular intervals.</summary>
    public int Stamina;
    public long StaminaAt;

    /// <summary>
    /// Earlier values of <see cref="Stamina"/>, each stored by its <see cref="StaminaAt"/>. If the device's clock was wrong, the player continues
    /// with the value that they had when it was right.
    /// </summary>
    public PeriodValues<int> Others = [];

    public void Begin(Player player, Master master, long now) => (Stamina, StaminaAt) = (master.Of<UserRankMstStruct>()[0].MaxStamina, now);

    public void Revise(Player player, Master master, long now)
    {
        // Allows an hour of difference, because devices often correct their clock by some seconds.
        var last = Others.Keys.Append(StaminaAt).Where(at => at <= now + SecondsOfHour).DefaultIfEmpty(now).Max();
        if (last == StaminaAt) return;
        if (!Others.Remove(last, out var stamina)) stamina = Stamina;
        Others.Set(StaminaAt, Stamina);
        (Stamina, StaminaAt) = (stamina, last);
    }

    public UserRankMstStruct RankIn(Master master) => master.Of<UserRankMstStruct>().Last(rank => rank.Exp <= Exp);

    /// <summary>
    /// Returns the current stamina with what has recovered since, and the time at which the recovery of the next point began. Stamina above the
    /// maximum is never reduced.
    /// </summary>
    public (int Stamina, long Since) CurrentStamina(long now, Master master)
    {
        var since = Math.Min(StaminaAt, now);
        var (points, most) = ((now - since) / ConstList.STAMINA_ONE_UP_SECONDS, RankIn(master).MaxStamina);
        return Stamina + points >= most
            ? (Math.Max(Stamina, most), now)
            : (Stamina + (int)points, since + points * ConstList.STAMINA_ONE_UP_SECONDS);
    }

    /// <summary>Adds stamina, even above the maximum; a negative number subtracts it. The recovery of the next point isn't delayed.</summary>
    public void AddStamina(long stamina, long now, Master master)
    {
        var (present, since) = CurrentStamina(now, master);
        if (Calendar.DayOf(StaminaAt) != Calendar.DayOf(now)) Others.Set(StaminaAt, Stamina);
        foreach (var at in Others.Keys.ToList()) Others[at] = Sum(Others[at]);
        (Stamina, StaminaAt) = (Sum(present), since);

        int Sum(int before) => (int)Math.Clamp(before + stamina, 0, ConstList.ITEM_MAX_QUANTITY);
    }
}

/// <summary>The player's rank, experience and stamina, which the client's records call parameters.</summary>
internal sealed class Parameters : Area
{
    public void TakeStamina(int quantity)
    {
        if (Of<Growth>().CurrentStamina(Now, Master).Stamina < quantity) throw new Refusal(Refusal.Unknown, "There is not enough stamina.");
        GiveStamina(-quantity);
    }

    public void GiveStamina(int quantity) => Of<Growth>().AddStamina(quantity, Now, Master);

    /// <summary>
    /// Adds experience, up to the number that the highest rank requires. If a new rank raises the maximum of stamina, a player whose stamina was full
    /// gets the difference.
    /// </summary>
    /// <returns>How much experience was added, which can be less than <paramref name="exp"/>.</returns>
    public int AddExp(int exp)
    {
        var growth = Of<Growth>();
        var added = Math.Clamp(Master.Of<UserRankMstStruct>().Max(static rank => rank.Exp) - growth.Exp, 0, exp);
        var isFull = growth.CurrentStamina(Now, Master).Stamina >= growth.RankIn(Master).MaxStamina;
        growth.Exp += added;
        var missing = growth.RankIn(Master).MaxStamina - growth.CurrentStamina(Now, Master).Stamina;
        if (isFull && missing > 0) GiveStamina(missing);
        return added;
    }

    [Path("userDataCache/userrankmst"), WithMasterData]
    public UserRankMstList Ranks() => new() { ListData = [.. Master.Of<UserRankMstStruct>()] };

    [Path("user/userparameter"), CachedByClient, WithMasterData]
    public UserParameterStruct Parameter()
    {
        var growth = Of<Growth>();
        var rank = growth.RankIn(Master);
        var (stamina, since) = growth.CurrentStamina(Now, Master);
        return new()
        {
            Rank = rank.Rank,
            PreExp = rank.Exp,
            Exp = growth.Exp,
            NextExp = (Master.Of<UserRankMstStruct>().Find($"{rank.Rank + 1}") ?? rank).Exp,
            Stamina = stamina,
            StaminaOneUpDate = $"{since + ConstList.STAMINA_ONE_UP_SECONDS}",
            MaxStamina = rank.MaxStamina,
            MaxFriend = rank.MaxFriend,
        };
    }
}
