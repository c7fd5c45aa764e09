namespace Tivane;

/// <summary>How far an idol's eyes or mouth are open. The numbers are part of the pictures' file names.</summary>
public enum Blinks
{
    Default = 1,
    Close = 2,
    Split_1 = 3,
    Open = 4,
}
