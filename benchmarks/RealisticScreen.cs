/*
 * Holds one scene in two forms, as scene objects and as direct calls to a batch. The constructor
 * creates the objects and notes the values of each picture and text in two lists, from which
 * DrawBare later draws. Move and DrawBare take the same frame number and must turn the same
 * pictures by the same angle. A change of layout has to be made in both forms, or they no longer
 * show the same image.
 */
using System.Numerics;

namespace Tivane.Benchmarks;

/// <summary>
/// A scene like a full screen of the game: 200 pictures, 40 outlined texts, nested clips, a picture that is drawn at run time, and a blur.
/// </summary>
public sealed class RealisticScreen : IPictureScene
{
    private const int Rows = 40;
    private const int InRow = 5;

    /// <summary>
    /// Averages 3 by 3 samples around a pixel. With a radius of 2 they lie 2 pixels apart, and each
    /// counts for one ninth.
    /// </summary>
    private const string BlurCode = """
        uniform float radius = 2.0;
        vec4 paint()
        {
            vec2 pixel = radius / vec2(textureSize(picture, 0));
            vec4 sum = vec4(0.0);
            for (int x = -1; x <= 1; x++)
                for (int y = -1; y <= 1; y++) sum += texture(picture, uv + vec2(x, y) * pixel);
            return sum / 9.0 * color;
        }
        """;

    private static readonly string[] texts = ["Score 1,234,567", "PERFECT", "親愛度 45/100", "スタミナ 60/120", "Lv. 99 Master", "Moon Cradle", "プレゼント", "残り 03:21"];

    private readonly List<(Sprite Sprite, Vector2 Place, float Scale, Color Color, Transform Shown)> pictures = [];
    private readonly List<(TextLayout Layout, Vector2 Place)> labels = [];
    private readonly TextStyle style = new() { Face = Color.White, Outline = Color.Parse("5A4A82"), OutlineWidth = 0.4f, FaceDilation = 0.3f };
    private readonly Material blur = new(BlurCode);
    private readonly Texture background = Game.Assets.Load<Texture>("Tivane/Common/Image/Background/room.png");
    private readonly RenderTarget bareTarget = new(400, 300);
    private readonly Texture photograph;

    public RealisticScreen(Scene scene)
    {
        var screen = new SceneObject("Screen", scene);
        screen.Add<Canvas>();
        Stretched(screen, "Background").Add<RawImage>(image => image.Texture = background);

        // The fixed seed gives the same places, scales and opacities in every run, as long as the
        // order of the NextSingle calls stays the same.
        var random = new Random(2);
        var sprites = new[] { "Icon/Heart", "Icon/Stone", "Idol/1", "Particle/glow", "Icon/Music" }.Select(
            name => Game.Assets.Load<Sprite>($"Tivane/Common/Image/{name}.png")).ToArray();
        var font = Game.Assets.Load<Font>("Tivane/Font/Letters.font");
        var outer = Stretched(screen, "Outer", 20);
        outer.Add<RectMask>();
        var inner = Stretched(outer, "Inner", 20);
        inner.Add<RectMask>();
        for (var row = 0; row < Rows; row++)
        {
            var sprite = sprites[row % sprites.Length];
            for (var i = 0; i < InRow; i++)
            {
                var place = new Vector2(random.NextSingle() * 1200 - 600, random.NextSingle() * 640 - 320);
                var (scale, color) = (0.3f + random.NextSingle(), new Color(1, 1, 1, 0.5f + random.NextSingle() / 2));
                var picture = Placed(inner, "Picture", place, sprite.Size);
                picture.Transform.Scale = new(scale, scale, 1);
                picture.Add<Image>(image => (image.Sprite, image.Color) = (sprite, color));
                pictures.Add((sprite, place, scale, color, picture.Transform));
            }
        }
        for (var i = 0; i < Rows; i++)
        {
            // Fills 5 columns and 8 rows from the lower left. Text 7 is at x = 2 * 240 - 480 = 0
            // and y = 1 * 80 - 280 = -200.
            var place = new Vector2(i % 5 * 240 - 480, i / 5 * 80 - 280);
            var text = texts[i % texts.Length];
            Placed(inner, "Text", place, new(230, 40)).Add<Label>(label =>
                (label.Text, label.FontSize, label.Color, label.OutlineColor, label.OutlineWidth, label.Dilation) = (text, 24, style.Face, style.Outline,
                    style.OutlineWidth, style.FaceDilation));
            // The box starts at minus half its size, so its centre lies on the place, and it is as
            // large as the label.
            labels.Add((new(font) { Text = text, Size = 24, Align = Align.Center, Box = new(-115, -20, 230, 40) }, place));
        }

        var studio = new RenderTexture(400, 300);
        photograph = studio;
        var camera = new SceneObject("Studio camera", scene).Add<Camera>(
            camera => (camera.Target, camera.Layers, camera.Background, camera.OrthographicSize) = (studio, "Studio", Color.Clear, 150));
        camera.Object.Transform.Position = new(0, 0, -10);
        var model = new SceneObject("Model", scene) { Layer = Layers.Of("Studio") };
        model.Add<SpriteRenderer>(renderer => renderer.Sprite = sprites[2]);
        Placed(screen, "Photograph", new(420, 180), new(400, 300)).Add<RawImage>(image => (image.Texture, image.Material) = (photograph, blur));
    }

