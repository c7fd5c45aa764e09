using QIR.CORVANTE;

namespace Tivane;

/// <summary>What the player has made of the selected song in the chosen difficulty, and the ways on. Of a locked song it tells how to open it.</summary>
public sealed class LiveSelectMusicInformation : Component
{
    [FromScene] private SceneObject informationArea = null!, lockArea = null!;
    [FromScene] private PaddedScore highScore = null!;
    [FromScene] private StandardText unlockConditionsText = null!;
    [FromScene] private StandardButton startButton = null!;

    /// <summary>Shows how well the song was cleared.</summary>
    [FromScene] private ImageSelector medalImage = null!;

    /// <summary>For score, combo and clears.</summary>
    [FromScene] private AchievementRank[] achivementRanks = [];

    /// <summary>From easy to expert.</summary>
    [FromScene] private DifficultyButton[] difficultyButtons = [];
    [FromScene] private LiveSelectViewChangeAnimation viewChangeAnimation = null!;

    /// <summary>The buttons mean the song that comes into place.</summary>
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
        if (!StaminaQuestion.HasEnough(Playmusic.Stamina)) return;
        viewChangeAnimation.IsBack = false;
        ViewService.Instance.ChangeView(new LiveSelectSupporterView.Context { MusicStruct = musicStruct, DifficultyType = difficultyType });
    });

    private void OnClickRankingButton() =>
        WithSong(() => ViewService.Instance.AddView(new LiveRankingPopupView.Context { SelectMusicStruct = musicStruct, DifficultyType = difficultyType }));

    private void OnClickMissionButton() =>
        WithSong(() =>
            ViewService.Instance.AddView(new LiveMissionPopupView.LiveSelectContext { SelectMusicStruct = musicStruct, DifficultyType = difficultyType }));

    /// <summary>A locked one may have come.</summary>
    private void WithSong(Action action) => scroller.AtRest(() =>
    {
        if (musicStruct.UnlockText.Length == 0) action();
    });

    public sealed class DifficultyButton
    {
        public StandardButton? difficultyButton;

        /// <summary>On for the chosen difficulty.</summary>
        public ImageToggle? buttonImage;
        public StandardText? levelText;

        /// <summary>The stamina that a live takes.</summary>
        public StandardText? spText;
    }

    public sealed class AchievementRank
    {
        /// <summary>From C to S.</summary>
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
