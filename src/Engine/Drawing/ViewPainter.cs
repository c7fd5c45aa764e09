namespace Tivane.Engine;

/// <summary>Draws the views of all cameras.</summary>
internal sealed class ViewPainter(Batch batch, DrawList list)
{
    private readonly Painter painter = new(batch);

    /// <summary>Draws the views of all cameras that have no render texture of their own.</summary>
    /// <param name="into">The render target for the picture; null for the window.</param>
    /// <param name="screen">The part of the window or render target that shows the game.</param>
    /// <param name="layers">Bit mask of the layers to draw.</param>
    public void DrawScreen(RenderTarget? into, PixelArea screen, int layers)
    {
        foreach (var view in list.Views)
            if (view.Camera?.Target is null) Draw(view, into, screen, view.Camera?.Background, layers);
    }

    public void DrawTargets()
    {
        foreach (var view in list.Views)
            if (view.Camera is { Target: { } target } camera)
                Draw(view, target.Target, new(0, 0, target.Width, target.Height), camera.Background ?? Color.Clear, -1);
    }

    private void Draw(CameraView view, RenderTarget? into, PixelArea whole, Color? background, int layers)
    {
        if (view.Count == 0 && background is null) return;
        var area = whole.Part(view.Camera?.Viewport ?? new(0, 0, 1, 1));
        batch.Begin(into, area.X, area.Y, area.Width, area.Height);
        if (background is { } color)
        {
            batch.PushClip(area.X, area.Y, area.Width, area.Height);
            batch.Clear(color);
            batch.PopClip();
        }
        view.Sort(list.Items);
        painter.SetView(view.ToClip, area);
        for (var from = FirstSeen(view, layers); from < view.Count; from = DrawItems(view, from, layers)) { }
        list.Masks.Enter(0, painter);
    }

    /// <summary>
    /// Returns the index of the last item that hides everything behind it, such as the background of a screen that lies over another one. 0 if there
    /// is none.
    /// </summary>
    private int FirstSeen(CameraView view, int layers)
    {
        var items = list.Items;
        for (var at = view.Count - 1; at > 0; at--)
        {
            ref readonly var item = ref items[view[at]];
            if (item.Mask == 0 && (item.Layer & layers) != 0 && !item.IsUnseen && item.Drawable is { IsSolid: true, IsActive: true }
                && list.Groups.AlphaOf(item.Group) >= 1 && Projection.FillsView(item.Transform.World * view.ToClip, item.Transform.Rect)) return at;
        }
        return 0;
    }

    /// <summary>Draws the items from an index on. If one fails, it is disabled, and the index of the next one is returned.</summary>
    private int DrawItems(CameraView view, int from, int layers)
    {
        var items = list.Items;
        var at = from;
        try
        {
            for (; at < view.Count; at++)
            {
                ref readonly var item = ref items[view[at]];
                if (!item.Drawable.IsActive || item.IsUnseen || (item.Layer & layers) == 0) continue;
                painter.Alpha = list.Groups.AlphaOf(item.Group);
                if (painter.Alpha == 0) continue;
                list.Masks.Enter(item.Mask, painter);
                painter.PlaceAt(item.Transform);
                item.Drawable.Draw(painter);
            }
        }
        catch (Exception exception)
        {
            var failed = items[view[at++]].Drawable;
            failed.Enabled = false;
            Game.Log.Exception(exception, $"drawing {failed}, which is switched off");
        }
        return at;
    }
}
