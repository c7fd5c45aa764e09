using System.Numerics;

namespace Tivane.Engine;

/// <summary>Converts between quaternions and three angles in degrees. The rotation about z is applied first, then x, then y.</summary>
public static class Angles3
{
    private const float Degree = MathF.PI / 180;

    public static Quaternion ToRotation(Vector3 angles)
    {
        // Fast path, because nearly all objects of the interface are rotated about z only.
        if (angles.X == 0 && angles.Y == 0)
        {
            var (sine, cosine) = MathF.SinCos(angles.Z * Degree / 2);
            return new(0, 0, sine, cosine);
        }
        return Quaternion.CreateFromYawPitchRoll(angles.Y * Degree, angles.X * Degree, angles.Z * Degree);
    }

    public static Vector3 From(Quaternion q)
    {
        var sinePitch = Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1);
        if (MathF.Abs(sinePitch) > 0.99999f)
            return new Vector3(MathF.CopySign(90, sinePitch), 2 * MathF.Atan2(q.Y, q.W) / Degree, 0);
        var yaw = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y));
        var roll = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        return new Vector3(MathF.Asin(sinePitch), yaw, roll) / Degree;
    }
}
