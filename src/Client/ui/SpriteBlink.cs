using System.Collections;

namespace Tivane;

/// <summary>Shows one picture after the other by a timeline: eyes that blink, a mouth that speaks.</summary>
public sealed class SpriteBlink : SpriteRendererSelector
{
    private Step? blinkStep;
    private TimeKeyPair[]? imageTimeline;
    private bool isResumed;

    /// <summary>A new one ends what is playing.</summary>
    public TimeKeyPair[]? ImageTimeline
    {
        get => imageTimeline;
        set
        {
            imageTimeline = value;
            Stop();
        }
    }

    public bool IsPlaying => blinkStep is not null;

    public void Setup(IReadOnlyDictionary<string, Sprite> sprites) => Sprites = [.. sprites.Select(pair => new SpritePair(pair.Key, pair.Value))];

    public void Play(Action? onEnd = null)
    {
        if (blinkStep is not null) return;
        isResumed = false;
        blinkStep = StartStep(PlayTimeline(onEnd), resumable: true);
    }

    /// <summary>Goes on where it stopped when its object was hidden. Who waits for its end has gone meanwhile.</summary>
    public void Resume()
    {
        isResumed = true;
        blinkStep?.Continue();
    }

    public void Stop()
    {
        blinkStep?.Stop();
        blinkStep = null;
    }

    private IEnumerator PlayTimeline(Action? onEnd)
    {
        if (imageTimeline is { Length: > 0 } timeline)
        {
            var start = Game.Time.Now;
            foreach (var pair in timeline)
            {
                yield return Wait.Seconds(start + pair.Sec - Game.Time.Now);
                SelectedKey = pair.Key;
            }
            blinkStep = null;
        }
        if (!isResumed) onEnd?.Invoke();
    }
}
