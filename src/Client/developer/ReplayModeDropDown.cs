namespace Tivane;

/// <summary>Drop-down that selects whether the touches of a live are recorded, or replayed from the last recording.</summary>
public sealed class ReplayModeDropDown : Component
{
    private ReplayManager.State ReplayState;

    /// <param name="result">Index of the selected option. The options have the same order as the enum's members.</param>
    public void OnValueChanged(int result) => ReplayState = (ReplayManager.State)result;

    public ReplayManager.State GetReplayMode() => ReplayState;
}
