using System.Numerics;
using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>
/// Draws many small pictures that fly and fade, such as sparks, petals or confetti. They are created in repeated cycles: as a steady stream, and in
/// bursts at given times. Can be used on a canvas and in the world.
/// </summary>
public sealed class ParticleSystem : Renderer, IUpdate
{
    private const float Degree = MathF.PI / 180;

    /// <summary>
    /// Step in seconds with which <see cref="Prewarm"/> computes the movement of particles in advance: short enough for curved paths.
    /// </summary>
    private const float PrewarmStep = 1 / 30f;

    /// <summary>
    /// Shortest cycle in seconds, used in place of a shorter <see cref="Duration"/>. With a length of 0, the loop over the cycles would never end.
    /// </summary>
    private const float ShortestCycle = 0.01f;

    private readonly List<Particle> particles = [];
    private Vector3 lastPosition;

    /// <summary>Seconds since the beginning of the current cycle; negative during <see cref="Delay"/>.</summary>
    private float time;

    /// <summary>Number of particles that the steady stream still has to create. A fraction is kept until it adds up to a whole particle.</summary>
    private float due;

    /// <summary>Whether cycles are running. Particles of the last one may still fly after that.</summary>
    private bool isRunning;
    private bool isPaused;

    /// <summary>Each particle shows one of these sprites, chosen at random. If the list is empty, particles are plain squares.</summary>
    [FromScene] public List<Sprite> Sprites { get; } = [];

    /// <summary>Whether particles brighten the background instead of covering it.</summary>
    [FromScene] public bool Additive { get; set; }

    /// <summary>Number of new particles per second.</summary>
    [FromScene] public float Rate { get; set; } = 10;

    [FromScene] public List<ParticleBurst> Bursts { get; } = [];

    /// <summary>Largest number of particles at the same time. While it is reached, no new ones are created.</summary>
    [FromScene] public int Limit { get; set; } = 1000;

    [FromScene] public ParticleShape Shape { get; set; }

    /// <summary>Width and height of the <see cref="Shape"/>.</summary>
    [FromScene] public Vector2 ShapeSize { get; set; } = new(100);

    /// <summary>
    /// Direction in which new particles fly, in degrees: 0 is to the right, 90 upwards. Null: away from the middle of the shape, or in
    /// all directions if the shape is a point.
    /// </summary>
    [FromScene] public float? Direction { get; set; }

    /// <summary>Range in degrees over which the directions of new particles are spread at random, half of it to each side.</summary>
    [FromScene] public float Spread { get; set; }

    /// <summary>How long a particle exists, in seconds.</summary>
    [FromScene] public Between Life { get; set; } = 1;

    /// <summary>Speed of a new particle, in units per second.</summary>
    [FromScene] public Between Speed { get; set; } = 100;

    /// <summary>Acceleration to the right and upwards, in units per second squared.</summary>
    [FromScene] public Vector2 Gravity { get; set; }

    /// <summary>Slows particles down: a value of 1 takes away about two thirds of the speed per second.</summary>
    [FromScene] public float Drag { get; set; }

    /// <summary>Width of a particle, in units.</summary>
    [FromScene] public Between Size { get; set; } = 20;

    /// <summary>Rotation of a new particle, in degrees counter-clockwise.</summary>
    [FromScene] public Between Angle { get; set; }

    /// <summary>Speed of a particle's rotation, in degrees per second.</summary>
    [FromScene] public Between Spin { get; set; }

    /// <summary>
    /// Factors that a particle's size gets one after the other, spread evenly over its life: "0 1 0" lets it grow and shrink again.
    /// </summary>
    [FromScene] public List<float> Sizes { get; } = [];

    /// <summary>
    /// The colours that a particle gets one after the other, spread evenly over its life. They multiply the <see cref="Renderer.Color"/>.
    /// </summary>
    [FromScene] public List<Color> Colors { get; } = [];

    /// <summary>Whether particles keep their place when the object moves, like smoke. Otherwise they move with the object.</summary>
    [FromScene] public bool StaysBehind { get; set; }

    /// <summary>Length of a cycle in seconds. The <see cref="Bursts"/> are repeated in each cycle.</summary>
    [FromScene] public float Duration { get; set; } = 5;

    /// <summary>Whether another cycle follows each one. If false, no particles are created after the first cycle.</summary>
    [FromScene] public bool Loop { get; set; } = true;

