namespace Tivane;

/// <summary>Enumerations by the names of their values, as servers send them.</summary>
public static class EnumHelper
{
    /// <summary>All values in ascending order.</summary>
    public static TEnum[] GetValues<TEnum>() where TEnum : struct, Enum => Enum.GetValues<TEnum>();

    /// <summary>The value with exactly this name, or else the one that is zero.</summary>
    public static TEnum GetValue<TEnum>(string enumName) where TEnum : struct, Enum =>
        Enum.GetNames<TEnum>().Contains(enumName) ? Enum.Parse<TEnum>(enumName) : default;

    /// <summary>Reads names and numbers. An empty text is zero, any other that names no value is a failure.</summary>
    public static TEnum Parse<TEnum>(string? value) where TEnum : struct, Enum =>
        string.IsNullOrEmpty(value) ? default : Enum.Parse<TEnum>(value);
}
