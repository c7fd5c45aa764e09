using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Body;
using Tivane.Art.Idols.Head;
using Tivane.Art.Idols.Small;
using Tivane.Art.Interface;

namespace Tivane.Art.Catalogue;

internal static class IdolPictures
{
    private const float Scale = 0.5f, Width = 300, Height = 350;

    /// <summary>Width and height of a portrait.</summary>
    private const float Close = 240;

    /// <summary>Width and height of the round pictures in rows and lists.</summary>
    private const float Small = 64;

    /// <summary>
    /// Pictures of the idols for many screens. Those that notices, errors and the menu may need at any time are in the texture of the interface.
    /// Otherwise the texture with all idols would have to stay in memory.
    /// </summary>
    public static IEnumerable<Picture> All =>
    [
        .. Cast.All.SelectMany(idol => (Picture[])[idol.Id == 1 ? Standing(idol) with { Atlas = Atlases.Interface } : Standing(idol), Portrait(idol), Face(idol)]),
        Sorry(Cast.Of(1)) with { Atlas = Atlases.Interface },
    ];

    /// <summary>Returns a small figure that stands still, in the size of the home screen. Its pivot is between the soles.</summary>
    public static Picture Standing(Idol idol) => Figure($"{idol.Id}", idol, static _ => { }, new(Mood.Gentle, EyeState.Open, MouthState.Closed));

    /// <summary>Returns a small figure that apologises with folded hands, for error messages.</summary>
    private static Picture Sorry(Idol idol) => Figure("sorry", idol, static pose =>
    {
        (pose[Joint.ShoulderLeft], pose[Joint.ElbowLeft]) = (22, -122);
        (pose[Joint.ShoulderRight], pose[Joint.ElbowRight]) = (-22, 122);
        (pose[Joint.Chest], pose[Joint.Neck]) = (-3, -11);
    }, new(Mood.Worried, EyeState.Closed, MouthState.Small));

    private static Picture Figure(string name, Idol idol, Action<SmallPose> change, Expression expression) => new($"Tivane/Common/Image/Idol/{name}.png", Width, Height, canvas =>
    {
        canvas.Translate(Width / 2, Height);
        canvas.Scale(Scale);
        canvas.Translate(0, -SmallFigure.Bottom);
        var figure = new SmallFigure(idol);
        var pose = new Dancer(figure).Pose(Motions.Of("idle"), 0);
        change(pose);
        figure.Draw(canvas, pose, expression);
    })
    { Atlas = Atlases.Idols, Reach = 20, Pivot = new(0.5f, 0) };

    /// <summary>Returns an idol's head on a transparent background. Scenes clip the portrait with a mask.</summary>
    private static Picture Portrait(Idol idol) => new($"Tivane/Common/Image/Portrait/{idol.Id}.png", Close, Close, canvas =>
    {
        canvas.ClipRect(new(0, 0, Close, Close));
        new StandingFigure(idol, Poses.Proud).DrawAt(canvas, Close / 2, Close * 0.62f, 0.8f, new(Mood.Joyful, EyeState.Open, MouthState.Open));
    })
    { Atlas = Atlases.Idols };

    /// <summary>Returns an idol's face on her colour, in a white rim.</summary>
    private static Picture Face(Idol idol) => new($"Tivane/Common/Image/Face/{idol.Id}.png", Small, Small, (canvas, box) =>
    {
        var surface = new Surface(canvas);
        var tone = Tone.Of(idol.Key);
        surface.Shadow(box, Small / 2, 2, 3, 70);
        surface.Round(box, Small / 2, SKColors.White);
        var inner = Surface.Inset(box, 3);
        surface.Round(inner, inner.Width / 2, tone.Light, Surface.Mix(tone.Light, tone.Base, 0.6f));
        using var round = new SKRoundRect(inner, inner.Width / 2, inner.Width / 2);
        canvas.Save();
        canvas.ClipRoundRect(round, SKClipOperation.Intersect, true);
        new StandingFigure(idol, Poses.Proud).DrawAt(canvas, box.MidX, box.MidY + 5, 0.22f, new(Mood.Gentle, EyeState.Open, MouthState.Open));
        canvas.Restore();
    })
    { Atlas = Atlases.Interface, Reach = 8 };
}
