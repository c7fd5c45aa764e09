namespace Tivane;

/// <summary>Converts names of enum values, which servers send as texts, to the values.</summary>
public static class EnumHelper
{
    /// <summary>All values in ascending order.</summary>
    public static TEnum[] GetValues<TEnum>() where TEnum : struct, Enum => Enum.GetValues<TEnum>();

    /// <summary>Returns the value with exactly this name, or the value 0 if there is none.</summary>
    public static TEnum GetValue<TEnum>(string enumName) where TEnum : struct, Enum =>
        Enum.GetNames<TEnum>().Contains(enumName) ? Enum.Parse<TEnum>(enumName) : default;

    /// <summary>
    /// Converts a name or a number. Null and an empty text give the value 0; a text that is neither a name nor a number throws an exception.
    /// </summary>
    public static TEnum Parse<TEnum>(string? value) where TEnum : struct, Enum =>
        string.IsNullOrEmpty(value) ? default : Enum.Parse<TEnum>(value);
}
