namespace Tivane;

public enum PlatformType
{
    /// <summary>The browser version, for PCs.</summary>
    WebGl = 1,
    Android = 2,
    Ios = 3,
}

/// <summary>The store through which the game is distributed on a platform. Requests to servers contain its name in lower case.</summary>
public enum BinaryType
{
    QirPc = 1,
    GooglePlay = 2,
    AppStore = 3,
}
