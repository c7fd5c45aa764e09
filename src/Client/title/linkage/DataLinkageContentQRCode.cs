/*
 * Requests a transfer code protected by the password in the manager, stores its id and token there
 * and draws them as a QR code. The image is enabled last, which makes IsReady true.
 */
using System.Collections;

namespace Tivane;

/// <summary>Shows the QR code with which another device can take over the account.</summary>
public sealed class DataLinkageContentQRCode : DataLinkageContentBase
{
    [FromScene] private RawImage qrCode = null!;

    public override bool IsReady => qrCode.Enabled;

    public override void Initialize(DataLinkageManager manager)
    {
        base.Initialize(manager);
        StartStep(ShowCode());
    }

    public override bool Next()
    {
        IsFinished = true;
        return true;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // The texture is still null if the step closes before the reply.
        qrCode.Texture?.Dispose();
    }

    private IEnumerator ShowCode()
    {
        yield return APIService.Instance.SendAsync("linkage/publish", new DataLinkageCreateStruct { Password = manager.Password },
            code => (manager.LinkageId, manager.Token) = (code.LinkageId, code.Token));
        // Gives "Tivane_PC_id_token" on a PC; the reader splits it at the underscores and expects
        // exactly four parts.
        qrCode.Texture = QRCodeHelper.CreateQRCode(string.Format(linkageCodeFormat, linkageCodeHeader, ThisPlatform, manager.LinkageId, manager.Token),
            qrCodeSize, qrCodeSize);
        qrCode.Transform.Size = new(imageSize);
        qrCode.Enabled = true;
    }
}
