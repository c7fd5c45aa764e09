namespace Tivane;

/// <summary>How old the player says he is: the younger, the less money he may spend in a month.</summary>
public enum PaymentLimitType
{
    /// <summary>He has not been asked yet.</summary>
    NotFix = 0,
    Small = 1,
    Middle = 2,
    NoneLimit = 3,
}
