namespace Tivane;

/// <summary>How far eyes or a mouth are open; also the number of the picture.</summary>
public enum Blinks
{
    Default = 1,
    Close = 2,
    Split_1 = 3,
    Open = 4,
}
