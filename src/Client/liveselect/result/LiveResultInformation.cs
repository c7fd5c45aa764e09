using System.Collections;

namespace Tivane;

/// <summary>Shows on the result screen which song was played.</summary>
public sealed class LiveResultInformation : Component
{
    [FromScene] private MusicHeader header = null!;
    [FromScene] private Image jacketImage = null!;

    /// <summary>Whether the song's cover picture has finished loading.</summary>
    public bool IsInitialized { get; private set; }

    public void SetInformation(LiveMusicStruct music)
    {
        header.Show(music);
        StartStep(SetJacket(music.Icon));
    }

    private IEnumerator SetJacket(string name)
    {
        yield return jacketImage.Load(PathHelper.JacketNamePath(name));
        IsInitialized = true;
    }
}
