namespace Tivane;

/// <summary>The missions of a player's first days.</summary>
public sealed class BeginnerMissionView : OverHomeView
{
    public sealed class Context : OverHomeContext
    {
        /// <summary>Called when all of them are done.</summary>
        public Action? OnAllClear;
    }
}