    /// <summary>Seconds from <see cref="Play"/> to the beginning of the first cycle. Ignored with <see cref="Prewarm"/>.</summary>
    [FromScene] public float Delay { get; set; }

    /// <summary>Whether the system starts in the state that it has after a whole cycle, with particles already in the air.</summary>
    [FromScene] public bool Prewarm { get; set; }

    /// <summary>Whether the system starts by itself as soon as its object is active.</summary>
    [FromScene] public bool PlaysAtOnce { get; set; } = true;

    /// <summary>Whether new particles are created. While this is false, existing ones fly on and the time of the cycle goes on.</summary>
    [FromScene]
    public bool Emits
    {
        get;
        set
        {
            // Without this, new particles would be spread along the distance that the object has moved while none were created.
            if (value && !field) lastPosition = Transform.WorldPosition;
            field = value;
        }
    } = true;

    /// <summary>True from <see cref="Play"/> until the last particle has disappeared, except during a pause.</summary>
    public bool IsPlaying => !isPaused && (isRunning || particles.Count > 0);

    public int Count => particles.Count;

    /// <summary>Starts to create particles, or continues after a pause.</summary>
    public void Play()
    {
        if (isPaused)
        {
            isPaused = false;
            return;
        }
        if (isRunning) return;
        (isRunning, time, due, lastPosition) = (true, -Delay, 0, Transform.WorldPosition);
        particles.EnsureCapacity(MostAtOnce());
        if (!Prewarm) return;
        time = 0;
        for (var passed = 0f; passed < Duration; passed += PrewarmStep) Advance(PrewarmStep);
    }

    /// <summary>Creates no more particles. Existing ones fly on until the end of their life.</summary>
    public void Stop() => (isRunning, isPaused) = (false, false);

    /// <summary>Creates no more particles, and removes the existing ones at once.</summary>
    public void Clear()
    {
        Stop();
        particles.Clear();
    }

    /// <summary>Stops all movement until <see cref="Play"/> is called.</summary>
    public void Pause() => isPaused = IsPlaying || isPaused;

    public void Update()
    {
        if (IsPlaying) Advance(Game.Time.Delta);
    }

    protected override void OnEnable()
    {
        if (PlaysAtOnce) Play();
    }

    protected override void OnDisable() => Clear();

    protected internal override void Draw(Painter painter)
    {
        foreach (ref readonly var particle in CollectionsMarshal.AsSpan(particles))
        {
            var share = particle.Age / particle.Life;
            var shade = painter.Shade(Colors.Count == 0 ? Color : Color * ColorAt(share));
            if (Additive) shade &= Painter.WithoutAlpha;
            var sprite = Sprites.Count == 0 ? null : Sprites[particle.Sprite];
            var width = particle.Size * SizeAt(share);
            var size = new Vector2(width, sprite is null ? width : width * sprite.Size.Y / sprite.Size.X);
            var place = Rect.Between(-size / 2, size / 2);
            var patch = sprite?.Over(place) ?? new(place, Vector2.Zero, Vector2.One);
            painter.DrawTurned(patch, particle.Position, particle.Angle, inScene: StaysBehind, sprite?.Texture, shade, Material);
        }
    }

    private void Advance(float seconds)
    {
        Move(seconds);
        if (isRunning) Emit(seconds);
        lastPosition = Transform.WorldPosition;
    }

    private void Move(float seconds)
    {
        var all = CollectionsMarshal.AsSpan(particles);
        var gravity = new Vector3(Gravity, 0);
        var left = 0;
        // The remaining particles keep their order. Otherwise overlapping ones would flicker.
        foreach (ref var particle in all)
        {
            particle.Move(gravity, Drag, seconds);
            if (particle.Age < particle.Life) all[left++] = particle;
        }
        CollectionsMarshal.SetCount(particles, left);
    }

    /// <summary>Creates the particles of a time step. A step that reaches beyond the end of a cycle is divided there.</summary>
    private void Emit(float seconds)
    {
        var cycle = MathF.Max(Duration, ShortestCycle);
        var left = seconds;
        while (isRunning)
        {
            var part = MathF.Min(left, cycle - time);
            left -= part;
            Emit(time, time + part, left, seconds);
            time += part;
            if (time < cycle) return;
            time = 0;
            isRunning = Loop;
        }
    }

