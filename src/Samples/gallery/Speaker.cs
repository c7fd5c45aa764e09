namespace Tivane;

/// <summary>An idol who takes part in a <see cref="Talk"/>. Her mouth moves while she speaks.</summary>
public sealed class Speaker : Component, IUpdate
{
    private const double SyllableSeconds = 0.09;

    private Sprite? smile;

    [FromScene] public Color Color { get; set; }

    /// <summary>Around the letters of her name.</summary>
    [FromScene] public Color Rim { get; set; }

    /// <summary>Her object's name stands on it.</summary>
    [FromScene] public Sprite? Plate { get; set; }

    [FromScene] public Image? Mouth { get; set; }

    /// <summary>What her mouth goes through while she speaks.</summary>
    [FromScene] public List<Sprite> Syllables { get; } = [];

    public bool IsSpeaking { get; set; }

    public void Update() => Mouth!.Sprite = IsSpeaking ? Syllables[(int)(Game.Time.Now / SyllableSeconds) % Syllables.Count] : smile;

    protected override void OnCreate() => smile = Mouth!.Sprite;
}
