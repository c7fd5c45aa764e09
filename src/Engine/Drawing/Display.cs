using System.Numerics;

namespace Tivane.Engine;

/// <summary>Draws the open scenes, and finds the object at a point of the screen.</summary>
public sealed class Display
{
    private readonly DrawList list = new();
    private ViewPainter? painter;

    /// <summary>Sends the pictures to the graphics card. Null if nothing is drawn, such as in tests without a window.</summary>
    public Batch? Batch
    {
        get;
        set
        {
            field = value;
            painter = value is null ? null : new(value, list);
        }
    }

    /// <summary>
    /// Whether the window's picture is needed. If false (in fast runs without a window), only render textures and captures of the screen are drawn.
    /// </summary>
    public bool IsSeen { get; set; } = true;

    /// <summary>The usual font stays loaded while no text is visible, because reading it takes longer than a frame.</summary>
    internal Font? UsualFont { get; set; }

    /// <summary>The active cameras, sorted by <see cref="Camera.Depth"/>.</summary>
    public IReadOnlyList<Camera> Cameras
    {
        get
        {
            list.Refresh();
            return list.Cameras;
        }
    }

    /// <summary>
    /// Returns the topmost touch target at a point of the screen, or null. Leaves out graphics that a mask hides there, and canvas groups that let
    /// touches through.
    /// </summary>
    public Graphic? TargetAt(Vector2 screenPoint)
    {
        Arrange();
        var views = list.Views;
        for (var i = views.Length - 1; i >= 0; i--)
            if (views[i].Camera?.Target is null && TargetAt(views[i], screenPoint) is { } graphic) return graphic;
        return null;
    }

    /// <summary>
    /// Converts a point of the screen to the plane of the component's object, relative to the object's pivot. Null if no point of that plane is
    /// visible there.
    /// </summary>
    public Vector2? ToLocal(Component component, Vector2 screenPoint)
    {
        if (CameraOf(component.Object) is { } camera) return camera.OnPlaneOf(component.Transform, screenPoint);
        return Projection.TryReach(component.Transform.World, screenPoint - Game.Screen.Size / 2, out var point) ? point : null;
    }

    /// <summary>Converts a point of an object, relative to its pivot, to a point of the screen.</summary>
    public Vector2 ToScreen(Transform transform, Vector2 point)
    {
        var place = transform.ToWorld(new(point, 0));
        return CameraOf(transform.Object) is { } camera ? camera.ToScreen(place) : new Vector2(place.X, place.Y) + Game.Screen.Size / 2;
    }

    /// <summary>
    /// Draws the screen's current picture into a render texture. Leaves out cameras that have a <see cref="Camera.Target"/> of their own.
    /// </summary>
    /// <param name="ignoredLayers">Bit mask of the layers to leave out: see <see cref="Layers.Mask"/>.</param>
    /// <param name="scale">Size of the picture relative to the screen. A smaller picture is drawn faster.</param>
    /// <param name="spare">
    /// An earlier capture that is no longer shown. If its size fits, it is overwritten, because allocating a new texture takes longer than a frame;
    /// otherwise it is disposed.
    /// </param>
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

    /// <summary>Returns the screen's current picture: four bytes a pixel, rows from the top.</summary>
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

    /// <summary>Gives each canvas the size of its camera's view. Called before the layout, which depends on these sizes.</summary>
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

    /// <summary>
    /// Clears the target to black first: cameras may leave parts of it empty, and a window of another aspect ratio has bars beside the game.
    /// </summary>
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
        list.Masks.FindTouched(view.ToClip, inView);
        for (var i = view.Count - 1; i >= 0; i--)
        {
            ref readonly var item = ref items[view[i]];
            if (item.Drawable is Graphic { TouchTarget: true, IsActive: true } graphic && list.Groups.TakesTouches(item.Group)
                && list.Masks.IsTouched(item.Mask)
                && Projection.TryReach(item.Transform.World * view.ToClip, inView, out var point) && graphic.Contains(point)) return graphic;
        }
        return null;
    }

    /// <summary>
    /// Returns the camera that draws an object: that of the outermost canvas around it or, outside of canvases, the topmost one that draws its layer.
    /// Null if the object is drawn without a camera. The middle of the screen is then the origin of the scene.
    /// </summary>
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
