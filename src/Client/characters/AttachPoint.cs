namespace Tivane;

/// <summary>
/// Points of a small figure to which objects can be attached. Left and right are the figure's own. Objects at <see cref="Fix"/> are not mirrored when
/// the figure turns round. <see cref="Invert"/> is a point beside the head.
/// </summary>
public enum AttachPoint
{
    Head, RightHand, LeftHand, LegRight, LegLeft, Body, Fix, Invert,
}
