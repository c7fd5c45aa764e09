/*
 * Draws quads and letters through one Batch and compares single pixels, as hex strings, with
 * expected colours. Most tests hand their drawing calls to Draw, which runs them on a black render
 * target of its own and reads the places back through At. Fill turns a rectangle in clip space
 * into the four corners that Batch.Quads hands out, while the letter tests write the corners from
 * Batch.Glyphs themselves. The others call Begin and End directly, because they check draw counts,
 * textures on the device, errors or drawing into the window.
 */
using System.Numerics;

namespace Tivane.Tests.Drawing;

/// <summary>Draws into small render targets and checks single pixels, whose positions are relative to the upper left corner.</summary>
public sealed class BatchTests : IDisposable
{
    /// <summary>
    /// Side of the window and of the square targets in pixels, and the row length At relies on. One
    /// pixel is 2 / 40 = 0.05 wide in clip space. The tests' fixed places, such as (35, 5), and the
    /// stroke centre 19.5 in the letter tests fit only this size.
    /// </summary>
    private const int Size = 40;

    private readonly GameWindow window = new("Test", Size, Size, isUnseen: true);
    private readonly Batch batch;

    /// <summary>
    /// The window's initialiser runs before this constructor, so its device exists here. xUnit
    /// creates a new instance for each test case, so no batch state passes from one case to the
    /// next.
    /// </summary>
    public BatchTests() => batch = new(window.Device);

    public void Dispose() => window.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Pictures_are_upright_in_the_window_and_in_a_render_target(bool throughTarget)
    {
        // The bytes are red and green in the first row, blue and white in the second. With
        // smoothing off, each texel fills a plain quarter, so a flipped picture would swap the
        // expected colours.
        var picture = new Texture(2, 2, TextureFormat.Rgba, [255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 255, 255, 255, 255, 255, 255]) { Smooth = false };
        var shown = picture;
        if (throughTarget)
        {
            var target = new RenderTarget(8, 8, samples: 4, isSmooth: false);
            batch.Begin(target, 0, 0, 8, 8);
            Fill(-1, -1, 1, 1, Color.White, picture);
            batch.End();
            shown = target.Texture;
        }
        batch.Begin(null, 0, 0, Size, Size);
        batch.Clear(Color.Black);
        Fill(-1, -1, 1, 1, Color.White, shown);
        // The quads for the window are flushed before its pixels are read.
        batch.Flush();
        var pixels = batch.ReadPixels(null, 0, 0, Size, Size);
        Assert.Equal(["FF0000", "00FF00", "0000FF", "FFFFFF"], new[] { (5, 5), (35, 5), (5, 35), (35, 35) }.Select(at => At(pixels, at.Item1, at.Item2)));
    }

    [Fact]
    public void Blend_modes_cover_add_or_multiply_colours()
    {
        // Upper left: red under black with alpha 0.6 keeps 0.4, which is 66. Upper right: the same
        // 66, with full green added. Lower left: red times (0.5, 0.5, 1) gives 80, then half green
        // is added. Lower right: only the first red quad.
        Assert.Equal(["660000", "66FF00", "808000", "FF0000"], Draw(() =>
        {
            Fill(-1, -1, 1, 1, new(1, 0, 0));
            Fill(-1, 0, 0, 1, new(0, 0, 0, 0.6f));
            Fill(0, 0, 1, 1, new(0, 0, 0, 0.6f));
            Fill(0, 0, 1, 1, new(0, 1, 0), look: new() { Blend = Blend.Add });
            Fill(-1, -1, 0, 0, new(0.5f, 0.5f, 1), look: new() { Blend = Blend.Multiply });
            Fill(-1, -1, 0, 0, new(0, 0.5f, 0), look: new() { Blend = Blend.Add });
        }, (5, 5), (35, 5), (5, 35), (35, 35)));
    }

