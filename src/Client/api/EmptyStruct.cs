namespace Tivane;

/// <summary>The request record for calls that send no data.</summary>
public sealed class EmptyStruct : BaseStruct;
