namespace Tivane;

public static class SoundUlvoConfig
{
    /// <summary>The sound groups, each with a volume of its own. They are handled by their names.</summary>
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