    [Fact]
    public void Nested_clips_and_masks_hide_everything_outside_any_of_them()
    {
        // Each black place is excluded by just one of the four limits: (12, 15) by the second
        // mask, (20, 5) by the first mask, whose top at 0.5 is row 10, and (35, 15) by the first
        // clip, which ends at x = 30. The place (2, 38) shows that the pops lift all limits again.
        Assert.Equal(["000000", "FFFFFF", "000000", "000000", "0000FF"], Draw(() =>
        {
            batch.PushClip(0, 0, 30, Size);
            // Clips count y from the lower edge: 20 and above means rows 0 to 19 from the top,
            // which include the white place in row 15.
            batch.PushClip(10, 20, Size, Size);
            batch.BeginMask();
            Fill(-1, -1, 1, 0.5f, Color.White);
            batch.EndMask();
            batch.BeginMask();
            Fill(-0.25f, -1, 1, 1, Color.White);
            // Drawn into the mask with an alpha of only 0.3, this part must not count as covered,
            // so (12, 15) stays black.
            Fill(-1, -1, -0.25f, 1, new(1, 1, 1, 0.3f));
            batch.EndMask();
            Fill(-1, -1, 1, 1, Color.White);
            batch.PopMask();
            batch.PopMask();
            batch.PopClip();
            batch.PopClip();
            Fill(-1, -1, -0.75f, -0.75f, new(0, 0, 1));
        }, (12, 15), (20, 15), (20, 5), (35, 15), (2, 38)));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(1.5f)]
    [InlineData(2)]
    [InlineData(2.5f)]
    [InlineData(3)]
    [InlineData(5)]
    [InlineData(8)]
    public void A_picture_stays_sharp_down_to_half_its_size_and_is_averaged_below(float reduction)
    {
        var side = (int)(Size * reduction);
        // Black and white lines, each one pixel wide: without averaging, every pixel on the screen would be either black or white.
        var pixels = new byte[side * side * 4];
        // Alpha is 255 everywhere. The column, i / 4 % side, decides the colour: even columns are
        // white and odd ones black.
        for (var i = 0; i < pixels.Length; i++) pixels[i] = i % 4 == 3 || i / 4 % side % 2 == 0 ? (byte)255 : (byte)0;
        string[] Show(int halvings)
        {
            using var picture = new Texture(side, side, TextureFormat.Rgba, pixels) { MipmapCount = halvings };
            return Draw(() => Fill(-1, -1, 1, 1, Color.White, picture), [.. Enumerable.Range(0, Size).Select(static x => (x, 20))]);
        }
        var shown = Show(Texture.LoadedMipmapCount);
        // Up to a reduction of 2 the result must equal that of the same picture without mipmaps.
        // Above it, equal shares of black and white must average to 80 in every pixel.
        if (reduction <= 2) Assert.Equal(Show(0), shown);
        else Assert.All(shown, static pixel => Assert.Equal("808080", pixel));
    }

    [Fact]
    public void A_quad_keeps_the_material_values_from_the_time_of_its_drawing_call()
    {
        var look = new Material("uniform float share = 0.5; vec4 paint() { return vec4(vec3(share), 1.0); }");
        Assert.Equal(["808080", "FFFFFF", "000000"], Draw(() =>
        {
            // All three quads use the same material object, and its value changes between them
            // without a flush. The first one gets the shader's default of 0.5, which is 80.
            Fill(-1, -1, 0, 1, Color.White, look: look);
            look.Set("share", 1);
            Fill(0, 0, 1, 1, Color.White, look: look);
            look.Set("share", 0);
            Fill(0, -1, 1, 0, Color.White, look: look);
        }, (5, 5), (35, 5), (35, 35)));
        Assert.Contains("share", Assert.Throws<ArgumentException>(() => look.Set("shares", 1)).Message);
    }

