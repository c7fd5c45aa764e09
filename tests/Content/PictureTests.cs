/*
 * Tests how pictures drawn in code become files, sprites and textures, and which of them a later
 * build repeats; two tests look at the idols' figures and motions instead. Tests of loading go
 * through Build, which draws the given pictures into the folder 'built' below the test case's
 * temporary folder and mounts it as Assets. The test of repeated builds uses Builder directly,
 * since it has to see what each run has done.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;
using Tivane.Art.Catalogue;
using Tivane.Art.Idols.Small;
using Tivane.Art.Rendering;
using Tivane.ContentBuilder;

namespace Tivane.Tests.Content;

public sealed class PictureTests : IDisposable
{
    private const string Atlas = "Test.atlas";

    private readonly string folder = Directory.CreateTempSubdirectory("tivane-pictures-").FullName;

    [Fact]
    public void Rectangles_packed_into_an_atlas_never_overlap_and_waste_little_space()
    {
        var random = new Random(3);
        SKSizeI[] sizes = [.. Enumerable.Range(0, 300).Select(_ => new SKSizeI(random.Next(4, 140), random.Next(4, 140)))];
        var (page, places) = Packer.Pack(sizes, 2048)!.Value;
        // Relies on Pack returning the places in the order of the sizes.
        var areas = places.Zip(sizes, SKRectI.Create).ToArray();
        Assert.All(areas, area => Assert.True(area is { Left: >= 0, Top: >= 0 } && area.Right <= page.Width && area.Bottom <= page.Height));
        // Compares each pair once. Rectangles that merely share an edge do not intersect, so tight
        // packing passes.
        for (var i = 0; i < areas.Length; i++)
            for (var j = 0; j < i; j++) Assert.False(areas[i].IntersectsWith(areas[j]), $"{areas[i]} overlaps {areas[j]}");
        Assert.True(sizes.Sum(size => size.Width * size.Height) > page.Width * page.Height * 0.85, $"An atlas of {page.Width} × {page.Height} wastes space");
        Assert.Null(Packer.Pack([new(2049, 1)], 2048));
    }

    [Fact]
    public void Idols_on_cards_without_background_are_cut_off_only_at_the_lower_edge()
    {
        const float scale = 0.125f;
        var figures = Picture.All.Where(static picture => picture.Path.EndsWith("card_03.png", StringComparison.Ordinal)).ToArray();
        Assert.NotEmpty(figures);
        Assert.All(figures, static picture =>
        {
            using var bitmap = new SKBitmap((int)(picture.Width * scale), (int)(picture.Height * scale));
            using (var canvas = new SKCanvas(bitmap))
            {
                canvas.Scale(scale);
                picture.Draw(canvas);
            }
            var (right, bottom) = (bitmap.Width - 1, bitmap.Height - 1);
            // The side columns include the lowest row, so both lower corners must be empty too.
            // Only alpha 0 is empty; a faint trace of colour counts as drawn.
            Assert.True(Enumerable.Range(0, bitmap.Width).All(x => IsEmpty(x, 0))
                && Enumerable.Range(0, bitmap.Height).All(y => IsEmpty(0, y) && IsEmpty(right, y)), $"{picture.Path} cuts the idol off at the top or a side.");
            Assert.False(Enumerable.Range(0, bitmap.Width).All(x => IsEmpty(x, bottom)), $"The idol in {picture.Path} does not reach the lower edge.");

            bool IsEmpty(int x, int y) => bitmap.GetPixel(x, y).Alpha == 0;
        });
    }

    [Theory]
    [InlineData("ShoulderLeft 0:14 1:110", true)]
    [InlineData("ShoulderRight 0:90\nElbowRight 0:30", true)]
    [InlineData("ShoulderRight 0:100\nShoulderLeft 0:40\nElbowLeft 0:-60", true)]
    [InlineData("ShoulderLeft 0:14 1:110\nShoulderRight 0:14 1:100", false)]
    [InlineData("ShoulderLeft 0:60\nElbowLeft 0:80", false)]
    [InlineData("ShoulderLeft 0:50", false)]
    public void A_motion_that_stretches_a_single_arm_out_or_up_is_reported(string arms, bool isReported)
    {
        using var reader = new StringReader($"motion wait 1\nNeck 0:3\nmotion greet 2\n{arms}");
        var problem = Record.Exception(() => Motions.Read("motions.txt", reader));
        // Arms that rise together, a bent elbow and a shoulder at only 50 are allowed.
        if (isReported) Assert.StartsWith("motions.txt(3): at ", Assert.IsType<FormatException>(problem).Message);
        else Assert.Null(problem);
    }

    [Fact]
    public void Pictures_in_an_atlas_are_surrounded_by_copies_of_their_edge_pixels()
    {
        Picture Filled(SKColor color) => new($"{color}.png", 20, 10, canvas => canvas.Clear(color));
        var atlas = Art.Rendering.Atlas.Of([Filled(SKColors.Red), Filled(SKColors.Lime), Filled(SKColors.Blue)]);
        // Each picture has one colour, so its first pixel also shows the colour of its edges. The
        // loops run from Bleed pixels before the picture to Bleed pixels after it; a pixel that
        // differs there could tint the edge when the texture is filtered.
        foreach (var (picture, at) in atlas.Places)
            for (var y = -Art.Rendering.Atlas.Bleed; y < picture.Height + Art.Rendering.Atlas.Bleed; y++)
                for (var x = -Art.Rendering.Atlas.Bleed; x < picture.Width + Art.Rendering.Atlas.Bleed; x++)
                    Assert.Equal(BitConverter.ToUInt32(picture.Pixels), BitConverter.ToUInt32(atlas.Pixels, ((at.Y + y) * atlas.Width + at.X + x) * 4));
    }

    [Fact]
    public void An_atlas_sprite_keeps_its_size_border_and_pivot_when_empty_margins_are_trimmed()
    {
        // The rectangle lies between x = 10 and 30 in a width of 40, and between y = -4 (above the picture's upper edge) and 15 in a height of 20.
        var picture = new Picture("pane.png", 40, 20, canvas => canvas.DrawRect(10, -4, 20, 19, new() { Color = SKColors.Red }))
        {
            Atlas = Atlas, Reach = 8, Border = new(12, 6, 13, 7), Pivot = new(0.5f, 0),
        };
        var assets = Build(picture, new("other.png", 64, 64, canvas => canvas.Clear(SKColors.Blue)) { Atlas = Atlas });

        var sprite = assets.Load<Sprite>("pane.png");
        Assert.Equal(new Vector2(40, 20), sprite.Size);
        Assert.Equal(new Vector4(12, 6, 13, 7), sprite.Border);
        Assert.Equal(new Vector2(0.5f, 0), sprite.Pivot);
        // The trimmed area includes one empty pixel on each side, which is half a unit.
        Assert.Equal(new Vector4(9.5f, 4.5f, 9.5f, -4.5f), sprite.Trim);
        // The margins above are left, bottom, right and top. What remains is 40 - 9.5 - 9.5 = 21
        // by 20 - 4.5 + 4.5 = 20 units, which at two pixels per unit makes 42 × 40 pixels.
        var pixels = (sprite.UvMax - sprite.UvMin) * new Vector2(sprite.Texture.Width, sprite.Texture.Height);
        Assert.Equal(42, pixels.X, 0.01f);
        Assert.Equal(40, pixels.Y, 0.01f);

        Assert.Same(sprite.Texture, assets.Load<Sprite>("other.png").Texture);
        Assert.Contains(Atlas, Assert.Throws<InvalidOperationException>(() => assets.Load<Texture>("pane.png")).Message);
    }

    [Fact]
    public void A_picture_outside_an_atlas_can_be_loaded_as_texture_and_as_sprite()
    {
        var assets = Build(new Picture("room.png", 6, 4, canvas => canvas.Clear(new SKColor(255, 0, 0, 128))) { Scale = 1 });
        var sprite = assets.Load<Sprite>("room.png");
        Assert.Same(assets.Load<Texture>("room.png"), sprite.Texture);
        Assert.Equal(new { UvMin = Vector2.Zero, UvMax = Vector2.One, Size = new Vector2(6, 4) }, new { sprite.UvMin, sprite.UvMax, sprite.Size });
        // Colours are stored multiplied by their alpha: red 255 at alpha 128 becomes 255 × 128 /
        // 255 = 128.
        Assert.Equal([128, 0, 0, 128], sprite.Texture.Pixels!.Bytes[..4].ToArray());
    }

    [Fact]
    public void A_damaged_picture_file_is_reported_with_its_path_and_the_remedy()
    {
        Build(new Picture("room.png", 6, 4, canvas => canvas.Clear(SKColors.Red)));
        var bytes = File.ReadAllBytes(Directory.GetFiles(folder, "room.png", SearchOption.AllDirectories).Single());
        // Cuts the file off near its start and just before its end. Either Read or Unpack may
        // notice the damage, so both are inside the check.
        foreach (var length in (int[])[2, 40, bytes.Length - 2])
            Assert.Contains("'room.png' is damaged. Remove artifacts/content",
                Assert.Throws<InvalidDataException>(() => PictureFile.Read("room.png", bytes[..length]).Unpack()).Message);
        // A wrong size in the file must not cause a huge memory allocation.
        var file = PictureFile.Read("room.png", bytes);
        // Besides huge, zero and negative widths this tries 7 × 7, which looks possible but is
        // wrong. The height is at least 4, so 0 and -6 test the width alone.
        foreach (var size in (int[])[int.MaxValue, 7, 0, -6])
            Assert.Throws<InvalidDataException>(() => (file with { Width = size, Height = Math.Max(size, 4) }).Unpack());
    }

    [Fact]
    public void Smaller_copies_of_pictures_do_not_mix_colours_of_neighbours_in_the_atlas()
    {
        Picture Filled(string name, float width, float height, SKColor color) => new(name, width, height, canvas => canvas.Clear(color)) { Scale = 1, Atlas = Atlas };
        // Sizes such as 21 and 13 do not divide evenly by 2 or 4, so pixels of the smaller copies
        // could straddle the edges of the pictures.
        var assets = Build(Filled("red.png", 21, 10, SKColors.Red), Filled("lime.png", 6, 13, SKColors.Lime), Filled("blue.png", 11, 7, SKColors.Blue),
            Filled("alone.png", 30, 17, SKColors.Red) with { Atlas = null });
        foreach (var name in (string[])["red.png", "alone.png"])
        {
            var texture = assets.Load<Sprite>(name).Texture;
            Assert.Equal(Texture.LoadedMipmapCount, texture.MipmapCount);
            var copies = MemoryMarshal.Cast<byte, uint>(texture.Pixels!.Bytes[(int)texture.ByteCount..]);
            // After the full-size pixels come two copies, at a half and a quarter, with sizes
            // rounded down: 30 × 17 gives 15 × 8 + 7 × 4 = 148 pixels.
            Assert.Equal(texture.Width / 2 * (texture.Height / 2) + texture.Width / 4 * (texture.Height / 4), copies.Length);
            // Read as little-endian numbers, the three values are opaque red, lime and blue,
            // because red is the first byte; 0 is empty space.
            Assert.All(copies.ToArray(), static pixel => Assert.True(pixel is 0 or 0xFF0000FF or 0xFF00FF00 or 0xFFFF0000, $"{pixel:X8} mixes two colours"));
        }
    }

    [Fact]
    public void A_picture_in_two_asset_sources_has_one_texture_that_outlives_either_source()
    {
        var assets = Build(new("shared.png", 20, 10, canvas => canvas.Clear(SKColors.Red)), new("star.png", 8, 8, canvas => canvas.Clear()) { Atlas = Atlas });
        var (first, star) = (assets.Load<Sprite>("shared.png"), assets.Load<Sprite>("star.png"));
        var package = new FolderSource(Path.Combine(folder, "built"));
        // Makes the same files reachable through a second source, which then answers with sprites
        // of its own.
        assets.Mount(package);
        var again = assets.Load<Sprite>("shared.png");
        Assert.NotSame(first, again);
        Assert.Same(first.Texture, again.Texture);
        Assert.Same(star.Texture, assets.Load<Sprite>("star.png").Texture);
        // Drops the second source with the assets loaded from it. The first source's sprites still
        // use both textures, so neither may be disposed.
        assets.Unmount(package, withAssets: true);
        Assert.False(first.Texture.IsDisposed || star.Texture.IsDisposed);
    }

    [Fact]
    public void After_a_drawing_code_change_only_pictures_that_look_different_are_built_again()
    {
        // The drawings read these variables when they run, so setting one has the effect of an
        // edit in the drawing code.
        var (corner, ink, build) = (4f, SKColors.Red, 0);
        void Helper(SKCanvas canvas, SKRect box) => canvas.DrawRoundRect(box, corner, corner, new() { Color = SKColors.Lime });
        string[] Change(float border = 0)
        {
            // A new Builder each time has only the output folder to learn from. The code text
            // below differs on each call too, so unchanged code can't be the reason why a picture
            // is skipped.
            var builder = new Builder(Path.Combine(folder, "built"));
            Assert.Empty(builder.Build([.. PictureJobs.Drawn(
            [
                new("button.png", 20, 10, Helper), new("panel.png", 40, 40, Helper) { Border = new(border) },
                new("ink.png", 8, 8, canvas => canvas.Clear(ink)),
                // Only the part outside the picture's own rectangle (within its reach) has the colour that changes.
                new("glow.png", 8, 8, canvas => canvas.DrawRect(-4, -4, 3, 3, new() { Color = ink })) { Atlas = Atlas, Reach = 5 },
                new("star.png", 8, 8, canvas => canvas.Clear()) { Atlas = Atlas },
            ], code: $"build {++build}")]));
            return [.. builder.Done.Order()];
        }
        Assert.Equal(["Test.atlas", "button.png", "ink.png", "panel.png"], Change().Order(StringComparer.Ordinal));
        Assert.Empty(Change());
        ink = SKColors.Blue;
        // The atlas follows because of glow.png, whose coloured strip from -4 to -1 lies within
        // its reach of 5.
        Assert.Equal(["Test.atlas", "ink.png"], Change().Order(StringComparer.Ordinal));
        Assert.Equal([0, 0, 255, 255], PictureFile.Read("ink.png", File.ReadAllBytes(Path.Combine(folder, "built", "ink.png"))).Unpack().Bytes[..4].ToArray());
        corner = 5;
        Assert.Equal(["button.png", "panel.png"], Change());
        // A new border changes no pixel, but the sprite carries it, so the picture is built again.
        Assert.Equal(["panel.png"], Change(border: 6));
        Assert.Empty(Change(border: 6));
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// Fails at once if the build reports a problem. The returned Assets rest on a folder that
    /// Dispose deletes, so they are of use only within the test.
    /// </summary>
    private Assets Build(params Picture[] pictures)
    {
        var output = Path.Combine(folder, "built");
        Assert.Empty(new Builder(output).Build([.. PictureJobs.Drawn(pictures, "")]));
        var assets = new Assets();
        assets.Mount(new FolderSource(output));
        return assets;
    }
}
