/*
 * Makes one picture per IconKind value and names it after that value, so renaming an enum member
 * renames its file.
 */
using Tivane.Art.Interface;
using Tivane.Art.Interface.Icons;

namespace Tivane.Art.Catalogue;

internal static class IconPictures
{
    private const float Size = 56;

    public static IEnumerable<Picture> All => Enum.GetValues<IconKind>().Select(kind =>
        new Picture($"Tivane/Common/Image/Icon/{kind}.png", Size, Size, canvas => Icon.Draw(canvas, kind, Size / 2, Size / 2)) { Atlas = Atlases.Interface, Reach = 8 });
}