    [Fact]
    public void An_unfinished_mask_or_clip_does_not_affect_the_next_drawing()
    {
        // This drawing is left open with an empty clip and a mask that has not ended. The Begin
        // inside Draw must drop both: the white pixel proves it for drawing, and the two
        // exceptions prove that nothing is left to pop.
        batch.Begin(null, 0, 0, Size, Size);
        batch.PushClip(0, 0, 0, 0);
        batch.BeginMask();
        Fill(-1, -1, 1, 1, Color.White);
        Assert.Equal(["FFFFFF"], Draw(() => Fill(-1, -1, 1, 1, Color.White), (5, 5)));
        Assert.Contains("PushClip", Assert.Throws<InvalidOperationException>(batch.PopClip).Message);
        Assert.Contains("BeginMask", Assert.Throws<InvalidOperationException>(batch.PopMask).Message);
    }

    [Fact]
    public void Light_added_to_a_transparent_render_target_is_still_added_when_the_target_is_shown()
    {
        using var glow = new RenderTarget(Size, Size);
        batch.Begin(glow, 0, 0, Size, Size);
        // Adding must leave the target's alpha at 0. If it became 1, the red would cover the blue
        // below it and give FF0000 instead of FF00FF.
        Fill(-1, -1, 1, 1, new(1, 0, 0), look: new() { Blend = Blend.Add });
        Assert.Equal(["FF00FF"], Draw(() =>
        {
            Fill(-1, -1, 1, 1, new(0, 0, 1));
            Fill(-1, -1, 1, 1, Color.White, glow.Texture);
        }, (5, 5)));
    }

    [Fact]
    public void Drawing_a_render_target_into_itself_is_refused()
    {
        using var target = new RenderTarget(Size, Size);
        batch.Begin(target, 0, 0, Size, Size);
        Assert.Contains("second", Assert.Throws<InvalidOperationException>(() => Fill(-1, -1, 1, 1, Color.White, target.Texture)).Message);
    }

    [Fact]
    public void A_texture_disposed_in_the_middle_of_a_frame_is_still_shown_in_it()
    {
        var picture = new Texture(1, 1, TextureFormat.Rgba, [255, 0, 0, 255]);
        Assert.Equal(["FF0000"], Draw(() =>
        {
            Fill(-1, -1, 1, 1, Color.White, picture);
            // The quad has been handed over but its pixels have not been read yet, so the batch
            // must still be able to draw with the texture. Only a new drawing call with it is
            // refused.
            picture.Dispose();
        }, (5, 5)));
        Assert.Throws<ObjectDisposedException>(() => Fill(-1, -1, 1, 1, Color.White, picture));
    }

    [Fact]
    public void Quads_in_equal_clips_are_drawn_with_one_call()
    {
        batch.Begin(null, 0, 0, Size, Size);
        batch.ResetCounts();
        for (var i = 0; i < 10; i++)
        {
            batch.PushClip(0, 0, 20, 20);
            Fill(-1, -1, 1, 1, Color.White);
            batch.PopClip();
        }
        // The count is read after End, when no quad is waiting any more. Ten equal clips, each
        // pushed and popped anew, must not split the quads.
        batch.End();
        Assert.Equal(1, batch.DrawCount);
    }

