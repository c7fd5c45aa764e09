namespace Tivane.SampleServer;

/// <summary>The day whose parcel a player has opened last.</summary>
internal sealed class OpenedParcel
{
    public long Day;
}

internal sealed class Parcels : Area
{
    private static readonly Gift[] inside = [new("7", 3), new("100103", 1)];

    private bool IsOpened => Of<OpenedParcel>().Day == Visits.DayOf(Now);

    [Path("parcel/collect")]
    public ParcelStruct Collect() => new() { IsOpened = IsOpened };

    /// <summary>Brings nothing the second time, also when the first answer was lost.</summary>
    [Path("parcel/open")]
    public ParcelStruct Open()
    {
        if (IsOpened) return Collect();
        Of<OpenedParcel>().Day = Visits.DayOf(Now);
        foreach (var gift in inside) gift.GiveTo(Call.Player, Master);
        return new() { IsOpened = true, Goods = new() { ListData = [.. inside.Select(gift => gift.Show(Master))] } };
    }
}
