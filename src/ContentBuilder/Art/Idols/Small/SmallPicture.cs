using Tivane.Art.Idols.Head;

namespace Tivane.Art.Idols.Small;

/// <summary>
/// A picture of one part of a small figure. Eyes and mouth have one for each expression, forearms a second one with a raised hand, all other parts have
/// a single picture.
/// </summary>
public sealed record SmallPicture(string Name, SmallPart Part, Expression Look = default, bool IsHandUp = false)
{
    public static readonly IReadOnlyList<SmallPicture> All =
    [
        .. from part in Enum.GetValues<SmallPart>() where part is not (SmallPart.Eyes or SmallPart.Mouth)
           from isHandUp in part is SmallPart.ForearmLeft or SmallPart.ForearmRight ? (bool[])[false, true] : [false]
           select new SmallPicture(isHandUp ? $"{part}Up" : $"{part}", part, IsHandUp: isHandUp),
        .. from eyes in Enum.GetValues<SmallEyes>() select new SmallPicture($"Eyes{eyes}", SmallPart.Eyes, eyes.Look()),
        .. from mouth in Enum.GetValues<SmallMouth>() select new SmallPicture($"Mouth{mouth}", SmallPart.Mouth, mouth.Look()),
    ];
}