    [Theory]
    [InlineData(GlyphPart.Whole)]
    [InlineData(GlyphPart.Back)]
    public void A_transparent_letter_does_not_show_its_outline_through_its_face(GlyphPart first)
    {
        var field = new byte[Size];
        // The edge, at 127.5, lies 8 texels from the centre, and 255 steps span 20 texels. Column
        // 20 is 7.5 inside the edge, column 30 is 2.5 outside and within the outline, and column
        // 38 is 10.5 outside, where the value is clamped to 0.
        for (var i = 0; i < Size; i++) field[i] = (byte)Math.Clamp(127.5f + (8 - MathF.Abs(i - 19.5f)) * 255 / 20, 0, 255);
        var page = new Texture(Size, 1, TextureFormat.Single, field) { DistanceRange = 20 };
        Assert.Equal(["808080", "800000", "000000"], Draw(() =>
        {
            // One pass with the whole letter and two passes, back before face, must give the same
            // pixels. An outline showing through the half transparent face would turn 808080 into
            // BF8080.
            foreach (var part in first == GlyphPart.Whole ? new[] { first } : [first, GlyphPart.Face])
            {
                var corners = batch.Glyphs(page, 1);
                for (var i = 0; i < 4; i++)
                {
                    var (x, y) = (i is 1 or 2 ? 1 : 0, i >= 2 ? 1 : 0);
                    corners[i] = new()
                    {
                        Position = new(x * 2 - 1, y * 2 - 1, 0, 1), Uv = new(x, 1 - y), Part = part, OutlineWidth = 0.5f,
                        Face = new Color(1, 1, 1, 0.5f).Premultiplied(), Outline = new Color(1, 0, 0, 0.5f).Premultiplied(),
                    };
                }
            }
        }, (20, 20), (30, 20), (38, 20)));
    }

    [Fact]
    public void Letters_are_drawn_with_face_outline_and_underlay()
    {
        // A distance field with the highest values in its middle columns, which is the shape of a vertical stroke.
        var field = new byte[Size * Size];
        // The same slope with a half width of 4: column 19 is 3.5 inside the edge, column 25 is
        // 1.5 outside and in the outline, column 30 is 6.5 outside, where only the underlay
        // reaches, and column 5 is 10.5 outside.
        for (var i = 0; i < field.Length; i++) field[i] = (byte)Math.Clamp(127.5f + (4 - MathF.Abs(i % Size - 19.5f)) * 255 / 20, 0, 255);
        var page = new Texture(Size, Size, TextureFormat.Single, field) { DistanceRange = 20 };
        Assert.Equal(["FF0000", "00FF00", "0000FF", "000000"], Draw(() =>
        {
            // The back comes first, so that the face is drawn over the outline and the underlay.
            foreach (var part in (ReadOnlySpan<GlyphPart>)[GlyphPart.Back, GlyphPart.Face])
            {
                var corners = batch.Glyphs(page, 1);
                for (var i = 0; i < 4; i++)
                {
                    var (x, y) = (i is 1 or 2 ? 1 : 0, i >= 2 ? 1 : 0);
                    corners[i] = new()
                    {
                        Position = new(x * 2 - 1, y * 2 - 1, 0, 1), Uv = new(x, 1 - y), Part = part,
                        Face = new Color(1, 0, 0).Premultiplied(), Outline = new Color(0, 1, 0).Premultiplied(), OutlineWidth = 0.4f,
                        Underlay = new Color(0, 0, 1).Premultiplied(), UnderlayOffset = new(0.2f, 0), UnderlayDilation = 0.2f,
                    };
                }
            }
        }, (19, 20), (25, 20), (30, 20), (5, 20)));
    }

    /// <summary>
    /// Draws more quads than the vertex buffer holds. Its beginning is then overwritten, perhaps before the first draw calls have been executed.
    /// </summary>
    [Fact]
    public void Quads_stay_correct_when_the_vertex_buffer_is_filled_again_from_its_beginning()
    {
        var picture = new Texture(1, 1, TextureFormat.Rgba, [255, 255, 255, 255]);
        var pixels = Draw(() =>
        {
            for (var call = 0; call < Size; call++)
            {
                // Each call fills a column of its own with 3,000 equal quads, so a wrong quad would change the colour of another column.
                var x = call * 2f / Size - 1;
                for (var i = 0; i < 3000; i++) Fill(x, -1, x + 2f / Size, 1, call % 2 == 0 ? new(1, 0, 0) : new(0, 0, 1), picture);
                // Ends the draw call for this column. In total, 40 calls pass 120,000 quads
                // through the buffer.
                batch.Flush();
            }
        }, [.. Enumerable.Range(0, Size).Select(x => (x, 20))]);
        Assert.Equal(Enumerable.Range(0, Size).Select(x => x % 2 == 0 ? "FF0000" : "0000FF"), pixels);
    }

