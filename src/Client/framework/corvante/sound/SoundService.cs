namespace QIR.CORVANTE;

/// <summary>Keeps the players of each group, and lets only so many of them play at once.</summary>
public sealed class SoundService : SingletonComponent<SoundService>
{
    [FromScene] private List<GroupPlayNum> maxPlayings = [];

    private readonly Dictionary<AudioMixerGroup, List<SoundPlayer>> soundPlayers = [];

    /// <summary>Of those that belong to no group.</summary>
    private readonly List<SoundPlayer> ungrouped = [];

    /// <summary>What the service starts a player by.</summary>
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

    /// <summary>False when there is no player, or its group is full.</summary>
    public bool Play(SoundPlayer? soundPlayer)
    {
        if (!soundPlayer.Exists()) return false;
        var limit = maxPlayings.Find(entry => entry.AudioMixerGroup == soundPlayer.AudioMixerGroup);
        if (limit is not null && GetSoundPlayers(soundPlayer.AudioMixerGroup).Count(static player => player.IsPlaying) >= limit.PlayNum) return false;
        ((ISoundPlayer)soundPlayer).PlayInternal();
        return true;
    }

    /// <summary>The most players of a group that may play at once.</summary>
    public sealed class GroupPlayNum
    {
        [FromScene] public AudioMixerGroup? AudioMixerGroup;
        [FromScene] public int PlayNum;
    }
}
