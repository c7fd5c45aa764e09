namespace Tivane.Engine;

/// <summary>A command of the driver could not be carried out; the message says what was found instead.</summary>
public sealed class DriverException(string message) : Exception(message);
