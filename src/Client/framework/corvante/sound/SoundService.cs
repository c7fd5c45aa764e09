namespace QIR.CORVANTE;

/// <summary>
/// Keeps the sound players of each mixer group, and limits how many of a group play at once. The game doesn't use it: its sounds are cues, which
/// <c>SoundUlvoService</c> plays.
/// </summary>
public sealed class SoundService : SingletonComponent<SoundService>
{
    [FromScene] private List<GroupPlayNum> maxPlayings = [];

    private readonly Dictionary<AudioMixerGroup, List<SoundPlayer>> soundPlayers = [];

    /// <summary>The sound players that belong to no mixer group.</summary>
    private readonly List<SoundPlayer> ungrouped = [];

    /// <summary>
    /// Lets <see cref="SoundService"/> start the playback. All other code uses <see cref="Play"/>, which first checks the limit of the mixer group.
    /// </summary>
    public interface ISoundPlayer
    {
        void PlayInternal();
    }

    public List<SoundPlayer> GetSoundPlayers(AudioMixerGroup? audioMixerGroup)
    {
        if (audioMixerGroup is null) return ungrouped;
        if (!soundPlayers.TryGetValue(audioMixerGroup, out var players)) soundPlayers[audioMixerGroup] = players = [];
        return players;
    }

    public void AddPlayer(SoundPlayer soundPlayer) => GetSoundPlayers(soundPlayer.AudioMixerGroup).Add(soundPlayer);

    public void RemovePlayer(SoundPlayer soundPlayer) => GetSoundPlayers(soundPlayer.AudioMixerGroup).Remove(soundPlayer);

    /// <summary>
    /// Starts a sound player. Returns false when it doesn't exist, or when the maximum number of players of its mixer group are playing already.
    /// </summary>
    public bool Play(SoundPlayer? soundPlayer)
    {
        if (!soundPlayer.Exists()) return false;
        var limit = maxPlayings.Find(entry => entry.AudioMixerGroup == soundPlayer.AudioMixerGroup);
        if (limit is not null && GetSoundPlayers(soundPlayer.AudioMixerGroup).Count(static player => player.IsPlaying) >= limit.PlayNum) return false;
        ((ISoundPlayer)soundPlayer).PlayInternal();
        return true;
    }

    /// <summary>The maximum number of players of one mixer group that may play at once.</summary>
    public sealed class GroupPlayNum
    {
        [FromScene] public AudioMixerGroup? AudioMixerGroup;
        [FromScene] public int PlayNum;
    }
}
