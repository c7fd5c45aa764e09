namespace Tivane.Desktop;

/// <summary>
/// The program can't start with these options, or in this place. The message tells somebody who knows the options how to correct it.
/// </summary>
/// <param name="advice">What a player who has given no options can do. Empty if only an option can be the reason.</param>
public sealed class OptionException(string message, string advice = "") : Exception(message)
{
    public string Advice => advice;
}
