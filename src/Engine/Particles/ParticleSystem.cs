using System.Numerics;
using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>
/// Many small pictures that fly and fade: sparks, petals, confetti. They come in rounds: a steady stream, and bursts at given moments. On a
/// canvas as in the world.
/// </summary>
public sealed class ParticleSystem : Renderer, IUpdate
{
    private const float Degree = MathF.PI / 180;

    /// <summary>Fine enough for curved flights, and rarely needed.</summary>
    private const float PrewarmStep = 1 / 30f;

    /// <summary>A round without any length would never end.</summary>
    private const float ShortestRound = 0.01f;

    private readonly List<Particle> particles = [];
    private Vector3 lastPosition;
    private float time;
    private float due;
    private bool isRunning;
    private bool isPaused;

    /// <summary>One is drawn by lot for each particle; none gives squares.</summary>
    [FromScene] public List<Sprite> Sprites { get; } = [];

    /// <summary>Adds light to what lies behind instead of covering it.</summary>
    [FromScene] public bool Additive { get; set; }

    /// <summary>Particles a second.</summary>
    [FromScene] public float Rate { get; set; } = 10;

    [FromScene] public List<ParticleBurst> Bursts { get; } = [];

    /// <summary>New particles wait while there are this many.</summary>
    [FromScene] public int Limit { get; set; } = 1000;

    [FromScene] public ParticleShape Shape { get; set; }

    /// <summary>Width and height of the shape.</summary>
    [FromScene] public Vector2 ShapeSize { get; set; } = new(100);

    /// <summary>Where they fly at first: 0 is to the right, 90 up. None is away from the middle of the shape.</summary>
    [FromScene] public float? Direction { get; set; }

    /// <summary>How far single particles leave the direction, both sides taken together.</summary>
    [FromScene] public float Spread { get; set; }

    /// <summary>In seconds.</summary>
    [FromScene] public Between Life { get; set; } = 1;

    /// <summary>In units a second.</summary>
    [FromScene] public Between Speed { get; set; } = 100;

    /// <summary>What the speed gains in a second, right and up.</summary>
    [FromScene] public Vector2 Gravity { get; set; }

    /// <summary>Brakes them: 1 takes away about two thirds of the speed in a second.</summary>
    [FromScene] public float Drag { get; set; }

    /// <summary>How wide they are.</summary>
    [FromScene] public Between Size { get; set; } = 20;

    /// <summary>How far they are turned at first.</summary>
    [FromScene] public Between Angle { get; set; }

    /// <summary>Degrees a second.</summary>
    [FromScene] public Between Spin { get; set; }

    /// <summary>Multiply the size, evenly spread over a life: "0 1 0" grows and shrinks.</summary>
    [FromScene] public List<float> Sizes { get; } = [];

    /// <summary>Multiply the colour, evenly spread over a life.</summary>
    [FromScene] public List<Color> Colors { get; } = [];

    /// <summary>Living particles stay behind when the object moves, as smoke does.</summary>
    [FromScene] public bool StaysBehind { get; set; }

    /// <summary>The length of a round, in seconds.</summary>
    [FromScene] public float Duration { get; set; } = 5;

    /// <summary>Begins a new round after each one.</summary>
    [FromScene] public bool Loop { get; set; } = true;

    /// <summary>Seconds before the first round.</summary>
    [FromScene] public float Delay { get; set; }

    /// <summary>Begins as if a whole round had passed.</summary>
    [FromScene] public bool Prewarm { get; set; }

    /// <summary>Plays as soon as its object is active.</summary>
    [FromScene] public bool PlaysAtOnce { get; set; } = true;

    /// <summary>Switches new particles off without ending anything.</summary>
    [FromScene]
    public bool Emits
    {
        get;
        set
        {
            // The way that it has gone in between is not strewn with any.
            if (value && !field) lastPosition = Transform.WorldPosition;
            field = value;
        }
    } = true;

    /// <summary>From <see cref="Play"/> until the last particle has ended, unless it is paused.</summary>
    public bool IsPlaying => !isPaused && (isRunning || particles.Count > 0);

    public int Count => particles.Count;

    /// <summary>Begins with the first round, or goes on after a pause.</summary>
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

    /// <summary>Lets the living particles end and makes no new ones.</summary>
    public void Stop() => (isRunning, isPaused) = (false, false);

    /// <summary>Stops, and takes the living ones away too.</summary>
    public void Clear()
    {
        Stop();
        particles.Clear();
    }

    /// <summary>Holds everything until <see cref="Play"/>.</summary>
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
        // Those that remain keep their order, or they would flicker where they overlap.
        foreach (ref var particle in all)
        {
            particle.Move(gravity, Drag, seconds);
            if (particle.Age < particle.Life) all[left++] = particle;
        }
        CollectionsMarshal.SetCount(particles, left);
    }

    private void Emit(float seconds)
    {
        var round = MathF.Max(Duration, ShortestRound);
        var left = seconds;
        while (isRunning)
        {
            var part = MathF.Min(left, round - time);
            left -= part;
            Emit(time, time + part, left, seconds);
            time += part;
            if (time < round) return;
            time = 0;
            isRunning = Loop;
        }
    }

    /// <summary>Room for all that may live side by side, so that none has to be made while they fly.</summary>
    private int MostAtOnce()
    {
        var burst = 0;
        foreach (var (_, count) in Bursts) burst += count;
        // Those of a round may outlive it.
        var rounds = 1 + Life.Most / MathF.Max(Duration, PrewarmStep);
        return (int)MathF.Min(Limit, Rate * Life.Most + 1 + burst * rounds);
    }

    /// <summary>What a part of a round brings forth. Each particle begins at its own moment, or a stream would come in waves at a low frame rate.</summary>
    private void Emit(float from, float to, float since, float seconds)
    {
        if (!Emits) return;
        foreach (var burst in Bursts)
            for (var i = 0; i < burst.Count && burst.Time >= from && burst.Time < to; i++) Add(since + to - burst.Time, seconds);
        due += Rate * (MathF.Max(0, to) - MathF.Max(0, from));
        for (; due >= 1; due--) Add(since + (due - 1) / Rate, seconds);
    }

    /// <param name="late">How long ago it began.</param>
    /// <param name="seconds">The time that passes in this step, during which the object itself has moved on.</param>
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

    /// <summary>A point from -1 to 1 both ways.</summary>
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
                // The root spreads them evenly: most of a circle lies far out.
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

    /// <summary>Between which two of evenly spread values a share lies, and how far.</summary>
    private static (int From, int To, float Between) Step(float share, int count)
    {
        var place = share * (count - 1);
        var from = Math.Min((int)place, count - 1);
        return (from, Math.Min(from + 1, count - 1), place - from);
    }
}
