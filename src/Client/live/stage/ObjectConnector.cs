using System.Numerics;

namespace Tivane;

/// <summary>
/// Keeps its object beside another one. If the object has a <see cref="FallingBody"/>, it flies on in its last direction when the connection is
/// switched off.
/// </summary>
public sealed class ObjectConnector : Component, IFixedUpdate
{
    [FromScene] public SceneObject? ConnectObject { get; set; }
    [FromScene] public bool EnablelConnect { get; set; } = true;

    /// <summary>Speed of the released object, in units per second, for each unit that it has moved in the last fixed step.</summary>
    [FromScene] public float SpeedScale { get; set; } = 1;

    /// <summary>Offset from the position of <see cref="ConnectObject"/>.</summary>
    [FromScene] public Vector3 OffsetPos { get; set; }

    private Vector3 OldPosition;
    private bool EnablelConnectOld;

    public void FixedUpdate()
    {
        if (!ConnectObject.Exists()) return;
        var place = ConnectObject.Transform.WorldPosition + OffsetPos;
        if (EnablelConnect)
        {
            OldPosition = Transform.WorldPosition;
            (Transform.WorldPosition, Transform.Rotation) = (place, ConnectObject.Transform.Rotation);
        }
        else if (EnablelConnectOld && Get<FallingBody>() is { } body)
        {
            var way = (place - OldPosition) * SpeedScale;
            body.Fly(new(way.X, way.Y));
        }
        EnablelConnectOld = EnablelConnect;
    }

    protected override void OnStart()
    {
        if (EnablelConnect && ConnectObject.Exists()) OldPosition = ConnectObject.Transform.WorldPosition;
    }
}
