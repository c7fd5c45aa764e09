/*
 * Composes the picture in layers on one canvas: DrawShow paints the stage, idols, crowd and lanes,
 * and Draw adds a flash, sample notes and the score display. NoteLesson calls DrawShow, DrawFlash,
 * Put and PutLong itself to build other scenes, so DrawShow has to come first there or it would
 * cover the rest. Lanes.At turns a lane and a depth into a position and a scale, which keeps
 * notes, trails and flashes aligned with the lanes.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Body;
using Tivane.Art.Idols.Head;
using Tivane.Art.Idols.Small;
using Tivane.Art.Interface;
using Tivane.Art.Live;

namespace Tivane.Art.Pictures;

/// <summary>Draws the screen on which a song is played, for the help pages: the stage above, four lanes with notes below.</summary>
public sealed class LiveScreen(SKCanvas canvas)
{
    /// <summary>
    /// Works on the same canvas as the direct calls, so a space opened here also moves what is
    /// drawn straight onto the canvas.
    /// </summary>
    private readonly Painter painter = new(canvas);

    /// <summary>Whether idols dance on the stage and are visible on its video screens.</summary>
    public bool HasIdols { get; init; } = true;

    public void Draw(int stage, int floor)
    {
        DrawShow(stage, floor);
        DrawFlash(0, Flashes.Tap);
        // Sorted by depth, so that a nearer note is drawn over a more distant one.
        foreach (var (kind, lane, depth) in ((NoteKind, int, float)[])[(NoteKind.Tap, 0, 0.4f), (NoteKind.Clap, 2, 0.54f), (NoteKind.Tap, 0, 0.68f), (NoteKind.Glissando, 3, 0.72f), (NoteKind.Tap, 2, 0.82f)])
            Put(kind, lane, depth);
        PutLong(1, 0.9f, 0.42f);
        Display();
    }

    /// <summary>Draws the stage and the lanes, but no notes, score or judgements.</summary>
    public void DrawShow(int stage, int floor)
    {
        Stage.Draw(canvas, stage);
        StageFloor.Draw(canvas, floor);
        if (HasIdols)
        {
            CloseUp(new(36, 128, 236, 282), 1);
            CloseUp(new(1044, 128, 1244, 282), 3);
            Dancers();
        }
        new Crowd(canvas, [.. Cast.All.Select(i => i.Key)], 5).Draw(new(-20, 466, 1300, 716), 7);
        new Lanes(canvas).Draw();
    }

    /// <summary>Draws the flash of light that appears at the target of a lane when the player touches it.</summary>
    public void DrawFlash(int lane, Action<SKCanvas> flash)
    {
        // Depth 1 is the target. The scale is ignored, so flashes have the same size in each lane.
        var (x, y, _) = Lanes.At(lane, 1);
        using var place = painter.Space(SKMatrix.CreateTranslation(x, y));
        // The colour comes from the kind that belongs to the lane, not from the note that is
        // played there.
        new Lights(canvas).Glow(0, 0, 150, 150, Note.ToneOf(Lanes.Kinds[lane]).Light);
        flash(canvas);
    }

    public void Put(NoteKind kind, int lane, float depth) => Put(lane, depth, canvas => Note.Draw(canvas, kind));

    /// <param name="lane">The lane's number, from 0 on the left.</param>
    /// <param name="head">Where the note begins: 0 is the horizon, 1 the target.</param>
    /// <param name="end">Where the note ends and the player lifts the finger.</param>
    public void PutLong(int lane, float head, float end)
    {
        var (near, far) = (Lanes.At(lane, head), Lanes.At(lane, end));
        // The trail narrows with the distance, as its width follows the scale at either end. It is
        // drawn first, so that both end pieces cover its ends, and the head comes last because it
        // is nearest.
        Note.Trail(canvas, new(far.X, far.Y), 62 * far.Scale, new(near.X, near.Y), 62 * near.Scale);
        Put(lane, end, Note.End);
        Put(NoteKind.Long, lane, head);
    }

    private void Put(int lane, float depth, Action<SKCanvas> draw)
    {
        var (x, y, scale) = Lanes.At(lane, depth);
        // Scales around the note's own middle before moving it. The other way round, the position
        // would shrink too: at a scale of 0.5, an x of 640 would become about 358.
        using var _ = painter.Space(SKMatrix.CreateScale(scale * 1.12f, scale * 1.12f).PostConcat(SKMatrix.CreateTranslation(x, y)));
        draw(canvas);
    }

    private void CloseUp(SKRect box, int id)
    {
        var idol = Cast.Of(id);
        using var frame = new SKRoundRect(box, 14, 14);
        using var build = new SKPathBuilder();
        build.AddRoundRect(frame);
        using var edge = build.Detach();
        canvas.Save();
        canvas.ClipRoundRect(frame, SKClipOperation.Intersect, true);
        // Clear fills only the clipped frame here. Without the clip above, it would wipe the whole
        // stage.
        canvas.Clear(Oklch.From(idol.Key).Mix(Oklch.From(new(0x3A, 0x24, 0x84)), 0.55f));
        painter.Glow(box.MidX, box.MidY, 120, 110, idol.Key);
        var figure = new StandingFigure(idol, Poses.Sing);
        using (painter.Space(figure.FaceAt(box.MidX, box.MidY + 14, 0.6f)))
            figure.Draw(canvas, new(Mood.Joyful, EyeState.Open, MouthState.Wide));
        canvas.Restore();
        // Follows Restore, because the clip would cut off the outer half of the glowing edge.
        new Lights(canvas).Tube(edge, Tone.Of(idol.Key).Light, 5);
    }

    private void Dancers()
    {
        // Goes from the outer places to the middle, which is also from back to front: slots 0 and
        // 4 stand 28 units higher than slot 2, slots 1 and 3 14 units higher. Slot 0 is at x = 640
        // - 2 * 118 = 404.
        foreach (var (slot, id) in ((int, int)[])[(0, 6), (4, 4), (1, 9), (3, 7), (2, 1)])
        {
            var x = 640 + (slot - 2) * 118f;
            var y = StageFloor.Feet - MathF.Abs(slot - 2) * 14f;
            var scale = slot == 2 ? 0.4f : 0.35f;
            new Lights(canvas).Glow(x, y, 86, 17, SKColors.White.WithAlpha(200));
            painter.Glow(x, y, 46, 8, new(0x2A, 0x16, 0x62, 190));
            // Lifts the figure by its scaled height, so that its soles rest on y, where the light
            // and the shadow are.
            using var _ = painter.Space(SKMatrix.CreateScale(scale, scale).PostConcat(SKMatrix.CreateTranslation(x, y - SmallFigure.Bottom * scale)));
            var figure = new SmallFigure(Cast.Of(id));
            figure.Draw(canvas, new Dancer(figure).Pose(Motions.Of("dance-2"), slot % 2 * 0.5f), new(Mood.Joyful, slot % 2 == 0 ? EyeState.Open : EyeState.Smiling, MouthState.Wide));
        }
    }

    private void Display()
    {
        var text = new Lettering(canvas);
        var surface = new Surface(canvas);
        surface.Glass(SKRect.Create(28, 20, 390, 84), 30, 244);
        text.Draw("SCORE", 56, 50, 16, Theme.SoftInk, weight: Weight.ExtraBold, spacing: 1);
        text.Draw("684,250", 396, 58, 36, Theme.Ink, SKTextAlign.Right, Weight.ExtraBold, spacing: 0.5f);
        Controls.Gauge(canvas, SKRect.Create(52, 70, 344, 20), 0.74f, Theme.Red);
        // The marks use the gauge's left edge, 52, and width, 344, so B is at about 196. Those
        // below the filled share of 0.74 get a red outline. Change these numbers together with the
        // gauge.
        foreach (var (mark, share) in ((string, float)[])[("B", 0.42f), ("A", 0.66f), ("S", 0.9f)])
            text.Draw(mark, 52 + 344 * share, 87, 18, SKColors.White, SKTextAlign.Center, Weight.ExtraBold, share < 0.74f ? Theme.Red.Line : Theme.SoftInk, 5);

        Judgement.Combo(canvas, 128, 1136, 400);
        using (painter.Space(SKMatrix.CreateTranslation(292, 528))) Judgement.Draw(canvas, JudgementKind.Perfect);

        surface.Glass(SKRect.Create(1202, 22, 54, 54), 27, 244);
        surface.Round(SKRect.Create(1219, 38, 7, 22), 3, Theme.Ink);
        surface.Round(SKRect.Create(1232, 38, 7, 22), 3, Theme.Ink);
    }
}
