using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>An item that the player has received: picture, quantity, and optional texts.</summary>
public sealed class AcceptItem(Sprite? sprite, int quantity)
{
    public Sprite? sprite = sprite;
    public int quantity = quantity;

    /// <summary>Path of the picture. <see cref="ItemAcceptObject"/> loads the picture from this path if <see cref="sprite"/> is null.</summary>
    public string Picture = "";

    /// <summary>Text ids of the item's name and of the text that says what the item is for. An empty id hides that text.</summary>
    public string Name = "", Description = "";

    /// <summary>
    /// Adds an entry for each of the goods to the list, in the same order, and loads their pictures in parallel. A missing picture is no error.
    /// </summary>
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
        yield return Timeouts.WaitFor(loads);
    }
}