    /// <summary>
    /// Estimates how many particles can exist at the same time. The list gets this capacity at the start, so that it needn't grow while particles
    /// fly.
    /// </summary>
    private int MostAtOnce()
    {
        var burst = 0;
        foreach (var (_, count) in Bursts) burst += count;
        // Particles may live longer than the cycle that created them, so those of several cycles can exist together.
        var cycles = 1 + Life.Most / MathF.Max(Duration, PrewarmStep);
        return (int)MathF.Min(Limit, Rate * Life.Most + 1 + burst * cycles);
    }

    /// <summary>
    /// Creates the particles that are due between two times of a cycle. Each one starts at its exact time between two frames; otherwise a steady
    /// stream would come in visible groups at a low frame rate.
    /// </summary>
    /// <param name="since">Seconds from <paramref name="to"/> to the current time.</param>
    /// <param name="seconds">Length of the whole time step, of which this may be only a part.</param>
    private void Emit(float from, float to, float since, float seconds)
    {
        if (!Emits) return;
        foreach (var burst in Bursts)
            for (var i = 0; i < burst.Count && burst.Time >= from && burst.Time < to; i++) Add(since + to - burst.Time, seconds);
        due += Rate * (MathF.Max(0, to) - MathF.Max(0, from));
        for (; due >= 1; due--) Add(since + (due - 1) / Rate, seconds);
    }

    /// <param name="late">Seconds since the particle should have started.</param>
    /// <param name="seconds">
    /// Length of the current step in seconds. The object has moved in this time, so the particle starts somewhere on its path.
    /// </param>
    private void Add(float late, float seconds)
    {
        if (particles.Count >= Limit) return;
        var random = Game.Random;
        var start = StartIn(Shape, random) * ShapeSize / 2;
        var direction = Direction * Degree ?? (start == Vector2.Zero ? random.NextSingle() * MathF.Tau : MathF.Atan2(start.Y, start.X));
        var (sine, cosine) = MathF.SinCos(direction + (random.NextSingle() - 0.5f) * Spread * Degree);
        var particle = new Particle
        {
            Position = new(start, 0),
            Velocity = new Vector3(cosine, sine, 0) * Speed.Pick(random),
            Life = Life.Pick(random),
            Size = Size.Pick(random),
            Angle = Angle.Pick(random) * Degree,
            Spin = Spin.Pick(random) * Degree,
            Sprite = Sprites.Count > 1 ? random.Next(Sprites.Count) : 0,
        };
        if (StaysBehind)
        {
            ref readonly var world = ref Transform.World;
            particle.Position = Vector3.Transform(particle.Position, world) + (lastPosition - world.Translation) * (late / seconds);
            particle.Velocity = Vector3.TransformNormal(particle.Velocity, world);
            particle.Size *= Vector3.TransformNormal(Vector3.UnitX, world).Length();
        }
        particle.Move(new(Gravity, 0), Drag, late);
        if (particle.Age < particle.Life) particles.Add(particle);
    }

    /// <summary>Returns a random point of the shape. Both coordinates are between -1 and 1.</summary>
    private static Vector2 StartIn(ParticleShape shape, Random random)
    {
        switch (shape)
        {
            case ParticleShape.Box:
                return new(random.NextSingle() * 2 - 1, random.NextSingle() * 2 - 1);
            case ParticleShape.Line:
                return new(random.NextSingle() * 2 - 1, 0);
            case ParticleShape.Circle or ParticleShape.Ring:
                var (sine, cosine) = MathF.SinCos(random.NextSingle() * MathF.Tau);
                // The square root spreads the points evenly over the circle. Without it, they would be closer together near the middle.
                return new Vector2(cosine, sine) * (shape == ParticleShape.Ring ? 1 : MathF.Sqrt(random.NextSingle()));
            default:
                return Vector2.Zero;
        }
    }

    private float SizeAt(float share)
    {
        if (Sizes.Count == 0) return 1;
        var (from, to, between) = Step(share, Sizes.Count);
        return Sizes[from] + (Sizes[to] - Sizes[from]) * between;
    }

    private Color ColorAt(float share)
    {
        var (from, to, between) = Step(share, Colors.Count);
        return Color.Lerp(Colors[from], Colors[to], between);
    }

    /// <summary>
    /// Finds the two neighbours in a list of evenly spread values between which a share of the particle's life lies, and how far it is from the first
    /// to the second.
    /// </summary>
    private static (int From, int To, float Between) Step(float share, int count)
    {
        var place = share * (count - 1);
        var from = Math.Min((int)place, count - 1);
        return (from, Math.Min(from + 1, count - 1), place - from);
    }
}
