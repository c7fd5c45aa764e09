namespace Tivane;

public sealed class JukeboxView : TivaneViewBase
{
    /// <summary>What is played, and how it goes on. It lives as long as the jukebox is open.</summary>
    public sealed class DetailParameter
    {
        /// <summary>Place on the ring of the jacket that is shown; without shuffle, songs follow each other from there.</summary>
        public int Index;

        /// <summary>Place of the jacket that is shown in the shuffled order.</summary>
        public int ShuffleIndex;

        /// <summary>A song has begun and not ended yet, though it may be paused.</summary>
        public bool IsStarted;

        /// <summary>The player wants to hear it now.</summary>
        public bool IsPlay;
        public bool IsShuffle;

        /// <summary>From which second on the song was started.</summary>
        public float SeekbarValue;
        public JukeBoxMusicDetailView.RepeatType RepeatType;

        /// <summary>One jacket of each song, in the order of chance; none before the first shuffle.</summary>
        public List<JukeboxMusicObject>? ShuffleMusicObjectList;
    }
}
