namespace Tivane.Engine;

/// <summary>One sound on its way to the output.</summary>
internal sealed class Voice
{
    public PlaybackStatus StatusOf(uint id) => PlaybackStatus.Removed;

    public bool IsPausedAs(uint id) => false;

    public double HeardBy(uint id) => 0;

    public double PositionOf(uint id) => 0;

    public void Stop(uint id, int fade) { }

    public void SetPaused(uint id, bool isPaused) { }

    public void SetVolume(uint id, float volume) { }
}
