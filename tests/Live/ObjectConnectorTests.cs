/*
 * Drags a falling body behind a moving leader with an ObjectConnector, then releases it and checks
 * that it keeps the leader's speed and falls. Each Step is one frame of one fixed time step.
 */
using System.Numerics;

namespace Tivane.Tests.Live;

public sealed class ObjectConnectorTests : GameTest
{
    [Fact]
    public void A_connected_object_follows_its_leader_and_when_released_flies_on_and_falls()
    {
        var leader = new SceneObject("Leader", Scene);
        var follower = new SceneObject("Follower", Scene);
        var glue = follower.Add<ObjectConnector>(it => (it.ConnectObject, it.OffsetPos, it.SpeedScale) = (leader, new(0, 50, 0), 20));
        var body = follower.Add<FallingBody>();
        for (var i = 0; i < 30; i++) Step();
        Assert.Equal(leader.Transform.WorldPosition + new Vector3(0, 50, 0), follower.Transform.WorldPosition);
        // While connected, the body must not gather falling speed, or it would shoot down when
        // released.
        Assert.Equal(Vector2.Zero, body.Velocity);

        glue.EnablelConnect = false;
        Step();
        // The leader has moved 2 × 10 units since the connector last stored the follower's position, and SpeedScale is 20.
        Assert.Equal(400, body.Velocity.X, 1f);
        var (place, fall) = (follower.Transform.WorldPosition, body.Velocity.Y);
        // The leader stands still now, so any movement is the follower's own. Fifty steps make one
        // second: 400 units sideways, and about 490 down at 980 units per second squared.
        for (var i = 0; i < 50; i++) Step(moves: false);
        Assert.Equal(place.X + 400, follower.Transform.WorldPosition.X, 1f);
        Assert.Equal(400, body.Velocity.X, 1f);
        Assert.Equal(fall - 980, body.Velocity.Y, 1f);
        Assert.True(follower.Transform.WorldPosition.Y < place.Y - 400);

        void Step(bool moves = true)
        {
            if (moves) leader.Transform.LocalPosition += new Vector3(10, 0, 0);
            Frames(1, Time.FixedDelta);
        }
    }
}
