namespace Tivane;

/// <summary>What one step of an account's move shows.</summary>
public abstract class DataLinkageContentBase : Component
{
    protected const string linkageCodeFormat = "{0}_{1}_{2}_{3}";
    protected const string linkageCodeHeader = "Tivane";
    protected const string linkageCodePlatformPC = "PC";
    protected const string linkageCodePlatformSP = "SP";

    /// <summary>Of the code, in pixels.</summary>
    protected const int qrCodeSize = 512;

    /// <summary>The same as it is shown.</summary>
    protected const int imageSize = 360;

    protected DataLinkageManager manager = null!;

    /// <summary>The player has done what the step is for.</summary>
    public bool IsFinished { get; protected set; }

    /// <summary>It has something to show. Until then the player sees the step before.</summary>
    public virtual bool IsReady => true;

    protected static string ThisPlatform => QIR.CORVANTE.PlatformHelper.IsPC ? linkageCodePlatformPC : linkageCodePlatformSP;

    public virtual void Initialize(DataLinkageManager manager) => this.manager = manager;

    /// <summary>Whether the next step may come.</summary>
    public virtual bool Next() => IsFinished;
}
