namespace Tivane;

/// <summary>What an idol says in one line of a <see cref="Talk"/>.</summary>
public sealed class TalkLine
{
    public Speaker Speaker = null!;
    public string Text = "";

    /// <summary>The speaker's eyes from this line on. If null, they stay as they are.</summary>
    public Sprite? Eyes;
}
