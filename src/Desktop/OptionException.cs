namespace Tivane.Desktop;

/// <summary>The command line can't be followed; the message says what to write instead.</summary>
public sealed class OptionException(string message) : Exception(message);
