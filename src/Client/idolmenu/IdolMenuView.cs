namespace Tivane;

/// <summary>Where the player sees to his idols and their decks.</summary>
public sealed class IdolMenuView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        /// <summary>The player comes back from a screen behind this one.</summary>
        public bool IsBackAnim;
    }
}
