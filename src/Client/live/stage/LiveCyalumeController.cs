using System.Numerics;

namespace Tivane;

/// <summary>The audience's glow sticks, which wave with the song.</summary>
public sealed class LiveCyalumeController : Component, IUpdate
{
    /// <summary>How far the rows go, in units, and how far they lean, in degrees, where the timeline says 1.</summary>
    private const float FullWay = 36, FullTurn = 5;

    [FromScene] private List<CyalumeData> cyalumeDataList = [];
    private bool pauseFlag;

    public void Pause(bool sw) => pauseFlag = sw;

    /// <param name="index">Which part of the audience.</param>
    /// <param name="speed">Waves a second.</param>
    /// <param name="wind">How far they lean, from 0 to 1.</param>
    /// <param name="way">How far they go, from 0 to 1.</param>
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

    /// <summary>A part of the audience, whose rows are the parent's children.</summary>
    public sealed class CyalumeData
    {
        public SceneObject? Parent;
        public float WaveSpeed = 1;
        public float WaveWind = 0.3f;
        public float WaveXY = 0.2f;

        /// <summary>How much later each row waves than the one before it, as a share of a wave.</summary>
        public float WaveSpeedOffset = 0.12f;

        private Vector3[]? places;
        private float passed;

        internal void Wave(float seconds)
        {
            var rows = Parent!.Children;
            places ??= [.. rows.Select(row => row.Transform.Position)];
            passed = (passed + seconds * WaveSpeed / 2) % 1;
            for (var i = 0; i < rows.Count; i++)
            {
                var (sine, cosine) = MathF.SinCos((passed + i * WaveSpeedOffset) * MathF.Tau);
                rows[i].Transform.Position = places[i] + new Vector3(sine, MathF.Abs(cosine), 0) * (WaveXY * FullWay);
                rows[i].Transform.Angles = new(0, 0, -sine * WaveWind * FullTurn);
            }
        }
    }
}
