namespace Tivane;

/// <summary>
/// States of an idol's eyes and mouth. The eyes are open, closed, half open, and open again; the mouth opens wider from number to number. The numbers
/// are part of the pictures' file names.
/// </summary>
public enum Blinks
{
    Default = 1,
    Close = 2,
    Split_1 = 3,
    Open = 4,
}
