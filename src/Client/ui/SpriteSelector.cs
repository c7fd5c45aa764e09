namespace Tivane;

/// <summary>Shows one of several sprites, chosen by key: for example the letter of a rank, the icon of a card's attribute, or a digit.</summary>
public abstract class SpriteSelector : Component
{
    [FromScene] private List<SpritePair> sprites = [];
    private bool isSetUp;
    private string? selectedKey;

    /// <summary>The sprites to choose from. Setting another list changes the visible sprite only with the next selection.</summary>
    public IReadOnlyList<SpritePair>? Sprites { get; set; }

    /// <summary>The key of the selected sprite. If no sprite has the key, the previous sprite stays visible.</summary>
    public string? SelectedKey
    {
        get => selectedKey;
        set
        {
            selectedKey = value;
            UpdateSprite();
        }
    }

    /// <summary>Index of the selected sprite; -1 if no sprite has the selected key.</summary>
    public int SelectedIndex
    {
        get
        {
            Setup();
            return Sprites is null ? 0 : IndexOf(selectedKey);
        }
        set
        {
            Setup();
            if (Sprites is null || value < 0 || value >= Sprites.Count) return;
            selectedKey = Sprites[value].Key;
            UpdateSprite();
        }
    }

    public abstract Sprite? Sprite { get; set; }

    public abstract bool SpriteEnabled { get; set; }

    public void Setup()
    {
        if (isSetUp) return;
        isSetUp = true;
        SetupSprites();
    }

    public void UpdateSprite()
    {
        if (Sprites is null || IndexOf(selectedKey) is not (>= 0 and var index)) return;
        Sprite = Sprites[index].Sprite;
        SpriteEnabled = Sprites[index].Sprite is not null;
    }

    protected virtual void SetupSprites() => Sprites = sprites;

    protected override void OnCreate()
    {
        Setup();
        UpdateSprite();
    }

    private int IndexOf(string? key)
    {
        for (var i = 0; i < Sprites!.Count; i++)
            if (Sprites[i].Key == key) return i;
        return -1;
    }

    public sealed class SpritePair
    {
        public string? Key;
        public Sprite? Sprite;

        public SpritePair() { }

        public SpritePair(string? key, Sprite? sprite) => (Key, Sprite) = (key, sprite);
    }
}
