namespace Tivane;

/// <summary>Chooses whether a live's touches are recorded, or come from the last recording.</summary>
public sealed class ReplayModeDropDown : Component
{
    private ReplayManager.State ReplayState;

    /// <param name="result">The options stand in the order of the states.</param>
    public void OnValueChanged(int result) => ReplayState = (ReplayManager.State)result;

    public ReplayManager.State GetReplayMode() => ReplayState;
}
