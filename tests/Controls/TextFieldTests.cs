/*
 * Checks editing in a text field: keys, selection, limits, composed text, focus and scrolling. The
 * constructor builds a field 100 wide whose label is a PlainText, where a UTF-16 code unit is 10
 * wide, so caret and selection places can be worked out by hand. Begin brings the field into a
 * state written as a string such as "a[bc]|d", Type sends a key or a text and runs a frame, and
 * Describe writes the state back in the same notation. The shared log records value changes and
 * ends of editing, and Begin clears it.
 */
using System.Numerics;

namespace Tivane.Tests.Controls;

public sealed class TextFieldTests : ControlTest
{
    private readonly List<string> log = [];
    private readonly TextField field;
    private readonly PlainText line;

    public TextFieldTests()
    {
        var frame = AddPane("Field", width: 100, height: 40);
        line = new SceneObject("Text", frame.Object).Add<PlainText>();
        line.Transform.Stretch();
        field = frame.Object.Add<TextField>(it =>
        {
            (it.Label, it.Placeholder) = (line, AddPane(frame.Object, "Placeholder"));
            // Otherwise the placeholder, which lies over the field, could catch the taps meant for
            // it.
            it.Placeholder.TouchTarget = false;
            (it.Caret, it.Selection, it.Underline) = (AddBar("Caret", 2), AddBar("Selection", 0), AddBar("Underline", 0));
        });
        field.OnValueChanged.Add(text => log.Add(text));
        field.OnEndEdit.Add(text => log.Add($"end {text}"));
    }

    /// <summary>Cases: the text before, the keys pressed, the text after. "|" is the caret, "[" and "]" enclose the selection.</summary>
    [Theory]
    [InlineData("ab|cd", "Left", "a|bcd")]
    [InlineData("ab|cd", "Shift+Right Shift+Right", "ab[cd]|")]
    [InlineData("a[bc]|d", "Left", "a|bcd")]
    [InlineData("a[bc]|d", "Right", "abc|d")]
    [InlineData("a[bc]|d", "Backspace", "a|d")]
    [InlineData("ab|cd", "Backspace Delete", "a|d")]
    [InlineData("|ab", "Backspace Left", "|ab")]
    [InlineData("ab|cd", "Shift+Home", "|[ab]cd")]
    [InlineData("one two|", "Ctrl+Left", "one |two")]
    [InlineData("one two|", "Ctrl+Backspace", "one |")]
    [InlineData("one| two", "Ctrl+Delete", "one|two")]
    [InlineData("a😀|b", "Left", "a|😀b")]
    [InlineData("a👨‍👩‍👧|b", "Backspace", "a|b")]
    [InlineData("a[bc]|d", "Ctrl+X End Ctrl+V Ctrl+V", "adbcbc|")]
    [InlineData("ab|cd", "Ctrl+A Ctrl+C Right Ctrl+V", "abcdabcd|")]
    [InlineData("a[bc]|d", "'x\ny'", "axy|d")]
    [InlineData("ab|cd", "'漢☃字'", "ab漢字|cd")]
    public void Keys_edit_the_text_of_a_text_field_and_move_its_caret(string before, string keys, string after)
    {
        Begin(before);
        // Keys are separated by spaces, so a text in quotes must not contain one.
        foreach (var key in keys.Split(' ')) Type(key);
        Assert.Equal(after, Describe());
    }

    [Fact]
    public void A_text_field_limits_the_length_and_kind_of_its_text_without_splitting_a_character()
    {
        field.Limit = 5;
        field.Text = "abcdefg";
        Assert.Equal("abcde", field.Text);
        Begin("ab|c");
        Type("'x😀'");
        // The x brings the text to 4 code units. The emoji needs two more, which would exceed 5,
        // so it is dropped whole instead of being cut in half.
        Assert.Equal("abx|c", Describe());
        Type("'😀'");
        Assert.Equal("abx|c", Describe());
        field.Kind = TextKind.Digits;
        field.Text = "1-2b3";
        Assert.Equal("123", field.Text);
    }

