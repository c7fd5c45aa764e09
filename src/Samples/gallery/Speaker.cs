namespace Tivane;

/// <summary>An idol who takes part in a <see cref="Talk"/>. Her mouth moves while her text appears.</summary>
public sealed class Speaker : Component, IUpdate
{
    private const double SyllableSeconds = 0.09;

    private Sprite? smile;

    [FromScene] public Color Color { get; set; }

    /// <summary>Outline colour of the letters in the idol's name.</summary>
    [FromScene] public Color Rim { get; set; }

    /// <summary>Background of the idol's name.</summary>
    [FromScene] public Sprite? Plate { get; set; }

    [FromScene] public Image? Mouth { get; set; }

    /// <summary>Pictures of the mouth. They alternate while the idol speaks.</summary>
    [FromScene] public List<Sprite> Syllables { get; } = [];

    public bool IsSpeaking { get; set; }

    public void Update() => Mouth!.Sprite = IsSpeaking ? Syllables[(int)(Game.Time.Now / SyllableSeconds) % Syllables.Count] : smile;

    protected override void OnCreate() => smile = Mouth!.Sprite;
}
