namespace Tivane.Engine;

/// <summary>
/// Shows the chosen one of several options. A click opens a list of all options in front of everything else; it closes when an option is chosen or
/// something outside is touched.
/// </summary>
public class DropDown : Selectable, IPointerClick, IUpdate
{
    /// <summary>Order of the open list's canvas, in front of all others.</summary>
    private const int FrontOrder = 30_000;

    private int value;
    private SceneObject? openList;

    /// <summary>Call <see cref="RefreshOptions"/> after changing this list.</summary>
    [FromScene] public List<string> Options { get; set; } = [];

    /// <summary>Index of the chosen option.</summary>
    [FromScene] public int Value { get => value; set => Set(value, reports: true); }

    [FromScene] public IShowsText? Label { get; set; }

    /// <summary>
    /// Template of the list that opens: an inactive object below this one, placed where the list is to appear. Each opening shows a copy of it.
    /// </summary>
    [FromScene] public DropDownList? List { get; set; }

    /// <summary>Raised when the player or code changes <see cref="Value"/>, but not by <see cref="SetQuietly"/>.</summary>
    [FromScene] public SceneEvent<int> OnValueChanged { get; } = new();

    public bool IsOpen => openList.Exists();

    public void SetQuietly(int value) => Set(value, reports: false);

    /// <summary>
    /// Call this after changing <see cref="Options"/>: closes the open list and updates the label. If the chosen option no longer exists, the last
    /// one becomes the chosen one, without raising <see cref="OnValueChanged"/>.
    /// </summary>
    public void RefreshOptions()
    {
        Close();
        value = Math.Clamp(value, 0, Math.Max(0, Options.Count - 1));
        if (Label is { } label) label.Text = value < Options.Count ? Options[value] : "";
    }

    public void Open()
    {
        if (IsOpen || !IsActive || !IsInteractable || List is not { } list) return;
        // The list gets a canvas of its own, outside of all masks and in front of everything. A touch beside the list closes it.
        openList = new("Open list", Root, active: false) { Layer = Object.Layer };
        openList.Add<Canvas>(canvas => canvas.Order = FrontOrder);
        new SceneObject("Outside", openList).Add<TouchCatcher>(catcher => catcher.Touched = Close);
        openList.Active = true;
        var shown = list.Object.Clone(Object, setUp: copy => copy.Get<DropDownList>()!.Fill(Options, Value, Choose));
        shown.Active = true;
        Detach(shown);
    }

    public void Close()
    {
        openList?.Destroy();
        openList = null;
    }

    public virtual void OnPointerClick(PointerEvent pointer) => Open();

    public override void OnSubmit() => Open();

    /// <summary>
    /// Keeps the focus while the list is open, even when the list is scrolled, so that Escape closes the list and nothing behind it.
    /// </summary>
    public void Update()
    {
        if (IsOpen) Game.Input.Focus = this;
    }

    protected internal override bool OnKey(KeyPress key)
    {
        if (key.Key != KeyCode.Escape || !IsOpen) return base.OnKey(key);
        Close();
        return true;
    }

    protected override void OnCreate() => RefreshOptions();

    protected override void OnDisable()
    {
        Close();
        base.OnDisable();
    }

    /// <summary>The outermost canvas around this control; without a canvas, the outermost object.</summary>
    private SceneObject Root
    {
        get
        {
            var (canvas, outermost) = ((SceneObject?)null, Object);
            for (var at = Object; at is not null; at = at.Parent)
            {
                outermost = at;
                if (at.Get<Canvas>() is not null) canvas = at;
            }
            return canvas ?? outermost;
        }
    }

    private void Choose(int option)
    {
        Close();
        Value = option;
    }

    private void Set(int wanted, bool reports)
    {
        var before = value;
        value = wanted;
        if (!IsCreated) return;
        RefreshOptions();
        if (reports && value != before) Report(OnValueChanged, value);
    }

    /// <summary>
    /// Moves the open list to its own canvas without changing its place on the screen. If there is no space below this control, the list is placed
    /// above it.
    /// </summary>
    private void Detach(SceneObject shown)
    {
        shown.Get<DropDownList>()!.ScrollTo(Value, Options.Count);
        var list = shown.Transform;
        var (place, size) = (list.LocalPosition, list.Size);
        if (Game.Display.ToScreen(list, list.Rect.Min).Y < 0 && Game.Display.ToScreen(Transform, Transform.Rect.Center).Y < Game.Screen.Size.Y / 2)
            // As far above the control as the list would have been below it.
            place.Y = Transform.Rect.Top - list.Rect.Y + (Transform.Rect.Y - place.Y - list.Rect.Top);
        (list.AnchorMin, list.AnchorMax) = (new(0.5f), new(0.5f));
        (list.Size, list.LocalPosition) = (size, place);
        shown.SetParent(openList, keepPlace: true);
    }
}
