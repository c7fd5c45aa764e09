using System.Numerics;

namespace Tivane;

/// <summary>The audience's glow sticks, which wave to the song.</summary>
public sealed class LiveCyalumeController : Component, IUpdate
{
    /// <summary>How far the glow sticks move, in units, and how far they lean, in degrees, if the effect timeline contains the value 1.</summary>
    private const float MaxMove = 36, MaxTilt = 5;

    [FromScene] private List<CyalumeData> cyalumeDataList = [];
    private bool pauseFlag;

    public void Pause(bool sw) => pauseFlag = sw;

    /// <param name="index">Index of the part of the audience whose glow sticks change.</param>
    /// <param name="speed">Swings per second.</param>
    /// <param name="wind">How far the glow sticks lean, from 0 to 1.</param>
    /// <param name="way">How far the glow sticks move, from 0 to 1.</param>
    public void Set(int index, float speed, float wind, float way)
    {
        if (index < 0 || index >= cyalumeDataList.Count) return;
        var data = cyalumeDataList[index];
        (data.WaveSpeed, data.WaveWind, data.WaveXY) = (speed, wind, way);
    }

    public void Update()
    {
        if (pauseFlag) return;
        foreach (var data in cyalumeDataList) data.Wave(Game.Time.Delta);
    }

    /// <summary>A part of the audience. Each child of <see cref="Parent"/> is a row of glow sticks.</summary>
    public sealed class CyalumeData
    {
        public SceneObject? Parent;
        public float WaveSpeed = 1;
        public float WaveWind = 0.3f;
        public float WaveXY = 0.2f;

        /// <summary>Phase difference between neighbouring rows of glow sticks; 1 is a whole wave.</summary>
        public float WaveSpeedOffset = 0.12f;

        private Vector3[]? places;
        private float passed;

        internal void Wave(float seconds)
        {
            var rows = Parent!.Children;
            places ??= [.. rows.Select(row => row.Transform.Position)];
            // A whole wave consists of two swings.
            passed = (passed + seconds * WaveSpeed / 2) % 1;
            for (var i = 0; i < rows.Count; i++)
            {
                var (sine, cosine) = MathF.SinCos((passed + i * WaveSpeedOffset) * MathF.Tau);
                rows[i].Transform.Position = places[i] + new Vector3(sine, MathF.Abs(cosine), 0) * (WaveXY * MaxMove);
                rows[i].Transform.Angles = new(0, 0, -sine * WaveWind * MaxTilt);
            }
        }
    }
}