    [Fact]
    public void Many_quads_need_few_draw_calls_and_allocate_no_memory()
    {
        var picture = new Texture(1, 1, TextureFormat.Rgba, [9, 9, 9, 255]);
        var look = new Material("uniform float share; vec4 paint() { return color * share; }");
        void Frame()
        {
            // A new value in each frame includes the update of the uniform in the measurement.
            look.Set("share", Random.Shared.NextSingle());
            batch.ResetCounts();
            batch.Begin(null, 0, 0, Size, Size);
            for (var i = 0; i < 20_000; i++) Fill(-1, -1, -0.9f, -0.9f, Color.White, picture);
            for (var i = 0; i < 10; i++) Fill(-1, -1, -0.9f, -0.9f, Color.White, picture, look);
            batch.End();
        }
        // A first frame outside the measurement takes the allocations that happen only once.
        Frame();
        Assert.Equal(0, Garbage.BytesAllocatedBy(() =>
        {
            for (var i = 0; i < 20; i++) Frame();
        }));
        // Frame resets the counts, so these are the last frame's: one call for the ten quads with
        // the material, two for the 20,000 others.
        Assert.Equal(new { DrawCount = 3, QuadCount = 20_010 }, new { batch.DrawCount, batch.QuadCount });
    }

    [Fact]
    public void Disposed_render_targets_are_removed_from_the_graphics_device()
    {
        var count = window.Device.TextureCount;
        var target = new RenderTarget(8, 8, samples: 2);
        batch.Begin(target, 0, 0, 8, 8);
        batch.End();
        Assert.Equal(count + 1, window.Device.TextureCount);
        target.Dispose();
        // The texture has to be gone only after this second End, not right after Dispose. End must
        // therefore also work without a new Begin.
        batch.End();
        Assert.Equal(count, window.Device.TextureCount);
        Assert.Throws<ObjectDisposedException>(() => batch.Begin(target, 0, 0, 8, 8));
    }

    /// <summary>
    /// Reads the target without calling End, so ReadPixels must include quads that are still
    /// waiting, and the next Begin must cope with a drawing left open. The colours are collected
    /// into an array before the target is disposed.
    /// </summary>
    private string[] Draw(Action draw, params (int X, int Y)[] places)
    {
        using var target = new RenderTarget(Size, Size);
        batch.Begin(target, 0, 0, Size, Size);
        batch.Clear(Color.Black);
        draw();
        var pixels = target.ReadPixels();
        return [.. places.Select(place => At(pixels, place.X, place.Y))];
    }

    /// <summary>
    /// Takes red, green and blue and leaves out alpha. Rows run from the top: (5, 35) starts at
    /// byte (35 * 40 + 5) * 4 = 5620.
    /// </summary>
    private static string At(byte[] pixels, int x, int y) => Convert.ToHexString(pixels, (y * Size + x) * 4, 3);

    /// <summary>Draws an upright rectangle. Its sides are in clip space, from -1 to 1.</summary>
    private void Fill(float left, float bottom, float right, float top, Color color, Texture? picture = null, Material? look = null)
    {
        // The corners run from lower left over lower right and upper right to upper left. V is 1 -
        // y because clip space points up while the picture's first row is its top: i = 2 gives the
        // right top corner with Uv (1, 0).
        var corners = batch.Quads(picture, 1, look);
        for (var i = 0; i < 4; i++)
        {
            var (x, y) = (i is 1 or 2 ? 1 : 0, i >= 2 ? 1 : 0);
            corners[i] = new() { Position = new(x > 0 ? right : left, y > 0 ? top : bottom, 0, 1), Uv = new Vector2(x, 1 - y), Color = color.Premultiplied() };
        }
    }
}
