namespace Tivane;

/// <summary>
/// Fills texts like <see cref="string.Format(string, object?[])"/>, and also chooses between singular and plural: <c>{0} {0:song|songs}</c>. Whole
/// numbers without a format get thousands separators, as in 1,000; <c>{0:0}</c> leaves them out, for example for a year.
/// </summary>
public sealed class TextFormat : IFormatProvider, ICustomFormatter
{
    private static readonly TextFormat shared = new();

    /// <exception cref="FormatException">The text is malformed, or has placeholders for which there is no value.</exception>
    public static string Fill(string text, params object?[] values) => string.Format(shared, text, values);

    public object? GetFormat(Type? formatType) => formatType == typeof(ICustomFormatter) ? this : null;

    public string Format(string? format, object? arg, IFormatProvider? formatProvider) => format?.Split('|') switch
    {
        [var one, var many] => $"{arg}" == "1" ? one : many,
        { Length: > 2 } => throw new FormatException($"'{format}' should be one word for one and one for many."),
        null when arg is int or long => $"{arg:#,0}",
        _ => (arg as IFormattable)?.ToString(format, null) ?? $"{arg}",
    };
}
