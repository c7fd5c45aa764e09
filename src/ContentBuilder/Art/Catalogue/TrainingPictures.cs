/*
 * Builds the pictures for a path of stepping stones, its signs and roads, and the landscapes
 * around it. The drawing is done by SteppingStone, EnhancementLight, WalkLandscape and Sky; the
 * code here chooses sizes, paths and origins. Stones and their lights both pass through AtStone,
 * which gives them the same size and origin, so that they match when laid over each other. Small
 * pieces share one atlas, while the halo, the cracks and the landscapes are set to Scale 1 without
 * one.
 */
using System.Numerics;
using SkiaSharp;
using Tivane.Art.Pictures;
using Tivane.Art.Scenery;

namespace Tivane.Art.Catalogue;

/// <summary>Pictures for the training of cards: the stones and roads on which a small idol walks, and the landscapes around them.</summary>
internal static class TrainingPictures
{
    private const string Folder = "Tivane/View/IdolMenu/Training/", Atlas = Folder + "Training.atlas";

    /// <summary>
    /// These words are passed to SteppingStone as they are and written in lower case in file names.
    /// Each yields two stones, two signs and a light.
    /// </summary>
    private static readonly string[] kinds = ["Parameter", "Skill", "Story", "Enhance"];

    public static IEnumerable<Picture> All =>
    [
        .. from kind in kinds from isOpen in (bool[])[false, true] select Stone(kind, isOpen),
        .. from kind in kinds from isOpen in (bool[])[false, true] select Sign(kind, isOpen),
        .. from kind in kinds select Light(kind),
        .. from color in (string[])["White", "Black", "Yellow"]
           select new Picture($"{Folder}Image/road_{color.ToLowerInvariant()}.png", 60, 28, (canvas, box) => SteppingStone.DrawRoad(canvas, box, color)) { Atlas = Atlas, Border = new Vector4(18, 0, 18, 0) },
        new($"{Folder}Image/road_light.png", 60, 28, SteppingStone.DrawRoadLight) { Atlas = Atlas, Reach = 6, Border = new Vector4(22, 0, 22, 0) },
        .. from color in (string[])["White", "Black", "Yellow"] select new Picture($"{Folder}Image/step_{color.ToLowerInvariant()}.png", 34, 26, (canvas, box) => SteppingStone.DrawStep(canvas, box, color)) { Atlas = Atlas },
        new($"{Folder}Image/start.png", 120, 90, (canvas, box) =>
        {
            // Uses the size, offset and reach of a common stone. Since "Start" is not among the
            // kinds, it gets no closed version, sign or light.
            canvas.Translate(box.MidX, box.MidY - 6);
            SteppingStone.Draw(canvas, "Start", isOpen: true);
        }) { Atlas = Atlas, Reach = 10 },
        new($"{Folder}Image/goal.png", 220, 220, static (canvas, box) =>
        {
            // The origin is near the lower edge instead of the middle, so the goal is drawn
            // upwards from its foot.
            canvas.Translate(box.MidX, box.Bottom - 14);
            SteppingStone.DrawGoal(canvas);
        }) { Atlas = Atlas },
        new($"{Folder}Image/halo.png", 900, 900, static canvas => Sky.Halo(canvas, 450, 450, 450, 255)) { Scale = 1 },
        .. from stage in (int[])[1, 2, 3] select new Picture($"{Folder}Image/crack_{stage}.png", 400, 600, (canvas, box) => EnhancementLight.DrawCracks(canvas, box, stage)) { Scale = 1 },
        .. from landscape in WalkLandscape.All from layer in WalkLandscape.Layers
           select new Picture($"{Folder}Landscape/{landscape.Name}/{layer.Name}.png", WalkLandscape.Period, layer.Height, canvas => landscape.Draw(canvas, layer)) { Scale = 1 },
    ];

    private static Picture Stone(string kind, bool isOpen) => AtStone(isOpen ? "open" : "closed", kind, canvas => SteppingStone.Draw(canvas, kind, isOpen)) with { Reach = 10 };

    /// <summary>
    /// The reach is 24 instead of a stone's 10, but the size and origin are the same.
    /// </summary>
    private static Picture Light(string kind) => AtStone("light", kind, canvas => SteppingStone.DrawLight(canvas, kind)) with { Reach = 24 };

    private static Picture AtStone(string name, string kind, Action<SKCanvas> draw)
    {
        // The comparison is exact, so the capital letter matters. "Enhance" gets 160 by 116, and
        // any other kind 120 by 90.
        var size = kind == "Enhance" ? new Vector2(160, 116) : new Vector2(120, 90);
        return new($"{Folder}Image/{name}_{kind.ToLowerInvariant()}.png", size.X, size.Y, (canvas, box) =>
        {
            canvas.Translate(box.MidX, box.MidY - 6);
            draw(canvas);
        })
        { Atlas = Atlas };
    }

    /// <summary>
    /// A sign is centred without the upward shift of 6 that the stones have.
    /// </summary>
    private static Picture Sign(string kind, bool isOpen) => new($"{Folder}Image/sign_{(isOpen ? "open" : "closed")}_{kind.ToLowerInvariant()}.png", 70, 50, (canvas, box) =>
    {
        canvas.Translate(box.MidX, box.MidY);
        SteppingStone.DrawSign(canvas, kind, isOpen);
    })
    { Atlas = Atlas };
}
