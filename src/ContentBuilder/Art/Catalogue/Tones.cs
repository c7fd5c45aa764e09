using Tivane.Art.Drawing;
using Tivane.Art.Interface;

namespace Tivane.Art.Catalogue;

/// <summary>The enamel colours, with the names that they have in the names of picture files.</summary>
internal static class Tones
{
    public static readonly IReadOnlyList<(string Name, Tone Tone)> All = [("blue", Theme.Blue), ("yellow", Theme.Yellow), ("red", Theme.Red), ("mint", Theme.Mint), ("lilac", Theme.Lilac)];
}
