namespace Tivane;

public static class SoundUlvoConfig
{
    /// <summary>Groups of sounds, each with its own volume setting. Most code uses the member's name as a text.</summary>
    public enum Group
    {
        Se = 0,
        Bgm = 1,
        Voice = 2,
        LiveBgm = 3,
        LiveSe = 4,
        LiveVoice = 5,
    }
}
