using System.Globalization;
using System.Text;

namespace Tivane.Engine;

/// <summary>
/// The text of a text field with its caret and selection, and the operations that keys perform on them. Positions count UTF-16 code units, as in
/// strings, but are never inside a character.
/// </summary>
internal sealed class TextEditor
{
    public string Text { get; private set; } = "";

    public int Caret { get; private set; }

    /// <summary>The end of the selection opposite the caret. Equal to the caret if nothing is selected.</summary>
    public int Anchor { get; private set; }

    /// <summary>Maximum length of the text in UTF-16 code units; 0 for no limit.</summary>
    public int Limit { get; set; }

    /// <summary>Whether a character is allowed in the text. Others are removed.</summary>
    public Func<Rune, bool> Accepts { get; set; } = static _ => true;

    public int SelectionStart => Math.Min(Caret, Anchor);

    public int SelectionEnd => Math.Max(Caret, Anchor);

    public string Selection => Text[SelectionStart..SelectionEnd];

    /// <summary>Replaces the whole text. Caret and selection keep their positions where the new text is long enough.</summary>
    public void Set(string text)
    {
        var (caret, anchor) = (Caret, Anchor);
        Text = Fit(text, Limit);
        (Caret, Anchor) = (Snap(caret), Snap(anchor));
    }

    /// <summary>Replaces the selection by a text, which is shortened if the limit requires it.</summary>
    public void Insert(string text)
    {
        var rest = Text.Remove(SelectionStart, SelectionEnd - SelectionStart);
        var inserted = Limit > 0 && Limit <= rest.Length ? "" : Fit(text, Limit > 0 ? Limit - rest.Length : 0);
        var start = SelectionStart;
        Text = rest.Insert(start, inserted);
        Caret = Anchor = start + inserted.Length;
    }

    public void MoveTo(int place, bool select = false)
    {
        Caret = Snap(place);
        if (!select) Anchor = Caret;
    }

    public void SelectAll() => (Anchor, Caret) = (0, Text.Length);

    /// <summary>
    /// Moves the caret by a character or a word. If text is selected and the selection isn't being extended, moves the caret to an end of the
    /// selection instead.
    /// </summary>
    public void Step(bool forward, bool word, bool select)
    {
        if (Caret != Anchor && !select) MoveTo(forward ? SelectionEnd : SelectionStart);
        else MoveTo(word ? NextWord(forward) : Next(forward), select);
    }

    public void Delete(bool forward, bool word)
    {
        if (Caret == Anchor) MoveTo(word ? NextWord(forward) : Next(forward), select: true);
        Insert("");
    }

    private int Next(bool forward)
    {
        if (forward) return Caret + StringInfo.GetNextTextElementLength(Text.AsSpan(Caret));
        // StringInfo can only search forwards, so the search for the previous character begins at the start of the text.
        var place = 0;
        for (var next = 0; next < Caret; next += StringInfo.GetNextTextElementLength(Text.AsSpan(next))) place = next;
        return place;
    }

    private int NextWord(bool forward)
    {
        var place = Caret;
        if (forward)
        {
            while (place < Text.Length && !char.IsWhiteSpace(Text[place])) place++;
            while (place < Text.Length && char.IsWhiteSpace(Text[place])) place++;
        }
        else
        {
            while (place > 0 && char.IsWhiteSpace(Text[place - 1])) place--;
            while (place > 0 && !char.IsWhiteSpace(Text[place - 1])) place--;
        }
        return place;
    }

    /// <summary>Returns the given position or, if that is inside a character, the beginning of this character.</summary>
    private int Snap(int place)
    {
        var snapped = 0;
        for (var next = 0; next <= place; next += StringInfo.GetNextTextElementLength(Text.AsSpan(next)))
        {
            snapped = next;
            if (next == Text.Length) break;
        }
        return snapped;
    }

    /// <summary>
    /// Removes characters that are not allowed, and shortens the text to a maximum length (0 for none) without splitting a character.
    /// </summary>
    private string Fit(string text, int limit)
    {
        var kept = new StringBuilder(text.Length);
        foreach (var rune in text.EnumerateRunes())
            if (!Rune.IsControl(rune) && Accepts(rune)) kept.Append(rune.ToString());
        if (limit == 0 || kept.Length <= limit) return kept.ToString();
        var fitting = kept.ToString();
        var end = 0;
        while (end + StringInfo.GetNextTextElementLength(fitting.AsSpan(end)) is var next && next <= limit) end = next;
        return fitting[..end];
    }
}
