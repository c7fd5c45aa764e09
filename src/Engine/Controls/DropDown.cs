namespace Tivane.Engine;

/// <summary>Shows one of several options, and all of them in a list that opens over everything until one is chosen or something else is touched.</summary>
public class DropDown : Selectable, IPointerClick, IUpdate
{
    private const int FrontOrder = 30_000;

    private int value;
    private SceneObject? open;

    /// <summary>May be changed at any time; call <see cref="ShowOptions"/> after it.</summary>
    [FromScene] public List<string> Options { get; set; } = [];

    /// <summary>The number of the chosen option, from 0.</summary>
    [FromScene] public int Value { get => value; set => Set(value, reports: true); }

    [FromScene] public IShowsText? Label { get; set; }

    /// <summary>An inactive object below, placed as the list is to appear; each opening makes a copy.</summary>
    [FromScene] public DropDownList? List { get; set; }

    /// <summary>Also called when code changes the value.</summary>
    [FromScene] public SceneEvent<int> OnValueChanged { get; } = new();

    public bool IsOpen => open.Exists();

    public void SetQuietly(int value) => Set(value, reports: false);

    /// <summary>Shows the chosen option anew, or the last one where there are fewer now.</summary>
    public void ShowOptions()
    {
        Close();
        value = Math.Clamp(value, 0, Math.Max(0, Options.Count - 1));
        if (Label is { } label) label.Text = value < Options.Count ? Options[value] : "";
    }

    public void Open()
    {
        if (IsOpen || !IsActive || !IsInteractable || List is not { } list) return;
        // Outside all masks, with an order above all others. What is touched beside the list closes it.
        open = new("Open list", Root, active: false) { Layer = Object.Layer };
        open.Add<Canvas>(it => it.Order = FrontOrder);
        new SceneObject("Outside", open).Add<TouchCatcher>(it => it.Touched = Close);
        open.Active = true;
        var shown = list.Object.Clone(Object, setUp: copy => copy.Get<DropDownList>()!.Fill(Options, Value, Choose));
        shown.Active = true;
        Detach(shown);
    }

    public void Close()
    {
        open?.Destroy();
        open = null;
    }

    public virtual void OnPointerClick(PointerEvent pointer) => Open();

    public override void OnSubmit() => Open();

    /// <summary>A finger that has scrolled through the list leaves the keys here: Escape still closes it, and nothing behind it.</summary>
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

    protected override void OnCreate() => ShowOptions();

    protected override void OnDisable()
    {
        Close();
        base.OnDisable();
    }

    /// <summary>The outermost canvas around this control, or else the outermost object.</summary>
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
        ShowOptions();
        if (reports && value != before) Report(OnValueChanged, value);
    }

    /// <summary>Moves the list out to its own canvas, to where it was seen; above this control where there is no room below.</summary>
    private void Detach(SceneObject shown)
    {
        shown.Get<DropDownList>()!.ScrollTo(Value, Options.Count);
        var list = shown.Transform;
        var (place, size) = (list.LocalPosition, list.Size);
        if (Game.Display.ToScreen(list, list.Rect.Min).Y < 0 && Game.Display.ToScreen(Transform, Transform.Rect.Center).Y < Game.Screen.Size.Y / 2)
            place.Y = Transform.Rect.Top - list.Rect.Y + (Transform.Rect.Y - place.Y - list.Rect.Top);
        (list.AnchorMin, list.AnchorMax) = (new(0.5f), new(0.5f));
        (list.Size, list.LocalPosition) = (size, place);
        shown.SetParent(open, keepPlace: true);
    }
}
