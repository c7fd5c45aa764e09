namespace Tivane.Engine;

/// <summary>A value that code sets on an animator and that the conditions of transitions check. True is stored as 1, false as 0.</summary>
internal sealed record AnimatorParameter(string Name, bool IsTrigger, float Initial);
