/*
 * Swaps the figure's picture for the closed-eye one once the time in next is reached, then
 * restores it and draws a new time.
 */
namespace Tivane;

/// <summary>Closes a figure's eyes for a moment every few seconds.</summary>
public sealed class Blinking : Component, IUpdate
{
    private const double ClosedSeconds = 0.13;

    private Sprite? opened;
    private Image image = null!;
    private double next;

    [FromScene] public Sprite? Closed { get; set; }

    public void Update()
    {
        var isClosed = Game.Time.Now >= next;
        image.Sprite = isClosed ? Closed : opened;
        if (Game.Time.Now >= next + ClosedSeconds) Wait();
    }

    protected override void OnStart()
    {
        image = Get<Image>()!;
        opened = image.Sprite;
        Wait();
    }

    /// <summary>
    /// NextDouble stays below 1, so the eyes close between 1.5 and 5.5 seconds from now.
    /// </summary>
    private void Wait() => next = Game.Time.Now + 1.5 + Game.Random.NextDouble() * 4;
}
