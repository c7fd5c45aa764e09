using System.Collections;

namespace Tivane;

/// <summary>The small idols on the home screen. An idol who stands lower on the screen counts as nearer, and is drawn above the others.</summary>
public sealed class HomeMiniCharacters : Component
{
    /// <summary>
    /// The idols' figures, one for each idol who can be shown. Their parent must have no other children, because this component changes the order of
    /// the figures there.
    /// </summary>
    [FromScene] private HomeMiniCharacter[] characters = [];

    /// <summary>Whether the idols walk. An idol who is loaded later then starts to walk, too.</summary>
    private bool isMoving;

    /// <summary>
    /// Starts to load the idols. Waits only for those whose model already exists. The others appear later and then start to walk by themselves.
    /// </summary>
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
        foreach (var character in characters) character.OnTalk += CloseOtherBalloons;
    }

    /// <summary>Closes the speech balloons of all other idols, because open balloons could cover each other.</summary>
    private void CloseOtherBalloons(HomeMiniCharacter talking)
    {
        foreach (var character in characters)
            if (character != talking) character.CloseBalloon();
    }

    private static float HeightOf(HomeMiniCharacter character) => character.Transform.LocalPosition.Y;

    private IEnumerator SetUp(HomeMiniCharacter character, MiniCharacterStruct record)
    {
        yield return character.SetUpCharacter(record, OnMoveCharacter);
        if (isMoving) character.StartAutoMove();
    }

    /// <summary>
    /// Sorts the figures by their height on the screen and draws the lower ones above the others. Called in each frame in which an idol walks.
    /// </summary>
    private void OnMoveCharacter()
    {
        for (var i = 1; i < characters.Length; i++)
            for (var j = i; j > 0 && HeightOf(characters[j - 1]) < HeightOf(characters[j]); j--)
                (characters[j - 1], characters[j]) = (characters[j], characters[j - 1]);
        for (var i = 0; i < characters.Length; i++)
            if (characters[i].Object.SiblingIndex != i) characters[i].Object.SiblingIndex = i;
    }
}
