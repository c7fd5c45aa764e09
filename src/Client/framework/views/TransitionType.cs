namespace Tivane;

/// <summary>What the player sees while a view opens.</summary>
public enum TransitionType
{
    None = 0,

    /// <summary>In a change, the old screen fades into the new one.</summary>
    AlphaFade = 1,

    /// <summary>In a change, a loading screen with a gauge lies over everything.</summary>
    MiddleLoading = 2,

    /// <summary>What lies behind the view is darkened.</summary>
    BackgroundFocus = 3,
}