    public string Name => "A realistic screen";

    public void Move(int frame)
    {
        // Every fifth picture is the first of its row, so 40 of the 200 turn. The angle in degrees
        // is the frame number.
        for (var i = 0; i < pictures.Count; i += 5) pictures[i].Shown.Angles = new(0, 0, frame);
    }

    public void DrawBare(Batch batch, int frame)
    {
        // The small target must be filled first, because the last Fill samples its texture.
        batch.Begin(bareTarget, 0, 0, bareTarget.Width, bareTarget.Height);
        batch.Clear(Color.Clear);
        // Picture 10 is the first of row 2 and so has sprites[2], the same sprite as the model in
        // the studio.
        var model = pictures[InRow * 2].Sprite;
        new BareQuad(batch, new(400, 300)).Draw(model, model.Pivot, Vector2.Zero, 1, 0, 1, uint.MaxValue);
        batch.Begin(null, 0, 0, 1280, 720);
        Fill(batch, background, new(-640, -360, 1280, 720));
        // Margins of 20 on each side leave 1240 by 680 of 1280 by 720. The second clip lies 20
        // further in, as Inner does in Outer.
        batch.PushClip(20, 20, 1240, 680);
        batch.PushClip(40, 40, 1200, 640);
        var pen = new BareQuad(batch, new(1280, 720));
        for (var i = 0; i < pictures.Count; i++)
        {
            var (sprite, place, scale, color, _) = pictures[i];
            // Repeats the turn of Move in radians: at frame 90 the sine is 1 and the cosine 0. The
            // other pictures get 0 and 1, which is no turn.
            var (sine, cosine) = i % 5 == 0 ? MathF.SinCos(frame * MathF.PI / 180) : (0, 1);
            pen.Draw(sprite, new(0.5f), place, scale, sine, cosine, color.Premultiplied());
        }
        foreach (var (layout, place) in labels)
            batch.Draw(layout, style, Matrix4x4.CreateTranslation(new(place, 0)) * Matrix4x4.CreateScale(2 / 1280f, 2 / 720f, 1));
        batch.PopClip();
        batch.PopClip();
        // The photograph's centre (420, 180) less half its size of 400 by 300 gives the corner
        // (220, 30).
        Fill(batch, bareTarget.Texture, new(220, 30, 400, 300), blur);
    }

    private static void Fill(Batch batch, Texture texture, Rect place, Material? look = null)
    {
        var quad = batch.Quads(texture, 1, look);
        for (var i = 0; i < 4; i++)
        {
            // The corners run lower left, lower right, upper right, upper left. Dividing by 640
            // and 360 maps centred pixels to the range from -1 to 1, and v is 1 at the lower edge.
            var (right, upper) = (i is 1 or 2 ? 1 : 0, i >= 2 ? 1 : 0);
            quad[i] = new()
            {
                Position = new((place.X + right * place.Width) / 640, (place.Y + upper * place.Height) / 360, 0, 1), Uv = new(right, 1 - upper),
                Color = uint.MaxValue,
            };
        }
    }

    private static SceneObject Placed(SceneObject parent, string name, Vector2 place, Vector2 size)
    {
        var placed = new SceneObject(name, parent);
        placed.Transform.Position = new(place, 0);
        placed.Transform.Size = size;
        return placed;
    }

    private static SceneObject Stretched(SceneObject parent, string name, float margin = 0)
    {
        var stretched = new SceneObject(name, parent);
        stretched.Transform.Stretch(margin, margin, margin, margin);
        return stretched;
    }
}
