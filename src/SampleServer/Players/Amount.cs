using System.Globalization;

namespace Tivane.SampleServer;

/// <summary>So many of one thing. Tables write it with an "x" in between: 101x500.</summary>
internal abstract record Amount(string Id, int Quantity)
{
    /// <param name="kind">A class derived from this one.</param>
    /// <param name="text">What stands in a table.</param>
    /// <exception cref="FormatException">The text is no amount.</exception>
    public static Amount Read(Type kind, string text) =>
        text.Split('x') is [{ Length: > 0 } id, var number]
            && int.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out var quantity)
            && quantity > 0
            ? (Amount)Activator.CreateInstance(kind, id, quantity)!
            : throw new FormatException($"'{text}' doesn't say of what there is how much. Write it like 101x500.");

    /// <summary>More than anybody can own stays more than that.</summary>
    protected int QuantityTimes(int count) => (int)Math.Clamp((long)Quantity * count, int.MinValue, int.MaxValue);
}
