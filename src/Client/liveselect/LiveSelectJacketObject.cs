using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The cover picture of a song in the song list. A long press opens the song's credits, unless the song is locked.</summary>
public sealed class LiveSelectJacketObject : Component
{
    [FromScene] private Image image = null!, frameImage = null!;
    [FromScene] private ImageSelector attributeIconImage = null!;
    private SelectMusicStruct musicStruct = new();

    /// <summary>Whether the cover picture has finished loading.</summary>
    public bool IsInitialized { get; private set; }

    public IEnumerator SetJacket(SelectMusicStruct music)
    {
        musicStruct = music;
        attributeIconImage.SelectedKey = music.Attribute.ToString();
        frameImage.Color = ColorHelper.GetColor(ColorHelper.GetAttributeColor(music.Attribute), 255);
        yield return image.Load(PathHelper.JacketNamePath(music.Icon));
        IsInitialized = true;
    }

    private void OnLongPress()
    {
        if (musicStruct.UnlockText.Length == 0) ViewService.Instance.AddView(new LiveMusicDetailPopupView.Context { MusicId = musicStruct.MusicId });
    }
}
