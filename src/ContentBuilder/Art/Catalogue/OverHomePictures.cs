using Tivane.Art.Scenery;

namespace Tivane.Art.Catalogue;

/// <summary>What stands in the room at home, as it is seen from close by.</summary>
internal static class OverHomePictures
{
    public static IEnumerable<Picture> All =>
    [
        new("Tivane/View/Present/box.png", 160, 160, GiftBox.Draw) { Reach = 50, Border = new(60) },
        new("Tivane/View/Present/lid.png", 1108, 548, GiftBox.DrawLid) { Reach = 50, Scale = 1 },
    ];
}
