using Tivane.Art.Idols;
using Tivane.Art.Idols.Head;
using Tivane.Art.Idols.Small;

namespace Tivane.Art.Catalogue;

/// <summary>The nine as small figures that stand still, in the size of the home screen, placed by their soles.</summary>
internal static class IdolPictures
{
    private const float Scale = 0.5f, Width = 300, Height = 350;

    public static IEnumerable<Picture> All => Cast.All.Select(idol => new Picture($"Tivane/Common/Image/Idol/{idol.Id}.png", Width, Height, canvas =>
    {
        canvas.Translate(Width / 2, Height);
        canvas.Scale(Scale);
        canvas.Translate(0, -SmallFigure.Bottom);
        var figure = new SmallFigure(idol);
        figure.Draw(canvas, new Dancer(figure).Pose(Motions.Of("idle"), 0), new(Mood.Gentle, EyeState.Open, MouthState.Closed));
    })
    { Atlas = Atlases.Idols, Reach = 20, Pivot = new(0.5f, 0) });
}
