using System.Numerics;

namespace Tivane.Engine;

/// <summary>Draws the open scenes, and knows what lies under a point of the screen.</summary>
public sealed class Display
{
    private readonly DrawList list = new();
    private ViewPainter? painter;

    /// <summary>Brings the scenes into the window; none where nobody looks.</summary>
    public Batch? Batch
    {
        get;
        set
        {
            field = value;
            painter = value is null ? null : new(value, list);
        }
    }

    /// <summary>Whether somebody sees the window. If not, only those pictures are drawn that are asked for.</summary>
    public bool IsSeen { get; set; } = true;

    /// <summary>The active ones, in the order in which they draw.</summary>
    public IReadOnlyList<Camera> Cameras
    {
        get
        {
            list.Refresh();
            return list.Cameras;
        }
    }

    /// <summary>
    /// The topmost touch target under a point of the screen, or none. It is what was drawn last there, unless a mask cuts it off there or a group lets touches
    /// through.
    /// </summary>
    public Graphic? TargetAt(Vector2 screenPoint)
    {
        Arrange();
        var views = list.Views;
        for (var i = views.Length - 1; i >= 0; i--)
            if (views[i].Camera?.Target is null && TargetAt(views[i], screenPoint) is { } graphic) return graphic;
        return null;
    }

    /// <summary>A point of the screen as the object's camera sees it, from the object's pivot.</summary>
    public Vector2? ToLocal(Component component, Vector2 screenPoint)
    {
        if (CameraOf(component.Object) is { } camera) return camera.OnPlaneOf(component.Transform, screenPoint);
        return Projection.TryReach(component.Transform.World, screenPoint - Game.Screen.Size / 2, out var point) ? point : null;
    }

    /// <summary>Where a point of an object is seen on the screen.</summary>
    public Vector2 ToScreen(Transform transform, Vector2 point)
    {
        var place = transform.ToWorld(new(point, 0));
        return CameraOf(transform.Object) is { } camera ? camera.ToScreen(place) : new Vector2(place.X, place.Y) + Game.Screen.Size / 2;
    }

    /// <summary>The picture of the screen as it would be drawn now. Cameras that draw into textures of their own have no part in it.</summary>
    /// <param name="ignoredLayers">The bits of layers to leave out: see <see cref="Layers.Mask"/>.</param>
    /// <param name="scale">Less than 1 for fewer pixels, which are drawn so much sooner.</param>
    /// <param name="spare">An earlier one that nobody shows any more. It is drawn over where its size fits, for room for a new one takes longer than a frame
    /// has.</param>
    public RenderTexture Capture(int ignoredLayers = 0, float scale = 1, Texture? spare = null)
    {
        var size = Game.Screen.View.Size * scale;
        var (width, height) = ((int)size.X, (int)size.Y);
        var fits = spare is { IsDisposed: false, Target: not null } && (spare.Width, spare.Height) == (width, height);
        if (!fits) spare?.Dispose();
        var picture = fits ? new RenderTexture(spare!.Target!) : new(width, height);
        picture.Texture.PixelsPerUnit = Game.Screen.PixelsPerUnit * scale;
        if (painter is null) return picture;
        Arrange();
        DrawScreen(picture.Target, new(0, 0, picture.Width, picture.Height), ~ignoredLayers);
        Batch!.End();
        return picture;
    }

    /// <summary>The same as pixels, four bytes each, rows from the top.</summary>
    public (int Width, int Height, byte[] Pixels) Screenshot()
    {
        if (painter is null) throw new InvalidOperationException("Nothing is drawn in this run: give Display.Batch a window's batch first.");
        using var picture = Capture();
        return (picture.Width, picture.Height, picture.Target.ReadPixels());
    }

    internal void Draw()
    {
        Game.Assets.NewTextures.Send(Batch?.Device);
        if (painter is null) return;
        Arrange();
        painter.DrawTargets();
        if (IsSeen) DrawScreen(null, PixelArea.Between(Game.Screen.View.Min, Game.Screen.View.Max), -1);
        Batch!.End();
    }

    /// <summary>Gives canvases the size of what is seen of them, before anything is laid out on them.</summary>
    internal void FitCanvases()
    {
        list.Refresh();
        list.FitCanvases();
    }

    private void Arrange()
    {
        list.Refresh();
        list.Groups.Update();
    }

    /// <summary>Black first: what no camera fills, and the bars beside the game in a window of another shape.</summary>
    private void DrawScreen(RenderTarget? into, PixelArea screen, int layers)
    {
        Batch!.Begin(into, 0, 0, into?.Width ?? Game.Screen.PixelWidth, into?.Height ?? Game.Screen.PixelHeight);
        Batch.Clear(Color.Black);
        painter!.DrawScreen(into, screen, layers);
    }

    private Graphic? TargetAt(CameraView view, Vector2 screenPoint)
    {
        var inView = view.Camera?.ToView(screenPoint) ?? Game.Screen.ToView(screenPoint);
        if (view.Count == 0 || MathF.Abs(inView.X) > 1 || MathF.Abs(inView.Y) > 1) return null;
        var items = list.Items;
        view.Sort(items);
        list.Masks.Touch(view.ToClip, inView);
        for (var i = view.Count - 1; i >= 0; i--)
        {
            ref readonly var item = ref items[view[i]];
            if (item.Drawable is Graphic { TouchTarget: true, IsActive: true } graphic && list.Groups.TakesTouches(item.Group)
                && list.Masks.IsTouched(item.Mask)
                && Projection.TryReach(item.Transform.World * view.ToClip, inView, out var point) && graphic.Contains(point)) return graphic;
        }
        return null;
    }

    private Camera? CameraOf(SceneObject shown)
    {
        list.Refresh();
        Canvas? canvas = null;
        for (var at = shown; at is not null; at = at.Parent) canvas = at.Get<Canvas>() ?? canvas;
        if (canvas is not null) return canvas.ShownBy;
        for (var i = list.Cameras.Count - 1; i >= 0; i--)
            if (list.Cameras[i].Target is null && (list.Cameras[i].Mask & 1 << shown.Layer) != 0) return list.Cameras[i];
        return null;
    }
}
