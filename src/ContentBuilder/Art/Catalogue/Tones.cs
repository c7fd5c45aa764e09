using Tivane.Art.Drawing;
using Tivane.Art.Interface;

namespace Tivane.Art.Catalogue;

/// <summary>The enamel colours by the names that files carry.</summary>
internal static class Tones
{
    public static readonly IReadOnlyList<(string Name, Tone Tone)> All = [("blue", Theme.Blue), ("yellow", Theme.Yellow), ("red", Theme.Red), ("mint", Theme.Mint), ("lilac", Theme.Lilac)];
}
