namespace Tivane;

/// <summary>Base of the rows in the present box: picture and description of a present. A quantity is shown only for items.</summary>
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

    /// <summary>Shows a date, or hides the text if there is no date or it means "never".</summary>
    protected static void ShowDate(StandardText text, string unixTime, Func<DateTime, string> write)
    {
        var date = TimeHelper.ToDateTime(unixTime);
        text.Object.Parent!.Active = date is not null;
        if (date is { } day) text.SetTextParams(write(day));
    }
}
