using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>
/// Everything that the open scenes draw, as a flat list. It is rebuilt only after a change of the scene trees. Positions, colours and alphas are read
/// from the components while drawing.
/// </summary>
internal sealed class DrawList
{
    private readonly List<DrawItem> items = [];
    private readonly List<Canvas> canvases = [];
    private readonly List<Camera> cameras = [];
    private readonly List<CameraView> views = [];
    private int viewCount;
    private int version = -1;

    /// <summary>
    /// Whether the scene whose objects are being added is shown. A hidden scene only adds its canvases, which need their size for the layout before
    /// the scene appears.
    /// </summary>
    private bool isShown;

    /// <summary>The components to draw, in the order of the scene trees.</summary>
    public ReadOnlySpan<DrawItem> Items => CollectionsMarshal.AsSpan(items);

    /// <summary>The active cameras, sorted by <see cref="Camera.Depth"/>.</summary>
    public IReadOnlyList<Camera> Cameras => cameras;

    /// <summary>
    /// One view for each camera, in the order of <see cref="Cameras"/>, and a last one for canvases that are drawn without a camera.
    /// </summary>
    public ReadOnlySpan<CameraView> Views => CollectionsMarshal.AsSpan(views)[..viewCount];

    public GroupTree Groups { get; } = new();

    public MaskTree Masks { get; } = new();

    public void Refresh()
    {
        if (Game.Scenes.Version == version) return;
        items.Clear();
        canvases.Clear();
        cameras.Clear();
        Groups.Clear();
        Masks.Clear();
        for (var i = 0; i < Game.Scenes.Open.Count; i++)
        {
            isShown = Game.Scenes.Open[i].IsShown;
            foreach (var root in Game.Scenes.Open[i].RootList) Visit(root, TreeContext.World);
        }
        SortCameras();
        foreach (var canvas in canvases) canvas.ShownBy = CameraOf(canvas);
        FillViews();
        version = Game.Scenes.Version;
    }

    /// <summary>Gives each canvas the size of its camera's view.</summary>
    public void FitCanvases()
    {
        foreach (var canvas in canvases) canvas.Fit();
    }

    private void Visit(SceneObject at, TreeContext here)
    {
        if (!at.IsActive) return;
        var components = at.ComponentSpan;
        var first = items.Count;
        SortingGroup? sorting = null;
        Component? mask = null;
        foreach (var component in components)
        {
            switch (component)
            {
                case Canvas { Enabled: false }:
                    return;
                case Canvas canvas:
                    Enter(canvas, ref here);
                    break;
                case CanvasGroup group:
                    here.Group = Groups.Add(group, here.Group);
                    break;
                case SortingGroup { Enabled: true } group:
                    sorting = group;
                    break;
                case RectMask or Mask:
                    mask = component;
                    break;
                case Camera { Enabled: true } camera when isShown:
                    cameras.Add(camera);
                    break;
            }
        }

        var inside = sorting is null ? here : here.InGroup(at.Transform);
        foreach (var component in isShown ? components : [])
            if (component is Drawable drawable) Add(drawable, inside, isUnseen: mask is Mask { Enabled: true, ShowsGraphic: false } && drawable is Graphic);
        if (mask is not null) inside.Mask = Masks.Add(mask, inside.Mask);
        foreach (var child in at.ChildSpan) Visit(child, inside);
        if (sorting is not null) MergeGroup(CollectionsMarshal.AsSpan(items)[first..], here.OrderOf(sorting), inside.SortTransform!);
    }

    /// <summary>
    /// Sets the context for the objects on a canvas. Only a canvas outside of all others is added to the list, since the same camera draws those
    /// inside it.
    /// </summary>
    private void Enter(Canvas canvas, ref TreeContext here)
    {
        if (here.Canvas < 0)
        {
            here.Canvas = canvases.Count;
            canvases.Add(canvas);
        }
        here.Order = here.OrderOf(canvas);
        here.SortTransform ??= canvas.Transform;
        here.IsOnCanvas = true;
    }

    private void Add(Drawable drawable, in TreeContext here, bool isUnseen) => items.Add(new()
    {
        Drawable = drawable,
        Transform = drawable.Transform,
        SortTransform = here.SortTransform ?? drawable.Transform,
        Order = drawable is Renderer renderer ? here.OrderOf(renderer) : here.Order,
        Layer = 1 << drawable.Object.Layer,
        Canvas = here.Canvas,
        Group = here.Group,
        Mask = here.Mask,
        IsUnseen = isUnseen,
    });

    /// <summary>
    /// Sorts the items of a sorting group, then gives all of them the group's drawing order and position, so that no other item can come between
    /// them.
    /// </summary>
    private static void MergeGroup(Span<DrawItem> group, long order, Transform place)
    {
        // Insertion sort: groups are small and nearly sorted, and items with equal order must keep their sequence.
        for (var i = 1; i < group.Length; i++)
        {
            var item = group[i];
            var to = i;
            for (; to > 0 && group[to - 1].Order > item.Order; to--) group[to] = group[to - 1];
            group[to] = item;
        }
        foreach (ref var item in group) (item.Order, item.SortTransform) = (order, place);
    }

    private void SortCameras()
    {
        for (var i = 1; i < cameras.Count; i++)
            for (var at = i; at > 0 && cameras[at - 1].Depth > cameras[at].Depth; at--) (cameras[at - 1], cameras[at]) = (cameras[at], cameras[at - 1]);
    }

    private Camera? CameraOf(Canvas canvas)
    {
        if (canvas.Camera.Exists()) return canvas.Camera;
        foreach (var camera in cameras)
            if (camera.Target is null && (camera.Mask & 1 << canvas.Object.Layer) != 0) return camera;
        return null;
    }

    private void FillViews()
    {
        viewCount = 0;
        foreach (var camera in cameras) NextView().Begin(camera);
        var screen = NextView();
        // Empties the last view (for canvases without a camera) and the unused ones after it. They would otherwise keep removed cameras and their
        // scenes in memory.
        for (var i = viewCount - 1; i < views.Count; i++) views[i].Begin(null);
        // Objects outside of canvases normally need a camera to be seen. Without any camera, they are drawn on the screen too.
        var isWorldOnScreen = cameras.Count == 0;
        for (var i = 0; i < items.Count; i++)
        {
            ref readonly var item = ref Items[i];
            if (item.Canvas < 0)
            {
                if (isWorldOnScreen) screen.Add(i, item);
                for (var camera = 0; camera < cameras.Count; camera++) views[camera].Add(i, item);
                continue;
            }
            if (ViewThatTakes(item) is { } taker) taker.Add(i, item);
            else if (canvases[item.Canvas].ShownBy is not { } shownBy) screen.Add(i, item);
            // A canvas whose own camera is inactive is in no view.
            else if (cameras.IndexOf(shownBy) is >= 0 and var index) views[index].Add(i, item);
        }
    }

    /// <summary>
    /// Returns the view of the first camera that takes this item away from its canvas (see <see cref="Camera.TakesFromCanvases"/>), or null.
    /// </summary>
    private CameraView? ViewThatTakes(in DrawItem item)
    {
        for (var i = 0; i < cameras.Count; i++)
            if (cameras[i].TakesFromCanvases && (cameras[i].Mask & item.Layer) != 0) return views[i];
        return null;
    }

    private CameraView NextView()
    {
        if (viewCount == views.Count) views.Add(new());
        return views[viewCount++];
    }
}
