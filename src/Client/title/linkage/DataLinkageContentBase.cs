namespace Tivane;

/// <summary>The content of one step in the transfer of an account to another device.</summary>
public abstract class DataLinkageContentBase : Component
{
    /// <summary>
    /// The text of the QR code: <see cref="linkageCodeHeader"/>, the kind of device that shows it, and the transfer code, which consists of an id and
    /// a token.
    /// </summary>
    protected const string linkageCodeFormat = "{0}_{1}_{2}_{3}";
    protected const string linkageCodeHeader = "Tivane";
    protected const string linkageCodePlatformPC = "PC";
    protected const string linkageCodePlatformSP = "SP";

    /// <summary>Width and height of the QR code's texture, in pixels.</summary>
    protected const int qrCodeSize = 512;

    /// <summary>Width and height of the QR code on the screen, in canvas units.</summary>
    protected const int imageSize = 360;

    protected DataLinkageManager manager = null!;

    /// <summary>Whether the player has completed this step.</summary>
    public bool IsFinished { get; protected set; }

    /// <summary>Whether the content can be shown. While it is still loading, the player sees the previous step.</summary>
    public virtual bool IsReady => true;

    protected static string ThisPlatform => QIR.CORVANTE.PlatformHelper.IsPC ? linkageCodePlatformPC : linkageCodePlatformSP;

    public virtual void Initialize(DataLinkageManager manager) => this.manager = manager;

    /// <summary>Called when the player wants to continue. Returns false if this step isn't complete yet.</summary>
    public virtual bool Next() => IsFinished;
}
