namespace Tivane;

/// <summary>Where things hang on a small figure; left and right are hers. What hangs at <see cref="Fix"/> is never mirrored.</summary>
public enum AttachPoint
{
    Head, RightHand, LeftHand, LegRight, LegLeft, Body, Fix, Invert,
}
