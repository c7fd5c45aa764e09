using System.Numerics;

namespace Tivane;

/// <summary>Glues its object to another one. Let go, it flies on with its last movement, if it has a <see cref="FallingBody"/>.</summary>
public sealed class ObjectConnector : Component, IFixedUpdate
{
    [FromScene] public SceneObject? ConnectObject { get; set; }
    [FromScene] public bool EnablelConnect { get; set; } = true;

    /// <summary>How fast it flies, for each unit of its last step.</summary>
    [FromScene] public float SpeedScale { get; set; } = 1;

    /// <summary>Where it sticks, seen from the other's place.</summary>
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