    [Fact]
    public void A_tap_on_a_text_field_begins_editing_and_a_tap_elsewhere_ends_it()
    {
        field.Text = "abc";
        // Must change the text without an entry in the log, which is compared in full below.
        field.SetQuietly("abcd");
        Tap(-28, 0);
        Assert.True(field.IsEditing);
        // The text starts at -50, so the tap at -28 is 22 into it and nearest to the boundary
        // after two characters, at -30. The tolerance allows for the width of the caret.
        Assert.Equal(-30, Loop.Input.TextPlace!.Value.Center.X - Loop.Screen.Size.X / 2, 1.5f);
        Loop.Input.Text("x");
        Press(KeyCode.D);
        // While editing, the field keeps key presses from the rest of the game.
        Assert.False(Loop.Input.WentDown(KeyCode.D));
        Tap(300, 0);
        Loop.Input.Text("y");
        Frames();
        Assert.Equal(["abc", "abxcd", "end abxcd"], log);
        Assert.False(field.IsEditing);
        Assert.Null(Loop.Input.TextPlace);
    }

    [Fact]
    public void The_end_of_editing_can_change_other_controls_of_a_closing_dialog()
    {
        var dialog = new SceneObject("Dialog", Scene);
        field.Object.SetParent(dialog);
        var ok = AddPane(dialog, "Ok").Object.Add<Button>();
        field.OnEndEdit.Add(_ => ok.Interactable = false);
        field.BeginEdit();
        // Ends the editing in the middle of closing the dialog, which is when the handler disables
        // the button.
        dialog.Active = false;
        Assert.Equal("end ", log[^1]);
        dialog.Active = true;
        // The button was changed while its dialog was being switched off, and must show that once
        // it is active again.
        Assert.Equal(ok.DisabledColor, ok.Graphic!.Tint);
    }

    [Fact]
    public void Typing_right_after_a_quick_tap_reaches_the_text_field()
    {
        Touch(TouchPhase.Down, 0, 0);
        Touch(TouchPhase.Up, 0, 0);
        // Queued before the tap has been handled, so the text has to wait behind it until the
        // field is being edited.
        Loop.Input.Text("hi");
        Loop.Input.KeyDown(new(KeyCode.Escape));
        Frames(2);
        Assert.Equal(["hi", "end hi"], log);
    }

    [Fact]
    public void Text_composed_by_an_input_method_is_underlined_and_not_part_of_the_value_until_confirmed()
    {
        Begin("ab|cd");
        log.Clear();
        Loop.Input.Composition("かn", 2);
        Frames();
        // The composed text shows at the caret and is underlined over 2 * 10 units, but the value
        // stays as it was and no change is reported.
        Assert.Equal(new { Shown = "abかncd", Text = "abcd", UnderlineWidth = 20f, Changes = 0 },
            new { Shown = line.Text, field.Text, UnderlineWidth = field.Underline!.Size.X, Changes = log.Count });
        // During composition this key belongs to the input method, so the b before the caret must
        // survive.
        Type("Backspace");
        Loop.Input.Composition("", 0);
        Loop.Input.Text("缶");
        Frames();
        Assert.Equal(new { Shown = "ab缶cd", Edited = "ab缶|cd" }, new { Shown = line.Text, Edited = Describe() });
        Assert.False(field.Underline.Object.Active);

        Loop.Input.Composition("かn", 2);
        Frames();
        field.EndEdit();
        field.BeginEdit();
        // Ending the editing discards the unconfirmed text. Editing then begins anew with the
        // caret at the end, after 5 * 10 units.
        Assert.Equal(new { Shown = "ab缶cd", CaretX = 50f }, new { Shown = line.Text, CaretX = line.WidthUpTo(field.CaretPlace) });
    }

