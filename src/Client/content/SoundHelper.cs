namespace Tivane;

public static class SoundHelper
{
    /// <summary>Plays a sound effect once on a player of its own.</summary>
    public static void PlaySeOneShot(Component host, int seId) { }
}
