using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The panel beside the song list. It shows the player's records for the selected song and difficulty, with buttons to play the song and to open its
/// ranking and missions. For a locked song it shows how to unlock it.
/// </summary>
public sealed class LiveSelectMusicInformation : Component
{
    [FromScene] private SceneObject informationArea = null!, lockArea = null!;
    [FromScene] private PaddedScore highScore = null!;
    [FromScene] private StandardText unlockConditionsText = null!;
    [FromScene] private StandardButton startButton = null!;

    /// <summary>The medal for how the player has cleared the song, for example with a full combo.</summary>
    [FromScene] private ImageSelector medalImage = null!;

    /// <summary>The ranks that the player has reached for score, combo and number of clears, in this order.</summary>
    [FromScene] private AchievementRank[] achivementRanks = [];

    /// <summary>One button for each difficulty, from easy to expert.</summary>
    [FromScene] private DifficultyButton[] difficultyButtons = [];
    [FromScene] private LiveSelectViewChangeAnimation viewChangeAnimation = null!;

    /// <summary>
    /// The song list. If a button is pressed while the list scrolls, the action waits until it stops, and then applies to the song in the middle.
    /// </summary>
    [FromScene] private LiveSelectScroller scroller = null!;
    private SelectMusicStruct musicStruct = new();
    private DifficultyType difficultyType = DifficultyType.Easy;

    private PlaymusicStruct Playmusic => musicStruct.PlaymusicList.ListData[(int)difficultyType - 1];

    public void UpdateMusicInfomation(SelectMusicStruct music, bool isLock)
    {
        musicStruct = music;
        informationArea.Active = !isLock;
        lockArea.Active = isLock;
        startButton.Interactable = !isLock;
        unlockConditionsText.Text = music.UnlockText;
        if (isLock) return;
        SetDfficultyButton();
        var record = Playmusic.UserPlaymusicRecord;
        highScore.Show(record.MaxScore);
        medalImage.SelectedKey = record.ClearType.ToString();
        RankType[] ranks = [record.ScoreRank, record.ComboRank, record.AttainsRank];
        for (var i = 0; i < achivementRanks.Length; i++) achivementRanks[i].Show(record.AttainsCount > 0 ? ranks[i] : RankType.None);
    }

    public void OnClickDifficultyButton(DifficultyType type)
    {
        if (difficultyType == type) return;
        difficultyType = type;
        if (musicStruct.PlaymusicList.Count > 0) UpdateMusicInfomation(musicStruct, musicStruct.UnlockText.Length > 0);
    }

    protected override void OnCreate()
    {
        for (var i = 0; i < difficultyButtons.Length; i++)
        {
            var type = (DifficultyType)(i + 1);
            difficultyButtons[i].difficultyButton!.OnClick.Add(() => OnClickDifficultyButton(type));
        }
    }

    private void SetDfficultyButton()
    {
        foreach (var playmusic in musicStruct.PlaymusicList.ListData)
        {
            var button = difficultyButtons[(int)playmusic.Difficulty - 1];
            var isChosen = playmusic.Difficulty == difficultyType;
            button.levelText!.SetTextParams(playmusic.Level);
            button.spText!.SetTextParams(playmusic.Stamina);
            button.buttonImage!.IsOn = isChosen;
            button.difficultyButton!.Interactable = isChosen || !TutorialService.IsTutorialPart1();
        }
    }

    private void OnClickNextButton() => WithSong(() =>
    {
        if (!StaminaCheck.HasEnough(Playmusic.Stamina)) return;
        viewChangeAnimation.IsBack = false;
        ViewService.Instance.ChangeView(new LiveSelectSupporterView.Context { MusicStruct = musicStruct, DifficultyType = difficultyType });
    });

    private void OnClickRankingButton() =>
        WithSong(() => ViewService.Instance.AddView(new LiveRankingPopupView.Context { SelectMusicStruct = musicStruct, DifficultyType = difficultyType }));

    private void OnClickMissionButton() =>
        WithSong(() =>
            ViewService.Instance.AddView(new LiveMissionPopupView.LiveSelectContext { SelectMusicStruct = musicStruct, DifficultyType = difficultyType }));

    /// <summary>Runs an action as soon as the song list has stopped. Does nothing if the song that is selected by then is locked.</summary>
    private void WithSong(Action action) => scroller.AtRest(() =>
    {
        if (musicStruct.UnlockText.Length == 0) action();
    });

    public sealed class DifficultyButton
    {
        public StandardButton? difficultyButton;

        /// <summary>The picture of the difficulty button, highlighted while its difficulty is selected.</summary>
        public ImageToggle? buttonImage;
        public StandardText? levelText;

        /// <summary>Shows how much stamina it costs to play the song in this difficulty.</summary>
        public StandardText? spText;
    }

    public sealed class AchievementRank
    {
        /// <summary>The letter of the rank, from C to S.</summary>
        public ImageSelector? rankImage;
        public SceneObject? noRankImage;

        public void Show(RankType rank)
        {
            noRankImage!.Active = rank == RankType.None;
            rankImage!.Object.Active = rank != RankType.None;
            rankImage.SelectedIndex = (int)rank - 1;
        }
    }
}
