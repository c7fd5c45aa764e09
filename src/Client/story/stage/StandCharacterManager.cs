using System.Collections;

namespace Tivane;

/// <summary>Brings standing idols on the screen.</summary>
public sealed class StandCharacterManager : Component
{
    private readonly List<StandCharacter> characters = [];

    [FromScene] private Template characterTemplate = null!;

    public IReadOnlyList<StandCharacter> StandCharacters => characters;

    /// <summary>Ends when she is seen.</summary>
    public IEnumerator CreateCharacter(int bodyId, int faceId)
    {
        var character = characterTemplate.Create<StandCharacter>(Object);
        character.Transform.Scale = new(ScreenHelper.CanvasSpriteScale);
        characters.Add(character);
        yield return character.SetupCharacter(bodyId, faceId);
    }
}
