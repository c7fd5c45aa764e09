using System.Numerics;
using System.Text;

namespace Tivane.Engine;

/// <summary>
/// A single line of text that the player can edit after a click on it. The label must be inside an object that clips long text. Caret, selection and
/// underline are bars directly below the label in the object tree; the field positions them.
/// </summary>
public class TextField : Selectable, IPointerClick, IDragChooser, IDrag
{
    /// <summary>Two presses at the same place within this time select the whole text.</summary>
    private const double DoublePressSeconds = 0.35;

    private readonly TextEditor editor = new();
    private readonly TextFieldLook look;
    private string composition = "";
    private int compositionCaret;
    private (double Time, Vector2 Place) lastPress = (double.NegativeInfinity, default);

    public TextField()
    {
        look = new(this);
        editor.Accepts = IsAccepted;
    }

    /// <summary>Never longer than <see cref="Limit"/>. Contains only characters that the font can show, except in a password.</summary>
    [FromScene] public string Text { get => editor.Text; set => Set(value, reports: true); }

    /// <summary>Maximum length of the text in UTF-16 code units; 0 for no limit.</summary>
    [FromScene] public int Limit { get => editor.Limit; set => editor.Limit = value; }

    [FromScene] public TextKind Kind { get; set; }

    [FromScene] public IEditableText? Label { get; set; }

    /// <summary>Shown while the text is empty.</summary>
    [FromScene] public Graphic? Placeholder { get; set; }

    /// <summary>Shown while the player is editing, such as a highlighted frame.</summary>
    [FromScene] public SceneObject? Mark { get; set; }

    [FromScene] public Transform? Caret { get; set; }

    [FromScene] public Transform? Selection { get; set; }

    /// <summary>A bar under the text that an input method is still composing.</summary>
    [FromScene] public Transform? Underline { get; set; }

    /// <summary>Raised when the player or code changes <see cref="Text"/>, but not by <see cref="SetQuietly"/>.</summary>
    [FromScene] public SceneEvent<string> OnValueChanged { get; } = new();

    [FromScene] public SceneEvent<string> OnEndEdit { get; } = new();

    public bool IsEditing { get; private set; }

    /// <summary>Position of the caret in the text, in UTF-16 code units.</summary>
    public int CaretPlace => editor.Caret;

    /// <summary>The end of the selection opposite the caret, in UTF-16 code units.</summary>
    public int AnchorPlace => editor.Anchor;

    /// <summary>The area of the caret, in screen units.</summary>
    public Rect CaretOnScreen => look.CaretOnScreen;

    public void SetQuietly(string text) => Set(text, reports: false);

    public void BeginEdit()
    {
        if (IsEditing || !IsActive || !IsInteractable) return;
        Game.Input.Focus = this;
        IsEditing = true;
        editor.MoveTo(Text.Length);
        Show();
    }

    public void EndEdit()
    {
        if (!IsEditing) return;
        IsEditing = false;
        (composition, compositionCaret) = ("", 0);
        editor.MoveTo(0);
        Show();
        OnEndEdit.Invoke(Text);
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        if (!IsEditing) return;
        editor.MoveTo(look.PlaceUnder(pointer));
        if (pointer.StartTime - lastPress.Time < DoublePressSeconds && Vector2.Distance(pointer.Position, lastPress.Place) < Game.Input.DragThreshold * 2)
            editor.SelectAll();
        lastPress = (pointer.StartTime, pointer.Position);
        Show();
    }

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (IsEditing) return;
        BeginEdit();
        editor.MoveTo(look.PlaceUnder(pointer));
        lastPress = (pointer.StartTime, pointer.StartPosition);
        Show();
    }

    /// <summary>While the text is being edited, horizontal drags belong to the field: they select text.</summary>
    public bool TakesDrag(PointerEvent pointer) => IsEditing && MathF.Abs(pointer.Position.X - pointer.StartPosition.X) >= Game.Input.DragThreshold;

    public void OnDrag(PointerEvent pointer)
    {
        editor.MoveTo(look.PlaceUnder(pointer), select: true);
        Show();
    }

    public override void OnSubmit() => BeginEdit();

    public override void OnDeselect() => EndEdit();

    /// <summary>While the text is being edited, the field handles every key, so that keys have no other effect in the game.</summary>
    protected internal override bool OnKey(KeyPress key)
    {
        if (!IsEditing) return base.OnKey(key);
        // While an input method is composing text, the keys control the input method and must not edit the field.
        if (composition.Length > 0) return true;
        if (key.Key is KeyCode.Enter or KeyCode.Escape) EndEdit();
        else Edit(key);
        return true;
    }

    protected internal override void OnText(string text)
    {
        if (!IsEditing) return;
        var before = Text;
        editor.Insert(text);
        ShowChange(before, reports: true);
    }

    protected internal override void OnComposition(string text, int caret)
    {
        if (!IsEditing) return;
        // Deletes the selected text when a composition starts, because the composed text replaces it.
        if (composition.Length == 0 && editor.Selection.Length > 0 && text.Length > 0) OnText("");
        (composition, compositionCaret) = (text, Math.Clamp(caret, 0, text.Length));
        Show();
    }

    protected override void OnCreate()
    {
        // Formatting tags in a player's text must be shown and not applied, and the caret requires a single left-aligned line.
        if (Label is Label line) (line.Align, line.Wraps, line.HasTags) = (Align.Left, false, false);
        // Applies the length limit, which a scene file may set after the text.
        editor.Set(Text);
        Show();
    }

    private void Set(string text, bool reports)
    {
        var before = Text;
        editor.Set(text);
        ShowChange(before, reports);
    }

    private void Edit(KeyPress key)
    {
        var before = Text;
        switch (key.Key)
        {
            case KeyCode.Left or KeyCode.Right:
                editor.Step(key.Key == KeyCode.Right, word: key.Command, select: key.Shift);
                break;
            case KeyCode.Home or KeyCode.Up:
                editor.MoveTo(0, select: key.Shift);
                break;
            case KeyCode.End or KeyCode.Down:
                editor.MoveTo(Text.Length, select: key.Shift);
                break;
            case KeyCode.Backspace or KeyCode.Delete:
                editor.Delete(key.Key == KeyCode.Delete, word: key.Command);
                break;
            case KeyCode.A when key.Command:
                editor.SelectAll();
                break;
            case KeyCode.C or KeyCode.X when key.Command && editor.Selection.Length > 0 && Kind != TextKind.Password:
                Game.Input.Clipboard.Text = editor.Selection;
                if (key.Key == KeyCode.X) editor.Insert("");
                break;
            case KeyCode.V when key.Command:
                editor.Insert(Game.Input.Clipboard.Text);
                break;
        }
        ShowChange(before, reports: true);
    }

    private void ShowChange(string before, bool reports)
    {
        Show();
        if (reports && Text != before) Report(OnValueChanged, Text);
    }

    private void Show()
    {
        if (!IsCreated) return;
        var start = editor.Caret;
        var shown = Kind == TextKind.Password ? new string(CanShow('●') ? '●' : '*', Text.Length) : Text;
        look.Show(shown.Insert(start, composition), start + compositionCaret, editor.SelectionStart..editor.SelectionEnd, start..(start + composition.Length));
    }

    private bool IsAccepted(Rune rune) => Kind == TextKind.Digits ? rune.Value is >= '0' and <= '9' : Kind == TextKind.Password || CanShow(rune.Value);

    private bool CanShow(int codePoint) => Label?.CanShow(codePoint) ?? true;
}
