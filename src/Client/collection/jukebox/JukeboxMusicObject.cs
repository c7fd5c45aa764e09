using System.Collections;

namespace Tivane;

/// <summary>A jacket on the jukebox's ring. A short list is there several times over: copies of one song are equal.</summary>
public sealed class JukeboxMusicObject : Component, IEquatable<JukeboxMusicObject>
{
    [FromScene] private Image image = null!;
    [FromScene] private SceneObject newIcon = null!, playIcon = null!;

    /// <summary>It looks out of the jacket, and turns while it is played.</summary>
    [FromScene] private Image record = null!;
    [FromScene] private TurningRecord turning = null!;

    /// <summary>Called when it is tapped, with false: it may do more than move.</summary>
    public Action<JukeboxMusicObject, bool>? OnClickAction { get; set; }

    /// <summary>Its picture has arrived.</summary>
    public bool IsInitialized { get; set; }

    /// <summary>Its place on the ring.</summary>
    public int Index { get; set; }

    /// <summary>The song's.</summary>
    public string Id { get; set; } = "";

    /// <summary>The title itself, and the singer's text id.</summary>
    public string Title { get; set; } = "";
    public string Singer { get; set; } = "";
    public bool IsNew { get; set; }

    /// <summary>Of all copies of all songs, this is the one that is played.</summary>
    public bool IsPlay { get; set; }

    /// <summary>Its record turns.</summary>
    public bool IsTurning { set => turning.IsTurning = value; }

    /// <summary>The records of its song.</summary>
    public JukeboxMusicStruct JukeboxMusicStruct { get; private set; } = new();
    public SelectMusicStruct SelectMusicStruct { get; private set; } = new();

    /// <summary>Where its song is found.</summary>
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
