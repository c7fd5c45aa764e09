namespace Tivane.SampleServer;

/// <summary>A row of the server's table of parcels: the goods that one parcel contains.</summary>
internal sealed class Parcel
{
    public string ParcelId = "";
    public List<Gift> Goods = [];
}

/// <summary>The days on which a player has opened the parcel. Stored with the player's data on the server.</summary>
internal sealed class OpenedParcel
{
    public PeriodValues<bool> Days = [];
}

internal sealed class Parcels : Area
{
    private bool IsOpened => Of<OpenedParcel>().Days.ContainsKey(Calendar.DayOf(Now));

    [Path("parcel/collect")]
    public ParcelStruct Collect() => new() { IsOpened = IsOpened };

    /// <summary>
    /// Opens today's parcel and gives its goods to the player. A second call on the same day gives nothing, even if the first reply was lost.
    /// </summary>
    [Path("parcel/open")]
    public ParcelStruct Open()
    {
        if (IsOpened) return Collect();
        var (parcels, day) = (Master.Of<Parcel>(), Calendar.DayOf(Now));
        var parcel = parcels[(int)(day % parcels.Count)];
        Of<OpenedParcel>().Days.Set(day, true);
        parcel.Goods.GiveTo(Call.Player, Master);
        return new() { IsOpened = true, Goods = parcel.Goods.Show(Master) };
    }
}
