using System.Collections;

namespace Tivane;

/// <summary>
/// A song's cover on the jukebox's ring. If there are few songs, the ring contains several covers of each. Covers of the same song are equal.
/// </summary>
public sealed class JukeboxMusicObject : Component, IEquatable<JukeboxMusicObject>
{
    [FromScene] private Image image = null!;
    [FromScene] private SceneObject newIcon = null!, playIcon = null!;

    /// <summary>The record that sticks out of the cover, and the component that turns it while the song plays.</summary>
    [FromScene] private Image record = null!;
    [FromScene] private TurningRecord turning = null!;

    /// <summary>Called when the player taps the cover. The flag is always false: the tap may also open the song, not only scroll the ring.</summary>
    public Action<JukeboxMusicObject, bool>? OnClickAction { get; set; }

    /// <summary>Whether the attempt to load the cover's picture has ended.</summary>
    public bool IsInitialized { get; set; }

    /// <summary>Position of this cover on the jukebox's ring, from 0.</summary>
    public int Index { get; set; }

    /// <summary>Id of the song to which this cover belongs.</summary>
    public string Id { get; set; } = "";

    /// <summary>The song's title. This is the text itself, not a text id.</summary>
    public string Title { get; set; } = "";

    /// <summary>Text id of the singer's name.</summary>
    public string Singer { get; set; } = "";
    public bool IsNew { get; set; }

    /// <summary>Whether the song is playing or paused, and was started from this cover. False for other covers of the same song.</summary>
    public bool IsPlay { get; set; }

    /// <summary>Whether the cover's record turns.</summary>
    public bool IsTurning { set => turning.IsTurning = value; }

    /// <summary>The song's data in the jukebox.</summary>
    public JukeboxMusicStruct JukeboxMusicStruct { get; private set; } = new();

    /// <summary>The song's data in the song selection, from which title and picture are taken.</summary>
    public SelectMusicStruct SelectMusicStruct { get; private set; } = new();

    /// <summary>Path of the song's sound, for the background music player.</summary>
    public string MusicPath => PathHelper.JukeboxMusicPath(JukeboxMusicStruct.SoundSource);

    public IEnumerator SetJacket(JukeboxMusicStruct jukeboxMusicStruct, SelectMusicStruct selectMusicStruct, int index, Action<JukeboxMusicObject, bool> action)
    {
        (JukeboxMusicStruct, SelectMusicStruct, OnClickAction, Index) = (jukeboxMusicStruct, selectMusicStruct, action, index);
        (Id, Title, Singer) = (jukeboxMusicStruct.MusicId, selectMusicStruct.Title, jukeboxMusicStruct.Singer);
        ChangeEnableNewIcon(jukeboxMusicStruct.IsNew);
        record.Load(PathHelper.JacketRecordPath(selectMusicStruct.Icon));
        yield return image.Load(PathHelper.JacketNamePath(selectMusicStruct.Icon));
        IsInitialized = true;
    }

    public void ChangeEnableNewIcon(bool isNew) => newIcon.Active = IsNew = isNew;

    public void ChangePlayIcon(bool isPlay) => playIcon.Active = IsPlay = isPlay;

    public bool Equals(JukeboxMusicObject? other) => other is not null && other.Id == Id;

    public override bool Equals(object? obj) => Equals(obj as JukeboxMusicObject);

    public override int GetHashCode() => Id.GetHashCode(StringComparison.Ordinal);

    private void OnClickButton() => OnClickAction?.Invoke(this, false);
}
