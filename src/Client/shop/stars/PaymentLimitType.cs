namespace Tivane;

/// <summary>The player's age group. Younger players may spend less money per month.</summary>
public enum PaymentLimitType
{
    /// <summary>The player hasn't been asked for their age yet.</summary>
    NotFix = 0,
    Small = 1,
    Middle = 2,
    NoneLimit = 3,
}
