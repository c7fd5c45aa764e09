namespace Tivane;

/// <summary>The visual effect that plays while a view opens.</summary>
public enum TransitionType
{
    None = 0,

    /// <summary>The old screen fades into the new one. Only used when the view replaces all others.</summary>
    AlphaFade = 1,

    /// <summary>A loading screen with a progress bar covers everything. Only used when the view replaces all others.</summary>
    MiddleLoading = 2,

    /// <summary>Everything behind the view is darkened and blurred.</summary>
    BackgroundFocus = 3,
}
