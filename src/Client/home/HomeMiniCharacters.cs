using System.Collections;

namespace Tivane;

/// <summary>The small idols in the room. Who stands lower on the screen is nearer, and covers the others.</summary>
public sealed class HomeMiniCharacters : Component
{
    /// <summary>There is room for so many; their parent holds nothing else.</summary>
    [FromScene] private HomeMiniCharacter[] characters = [];
    private bool isMoving;

    /// <summary>Lets them come in, and waits for those who are about to. Whoever comes later begins to walk by herself.</summary>
    public IEnumerator SetMiniCharacters(MiniCharacterList? list)
    {
        List<MiniCharacterStruct> records =
            [.. (list?.ListData ?? []).OrderByDescending(static record => record.CharacterId, StringComparer.Ordinal).Take(characters.Length)];
        for (var i = 0; i < records.Count; i++) StartStep(SetUp(characters[i], records[i]));
        OnMoveCharacter();
        while (Array.Exists(characters, static character => character is { Character: not null, IsInitialized: false })) yield return null;
    }

    public void StartAutoMoves()
    {
        isMoving = true;
        foreach (var character in characters) character.StartAutoMove();
    }

    protected override void OnCreate()
    {
        foreach (var character in characters) character.OnTalk += HushOthers;
    }

    /// <summary>One balloon at a time, or they would cover each other.</summary>
    private void HushOthers(HomeMiniCharacter talking)
    {
        foreach (var character in characters)
            if (character != talking) character.Hush();
    }

    private static float HeightOf(HomeMiniCharacter character) => character.Transform.LocalPosition.Y;

    private IEnumerator SetUp(HomeMiniCharacter character, MiniCharacterStruct record)
    {
        yield return character.SetUpCharacter(record, OnMoveCharacter);
        if (isMoving) character.StartAutoMove();
    }

    private void OnMoveCharacter()
    {
        for (var i = 1; i < characters.Length; i++)
            for (var j = i; j > 0 && HeightOf(characters[j - 1]) < HeightOf(characters[j]); j--)
                (characters[j - 1], characters[j]) = (characters[j], characters[j - 1]);
        for (var i = 0; i < characters.Length; i++)
            if (characters[i].Object.SiblingIndex != i) characters[i].Object.SiblingIndex = i;
    }
}
