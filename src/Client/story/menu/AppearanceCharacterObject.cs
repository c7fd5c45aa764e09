namespace Tivane;

/// <summary>Picture and name of an idol, in the pop-up that lists who appears in a story.</summary>
public sealed class AppearanceCharacterObject : Component
{
    [FromScene] private Image iconImage = null!;
    [FromScene] private StandardText characterNameText = null!;

    public void SetAppearanceCharacter(string characterId, string characterName)
    {
        iconImage.Load($"Tivane/Common/Image/Face/{characterId}.png");
        characterNameText.SetTextId(characterName);
    }
}
