using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Reads the QR code of the other device, with the camera or from a picture that is stored on this device.</summary>
public sealed class DataLinkageContentQRCodeReader : DataLinkageContentBase
{
    /// <summary>Pixels. Larger pictures are scaled down to this size, in which the code is found faster and is still readable.</summary>
    private const int LongestSide = 1024;

    [FromScene] private QRCodeReader reader = null!;

    public override void Initialize(DataLinkageManager manager)
    {
        base.Initialize(manager);
        reader.StartStep(reader.Initialize(OnRead), resumable: true);
    }

    private void OnClickLibraryButton()
    {
        if (IsFinished) return;
        reader.Stop();
        ViewService.Instance.AddView(new ImagePickerView.Context { OnPicked = path => StartStep(ReadPicture(path)), OnCancelled = reader.Play });
    }

    private IEnumerator ReadPicture(string path)
    {
        using var input = InputService.Instance.ScopeLock();
        var reading = Game.Jobs.Run(() => DevicePicture.Read(path, LongestSide) is { } picture ? QRCodeHelper.Read(picture) : null);
        yield return reading;
        OnRead(reading.Error is null ? reading.Result ?? "" : "");
    }

    private void OnRead(string text)
    {
        if (IsFinished) return;
        if (text.Split('_') is [linkageCodeHeader, var platform, var id, var token])
        {
            (manager.SourcePlatform, manager.LinkageId, manager.Token) = (platform, id, token);
            IsFinished = true;
            manager.OnNext();
        }
        else DataLinkageManager.ShowMessage("Embed.Linkage038", reader.Play);
    }
}
