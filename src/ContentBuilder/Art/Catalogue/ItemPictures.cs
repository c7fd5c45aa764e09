using Tivane.Art.Pictures;

namespace Tivane.Art.Catalogue;

/// <summary>Icons of all items and currencies that a player can have, named by the item's id.</summary>
internal static class ItemPictures
{
    public static IEnumerable<Picture> All => Item.All.Select(static kind =>
        new Picture($"Tivane/Item/Frame/{(int)kind}.png", Item.Size, Item.Size, canvas => Item.Draw(canvas, kind)) { Atlas = Atlases.Items });
}
