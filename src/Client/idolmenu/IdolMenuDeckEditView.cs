namespace Tivane;

/// <summary>Where the player puts his decks together.</summary>
public sealed class IdolMenuDeckEditView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        /// <summary>The deck that is shown first.</summary>
        public int SelectDeckIndex = 1;
    }
}
