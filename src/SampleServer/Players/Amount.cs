using System.Globalization;

namespace Tivane.SampleServer;

/// <summary>A number of equal things, such as 500 of the item 101. Tables write this as 101x500.</summary>
internal abstract record Amount(string Id, int Quantity)
{
    /// <param name="kind">The class of the result, which must be derived from this one.</param>
    /// <param name="text">The value in the table, such as 101x500.</param>
    /// <exception cref="FormatException">The text is not an id with a quantity.</exception>
    public static Amount Read(Type kind, string text) =>
        text.Split('x') is [{ Length: > 0 } id, var number]
            && int.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out var quantity)
            && quantity > 0
            ? (Amount)Activator.CreateInstance(kind, id, quantity)!
            : throw new FormatException($"'{text}' doesn't say of what there is how much. Write it like 101x500.");

    /// <summary>Multiplies the quantity. A result that is too large for an int becomes its largest value instead of overflowing.</summary>
    protected int QuantityTimes(int count) => (int)Math.Clamp((long)Quantity * count, int.MinValue, int.MaxValue);
}
