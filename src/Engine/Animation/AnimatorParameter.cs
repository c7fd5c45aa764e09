namespace Tivane.Engine;

/// <summary>A value that code sets and that conditions look at; true counts as 1.</summary>
internal sealed record AnimatorParameter(string Name, bool IsTrigger, float Initial);
