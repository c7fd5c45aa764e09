namespace Tivane;

/// <summary>A row with an idol whose friendship with the player has reached a new level, and what this unlocks.</summary>
public sealed class LiveResultIntimacyUnlockContent : Component
{
    [FromScene] private ImageSelector characterImage = null!;
    [FromScene] private StandardText intimacyLevelText = null!, levelUpMessageText = null!, unlockContentText = null!;

    /// <summary>The frame, tinted in the idol's key colour. <see cref="ownColor"/> tints the graphics on top of it in her image colour.</summary>
    [FromScene] private Image frameImage = null!;
    [FromScene] private IdolColor ownColor = null!;

    public void SetUnlockContent(LiveResultCharacterStruct character, CharacterMstList idols)
    {
        var level = character.IntimacyUp.LevelAfter;
        var name = idols.ListData.Find(idol => idol.CharacterId == character.CharacterId)?.Name;
        characterImage.SelectedKey = character.CharacterId;
        intimacyLevelText.SetTextParams(level);
        levelUpMessageText.SetTextParams(name is null ? "" : LanguageService.Instance.Text(name), level);
        frameImage.Color = ColorHelper.GetColor(ColorHelper.GetCharacterKeyColor(character.CharacterId), 255);
        ownColor.Show(character.CharacterId);
        unlockContentText.SetTextParams(Describe(character.IntimacyUp));
    }

    /// <summary>Returns a line of text for each unlocked story and voice line.</summary>
    private static string Describe(IntimacyUpStruct up) => string.Join('\n',
    [
        .. (up.UnLockScenarioList?.ListData ?? []).Select(static story => LanguageService.Instance.Text("LiveResult031", story.Title)),
        .. (up.UnLockVoiceList?.ListData ?? []).Select(
            static voice => LanguageService.Instance.Text("LiveResult032", LanguageService.Instance.Text(voice.Title))),
    ]);
}
