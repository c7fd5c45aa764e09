namespace Tivane;

/// <summary>The request of calls that send nothing.</summary>
public sealed class EmptyStruct : BaseStruct;
