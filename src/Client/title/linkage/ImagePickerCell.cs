using System.Collections;

namespace Tivane;

/// <summary>A thumbnail of a picture that is stored on the player's device.</summary>
public sealed class ImagePickerCell : Component
{
    private const int LongestSide = 256;

    [FromScene] private RawImage image = null!;
    [FromScene] private StandardText label = null!;
    private string path = "";
    private Action<string>? onPick;

    /// <summary>Whether the picture still has to be loaded.</summary>
    public bool IsWaiting { get; private set; }

    public void Show(string path, Action<string> onPick)
    {
        (this.path, this.onPick) = (path, onPick);
        label.Text = Path.GetFileName(path);
        image.Enabled = false;
        IsWaiting = true;
    }

    public IEnumerator Load()
    {
        var wanted = path;
        var reading = Game.Jobs.Run(() => DevicePicture.Read(wanted, LongestSide));
        yield return reading;
        // The cell may have been reused for another picture while this one was loading.
        if (IsDestroyed || path != wanted) yield break;
        IsWaiting = false;
        if (reading.Error is not null || reading.Result is not { } picture) yield break;
        image.Texture = picture.ToTexture(image.Texture);
        image.Cover();
        image.Enabled = true;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        image.Texture?.Dispose();
    }

    private void OnClick() => onPick?.Invoke(path);
}
