namespace Tivane;

/// <summary>Makes a character blink: shows the picture with closed eyes for a moment every few seconds.</summary>
public sealed class Blinking : Component, IUpdate
{
    private const double ClosedSeconds = 0.13;

    private Image image = null!;
    private double next;

    /// <summary>The picture with open eyes. By default the one that the image has at the start.</summary>
    public Sprite? Opened { get; set; }

    [FromScene] public Sprite? Closed { get; set; }

    public void Update()
    {
        var isClosed = Game.Time.Now >= next;
        image.Sprite = isClosed ? Closed : Opened;
        if (Game.Time.Now >= next + ClosedSeconds) Wait();
    }

    protected override void OnStart()
    {
        image = Get<Image>()!;
        Opened ??= image.Sprite;
        Wait();
    }

    private void Wait() => next = Game.Time.Now + 1.5 + Game.Random.NextDouble() * 4;
}
