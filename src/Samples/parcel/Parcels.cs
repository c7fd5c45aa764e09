namespace Tivane.SampleServer;

/// <summary>A row of what somebody leaves at the door.</summary>
internal sealed class Parcel
{
    public string ParcelId = "";
    public List<Gift> Goods = [];
}

/// <summary>The days whose parcels a player has opened.</summary>
internal sealed class OpenedParcel
{
    public Turns<bool> Days = [];
}

internal sealed class Parcels : Area
{
    private bool IsOpened => Of<OpenedParcel>().Days.ContainsKey(Calendar.DayOf(Now));

    [Path("parcel/collect")]
    public ParcelStruct Collect() => new() { IsOpened = IsOpened };

    /// <summary>Brings nothing the second time, also when the first answer was lost.</summary>
    [Path("parcel/open")]
    public ParcelStruct Open()
    {
        if (IsOpened) return Collect();
        var (parcels, day) = (Master.Of<Parcel>(), Calendar.DayOf(Now));
        var parcel = parcels[(int)(day % parcels.Count)];
        Of<OpenedParcel>().Days.Keep(day, true);
        parcel.Goods.GiveTo(Call.Player, Master);
        return new() { IsOpened = true, Goods = parcel.Goods.Show(Master) };
    }
}
