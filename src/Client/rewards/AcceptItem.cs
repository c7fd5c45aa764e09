using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Something received, with its picture where that is loaded.</summary>
public sealed class AcceptItem(Sprite? sprite, int quantity)
{
    public Sprite? sprite = sprite;
    public int quantity = quantity;

    /// <summary>The path of the picture, for one that is not loaded yet.</summary>
    public string Picture = "";

    /// <summary>Text ids: what it is called, and what it is for. Whoever leaves them empty shows picture and number alone.</summary>
    public string Name = "", Description = "";

    /// <summary>Adds goods in their order, and loads their pictures side by side.</summary>
    public static IEnumerator Load(IEnumerable<PresentGoodsStruct> goods, List<AcceptItem> items)
    {
        var loads = new List<Step>();
        foreach (var thing in goods)
        {
            var item = new AcceptItem(null, thing.Quantity) { Picture = thing.PicturePath, Name = thing.Name, Description = thing.Description };
            items.Add(item);
            loads.Add(AssetBundleService.Instance.StartStep(
                AssetBundleService.Instance.LoadOptionalAssetAsync<Sprite>(thing.PicturePath, sprite => item.sprite = sprite)));
        }
        yield return Patience.WaitFor(loads);
    }
}