    [Fact]
    public void A_long_text_scrolls_so_that_the_caret_stays_visible()
    {
        Assert.True(field.Placeholder!.Enabled);
        Begin("0123456789abcde|");
        Assert.False(field.Placeholder!.Enabled);
        // The text is 150 wide in a field of 100, so it moves left by 50 to show the caret at its
        // end.
        Assert.Equal(-50, line.Transform.Position.X);
        Type("Left");
        // The caret is now at 140 - 50 = 90, still in view, so nothing moves.
        Assert.Equal(-50, line.Transform.Position.X);
        Type("Home");
        Assert.Equal(0, line.Transform.Position.X);
        Type("End");
        for (var i = 0; i < 10; i++) Type("Backspace");
        // The remaining five characters fit, so no empty room may be left by the old scroll
        // offset.
        Assert.Equal(0, line.Transform.Position.X);
        field.Text = "0123456789abcde";
        Type("End");
        field.EndEdit();
        Assert.Equal(0, line.Transform.Position.X);
    }

    [Fact]
    public void Dragging_selects_text_and_a_double_tap_selects_all()
    {
        Begin("abcdef|");
        Drag(new(-40, 0), new(-11, 0));
        // Measured from the left edge at -50, the drag runs from 10 to 39, which is nearest to
        // places 1 and 4. The selection then lies between 10 and 40, with its centre at 25 - 50 =
        // -25.
        Assert.Equal("a[bcd]|ef", Describe());
        Assert.Equal(new { SelectionWidth = 30f, SelectionX = -25f },
            new { SelectionWidth = field.Selection!.Size.X, SelectionX = field.Selection.LocalPosition.X });
        Touch(TouchPhase.Up, -11, 0);
        // Wait long enough that the drag's touch does not count as the first of the two taps.
        Frames(60);
        Tap(0, 0);
        Tap(0, 0);
        Assert.Equal("[abcdef]|", Describe());
    }

    /// <summary>
    /// Sets the text and reaches the described caret and selection with real key presses. The
    /// string needs a "|", and a selection must have it at its right end, since the selection is
    /// made by moving right: "a[bc]|d" becomes Home, Right, Shift+Right, Shift+Right.
    /// </summary>
    private void Begin(string described)
    {
        var plain = described.Replace("[", "").Replace("]", "").Replace("|", "");
        field.Text = plain;
        field.BeginEdit();
        // Both places are counted without the other marks: "a[bc]|d" gives caret 3 and anchor 1.
        // Without a "[" the anchor is -1.
        var caret = described.Replace("[", "").Replace("]", "").IndexOf('|');
        var anchor = described.Replace("|", "").IndexOf('[');
        // Home gives a known start. The loops compare places instead of counting presses, because
        // one press may pass several code units, as with an emoji.
        Type("Home");
        while (field.CaretPlace < (anchor < 0 ? caret : anchor)) Type("Right");
        while (field.CaretPlace < caret) Type("Shift+Right");
        log.Clear();
    }

    private string Describe()
    {
        var (start, end) = (Math.Min(field.CaretPlace, field.AnchorPlace), Math.Max(field.CaretPlace, field.AnchorPlace));
        if (start == end) return field.Text.Insert(start, "|");
        // The right bracket goes in first, so that the start place is still valid for the left
        // one.
        var selected = field.Text.Insert(end, "]").Insert(start, "[");
        // A caret at the right end lies behind both inserted brackets, hence end + 2.
        return field.CaretPlace == start ? selected.Insert(start, "|") : selected.Insert(end + 2, "|");
    }

    /// <summary>Presses a key, such as "Left" or "Ctrl+X", or enters a text, such as "'abc'".</summary>
    private void Type(string key)
    {
        if (key[0] == '\'') Loop.Input.Text(key.Trim('\''));
        else
        {
            // The last part names the key, and the parts before it are found by their text. An
            // unknown name makes Enum.Parse throw.
            var code = Enum.Parse<KeyCode>(key.Split('+')[^1]);
            Loop.Input.KeyDown(new(code, Shift: key.Contains("Shift+"), Command: key.Contains("Ctrl+")));
            Loop.Input.KeyUp(code);
        }
        Frames();
    }

    /// <summary>
    /// The bars are children of the text line, so they move along when it scrolls.
    /// </summary>
    private Transform AddBar(string name, float width)
    {
        var bar = new SceneObject(name, line.Object).Transform;
        bar.Size = new(width, 30);
        return bar;
    }
}
