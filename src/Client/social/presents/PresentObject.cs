using System.Globalization;

namespace Tivane;

/// <summary>A row of the box: a thing with the words on it. The number of anything but items shows in no row.</summary>
public abstract class PresentObject : Component
{
    [FromScene] private Image icon = null!;
    [FromScene] private StandardText description = null!, quantity = null!;

    protected void Show(PresentGoodsStruct goods, string words)
    {
        icon.Load(goods.PicturePath);
        description.SetTextParams(words);
        quantity.SetTextParams(goods.Quantity);
        quantity.Object.Parent!.Active = goods.Type == PresentType.Item;
    }

    protected static string WriteDay(DateTime day) => day.ToString("yyyy/MM/dd", CultureInfo.InvariantCulture);

    /// <summary>A date that is none, or lies beyond all time, is not shown.</summary>
    protected static void ShowDate(StandardText text, string unixTime, Func<DateTime, string> write)
    {
        var date = TimeHelper.ToDateTime(unixTime);
        text.Object.Parent!.Active = date is not null;
        if (date is { } day) text.SetTextParams(write(day));
    }
}
