namespace Tivane.Desktop;

/// <summary>The command line contains a mistake. The message tells the user how to correct it.</summary>
public sealed class OptionException(string message) : Exception(message);
