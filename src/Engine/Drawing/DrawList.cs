using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>
/// All that the open scenes show, taken out of their trees once after each change of them: from frame to frame only places, colours and
/// alphas differ, and those are read from the components while drawing.
/// </summary>
internal sealed class DrawList
{
    private readonly List<DrawItem> items = [];
    private readonly List<Canvas> canvases = [];
    private readonly List<Camera> cameras = [];
    private readonly List<CameraView> views = [];
    private int viewCount;
    private int version = -1;

    /// <summary>Of a scene that isn't, only the canvases count: they have their size before the first picture.</summary>
    private bool isShown;

    /// <summary>In the order of the tree.</summary>
    public ReadOnlySpan<DrawItem> Items => CollectionsMarshal.AsSpan(items);

    /// <summary>The active ones, by depth.</summary>
    public IReadOnlyList<Camera> Cameras => cameras;

    /// <summary>What each of them draws, in their order; last comes what lies on the screen itself.</summary>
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
            foreach (var root in Game.Scenes.Open[i].RootList) Visit(root, Surroundings.World);
        }
        SortCameras();
        foreach (var canvas in canvases) canvas.ShownBy = CameraOf(canvas);
        FillViews();
        version = Game.Scenes.Version;
    }

    /// <summary>Gives the canvases the size of what their cameras see.</summary>
    public void FitCanvases()
    {
        foreach (var canvas in canvases) canvas.Fit();
    }

    private void Visit(SceneObject at, Surroundings here)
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
        if (sorting is not null) MakeOne(CollectionsMarshal.AsSpan(items)[first..], here.OrderOf(sorting), inside.Place!);
    }

    private void Enter(Canvas canvas, ref Surroundings here)
    {
        if (here.Canvas < 0)
        {
            here.Canvas = canvases.Count;
            canvases.Add(canvas);
        }
        here.Order = here.OrderOf(canvas);
        here.Place ??= canvas.Transform;
        here.IsOnCanvas = true;
    }

    private void Add(Drawable drawable, in Surroundings here, bool isUnseen) => items.Add(new()
    {
        Drawable = drawable,
        Transform = drawable.Transform,
        Place = here.Place ?? drawable.Transform,
        Order = drawable is Renderer renderer ? here.OrderOf(renderer) : here.Order,
        Layer = 1 << drawable.Object.Layer,
        Canvas = here.Canvas,
        Group = here.Group,
        Mask = here.Mask,
        IsUnseen = isUnseen,
    });

    /// <summary>Sorts what a group holds, and has it all count as one from then on.</summary>
    private static void MakeOne(Span<DrawItem> group, long order, Transform place)
    {
        // Few and nearly in order; equal ones must stay as they are.
        for (var i = 1; i < group.Length; i++)
        {
            var item = group[i];
            var to = i;
            for (; to > 0 && group[to - 1].Order > item.Order; to--) group[to] = group[to - 1];
            group[to] = item;
        }
        foreach (ref var item in group) (item.Order, item.Place) = (order, place);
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
        // Those that are left over would hold a camera that is gone, and with it all of its scene.
        for (var i = viewCount - 1; i < views.Count; i++) views[i].Begin(null);
        // Canvases don't need a camera, and as long as there is none at all the world doesn't either.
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
            if (TakerOf(item) is { } taker) taker.Add(i, item);
            else if (canvases[item.Canvas].ShownBy is not { } shownBy) screen.Add(i, item);
            else if (cameras.IndexOf(shownBy) is >= 0 and var index) views[index].Add(i, item);
        }
    }

    /// <summary>The view that takes something away from the canvas on which it lies.</summary>
    private CameraView? TakerOf(in DrawItem item)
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
