namespace Tivane;

/// <summary>Where the player comes home to.</summary>
public sealed class HomeView : TivaneViewBase
{
    public class Context : TivaneViewContext
    {
        /// <summary>The player has just come from the title.</summary>
        public bool IsLogin;
    }
}
