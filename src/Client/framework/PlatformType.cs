namespace Tivane;

public enum PlatformType
{
    WebGl = 1,
    Android = 2,
    Ios = 3,
}

/// <summary>Which store the build is made for; servers are told its lower-case name.</summary>
public enum BinaryType
{
    QirPc = 1,
    GooglePlay = 2,
    AppStore = 3,
}
