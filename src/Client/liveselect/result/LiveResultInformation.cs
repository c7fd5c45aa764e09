using System.Collections;

namespace Tivane;

/// <summary>Which song it was.</summary>
public sealed class LiveResultInformation : Component
{
    [FromScene] private MusicHeader header = null!;
    [FromScene] private Image jacketImage = null!;

    /// <summary>The jacket is there, or there is none.</summary>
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
