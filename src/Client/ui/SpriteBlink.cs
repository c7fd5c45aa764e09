using System.Collections;

namespace Tivane;

/// <summary>Shows a sequence of sprites at given times, for example eyes that blink or a mouth that speaks.</summary>
public sealed class SpriteBlink : SpriteRendererSelector
{
    private Step? blinkStep;
    private TimeKeyPair[]? imageTimeline;
    private bool isResumed;

    /// <summary>The keys of the sprites to show, with their times in seconds. Setting another timeline stops the one that is playing.</summary>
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

    /// <summary>Continues a timeline that was interrupted when its object was hidden. Its end callback is not called then.</summary>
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
