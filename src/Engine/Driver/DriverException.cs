namespace Tivane.Engine;

/// <summary>Thrown when a command of the driver can't be carried out. The message says what the game shows instead.</summary>
public sealed class DriverException(string message) : Exception(message);
