namespace Tivane.Engine;

/// <summary>Splits a text into letters and tags. The lists are reused for the next text, to avoid new allocations.</summary>
internal sealed class Letters
{
    private readonly List<Letter> letters = [];
    private readonly List<TextTag> open = [];

    /// <summary>The colours and alphas that letters get from tags. The first entry is for letters outside of all tags.</summary>
    public List<TextTint> Tints { get; } = [TextTint.None];

    public int Count => letters.Count;

    public Letter this[int index] => letters[index];

    /// <param name="size">Font size of the text. Sizes in tags are converted to a share of it.</param>
    /// <param name="spacing">Additional space between letters, for a text of size 1.</param>
    public void Read(string text, Font font, FontWeight weight, float size, bool hasTags, bool hasKerning, float spacing)
    {
        letters.Clear();
        open.Clear();
        Tints.Clear();
        Tints.Add(TextTint.None);
        var style = new Letter('\n', font[weight], 1, 0);
        for (var i = 0; i < text.Length; i++)
        {
            if (hasTags && text[i] == '<' && TextTag.TryRead(text.AsSpan(i), out var tag, out var length))
            {
                i += length - 1;
                if (tag.Kind == TextTagKind.LineBreak) letters.Add(style);
                else if (tag.Kind == TextTagKind.Less) letters.Add(style with { Character = '<' });
                else style = Change(tag, font, weight, size);
            }
            else if (text[i] != '\r')
            {
                letters.Add(style with { Character = text[i] == '\t' ? ' ' : text[i] });
                // Skips the second half of a surrogate pair: fonts contain only characters of 16 bits, so a longer one is shown as a single box.
                if (i + 1 < text.Length && char.IsSurrogatePair(text[i], text[i + 1])) i++;
            }
        }
        SetAdvances(hasKerning, spacing);
    }

    /// <summary>
    /// Returns the line that starts with a letter and fits into a width. It contains at least one letter, even if that is too wide.
    /// </summary>
    public LetterLine LineFrom(int first, float width)
    {
        var (pen, end, lastBreak) = (0f, first, first);
        for (var i = first; i < letters.Count; i++)
        {
            var letter = letters[i];
            if (letter.Character == '\n') return Line(first, end, i + 1, false);
            if (i > first && LineBreaks.Allow(letters[i - 1].Character, letter.Character)) lastBreak = i;
            if (!LineBreaks.IsSpace(letter.Character))
            {
                if (i > first && pen + letter.Width > width)
                    return Line(first, lastBreak > first ? lastBreak : i, lastBreak > first ? lastBreak : i, lastBreak == first);
                end = i + 1;
            }
            pen += letter.Advance;
        }
        return Line(first, end, -1, false);
    }

    private LetterLine Line(int first, int end, int next, bool splitsWord)
    {
        while (end > first && LineBreaks.IsSpace(letters[end - 1].Character)) end--;
        // An empty line has the height of its line break, or of the last one if it is at the end of the text.
        var (width, size) = (0f, end > first ? 0 : letters[Math.Min(first, letters.Count - 1)].Size);
        for (var i = first; i < end; i++)
        {
            width += i < end - 1 ? letters[i].Advance : letters[i].Width;
            size = MathF.Max(size, letters[i].Size);
        }
        return new(first, end, next, width, size, splitsWord);
    }

    /// <summary>
    /// Opens or closes a tag, and returns the format of the letters that follow. The character in the result is only a placeholder.
    /// </summary>
    private Letter Change(TextTag tag, Font font, FontWeight weight, float size)
    {
        if (!tag.Closes) open.Add(tag);
        else
            for (var i = open.Count - 1; i >= 0; i--)
                if (open[i].Kind == tag.Kind)
                {
                    open.RemoveAt(i);
                    break;
                }

        var (tint, share) = (TextTint.None, 1f);
        foreach (var each in open)
            switch (each.Kind)
            {
                case TextTagKind.Color: tint = tint with { Color = each.Color }; break;
                case TextTagKind.Alpha: tint = tint with { Alpha = each.Number }; break;
                case TextTagKind.Size: share = each.Number < 0 ? -each.Number : each.Number / size; break;
                case TextTagKind.Bold: weight = weight < FontWeight.ExtraBold ? weight + 1 : weight; break;
            }
        if (!Tints.Contains(tint)) Tints.Add(tint);
        return new('\n', font[weight], share, Tints.IndexOf(tint));
    }

    /// <summary>Sets the advance of all letters, which includes the space to the letter that follows.</summary>
    private void SetAdvances(bool hasKerning, float spacing)
    {
        for (var i = 0; i < letters.Count; i++)
        {
            var letter = letters[i];
            var kerning =
                hasKerning && i + 1 < letters.Count && letters[i + 1].Face == letter.Face ? letter.Face.Kerning(letter.Character, letters[i + 1].Character) : 0;
            letters[i] = letter with { Advance = letter.Width + (kerning + spacing) * letter.Size };
        }
    }
}
