using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Something received, with its picture already loaded; none where there is no such picture.</summary>
public sealed class AcceptItem(Sprite? sprite, int quantity)
{
    public Sprite? sprite = sprite;
    public int quantity = quantity;

    /// <summary>Loads the pictures of goods, and adds them in their order.</summary>
    /// <param name="path">Where a thing's picture lies; roads differ in what they go by.</param>
    public static IEnumerator Load(IEnumerable<PresentGoodsStruct> goods, Func<PresentGoodsStruct, string> path, List<AcceptItem> items)
    {
        foreach (var thing in goods)
            yield return AssetBundleService.Instance.LoadAssetAsync<Sprite>(path(thing), sprite => items.Add(new(sprite, thing.Quantity)));
    }
}
