namespace Tivane;

/// <summary>An idol on the stage: how she moves, and how she comes forward when she speaks.</summary>
public sealed class ScenarioCharacter : Component, ILateUpdate
{
    /// <summary>How finely it is told who stands in front: each step arranges the stage anew.</summary>
    private const int DepthSteps = 24;

    [FromScene] private ScenarioAnimation scenarioAnimation = null!, scenarioTalkAnimation = null!;
    [FromScene] private SortingGroup place = null!;
    private StandCharacterManager standCharacters = null!;
    private Step? changeFaceStep;

    /// <summary>Her figure, as soon as it has been loaded.</summary>
    public ScenarioLoadingObject<StandCharacter> Character { get; } = new();

    /// <summary>What hangs on her moves with her, but not with her figure when she comes forward.</summary>
    public SceneObject EmotionRoot => scenarioAnimation.Object;

    /// <param name="standCharacters">Brings her figure.</param>
    /// <param name="look">Her dress, her mood and what lies over it.</param>
    /// <param name="onLoaded">Called when she is seen.</param>
    public void CreateCharacter(StandCharacterManager standCharacters, CharacterLog look, Action? onLoaded)
    {
        this.standCharacters = standCharacters;
        Character.LoadFunction = standCharacters.CreateCharacter(look.BodyId, look.FaceId, look.OptionPath, scenarioTalkAnimation.Object, figure =>
        {
            Character.Instance = figure;
            onLoaded?.Invoke();
        });
        Character.Load(this);
    }

    /// <summary>Dresses her anew where she stands.</summary>
    public void SetupCharacter(CharacterLog look, Action? onLoaded = null) => Character.CallOrAddLoadedAction(figure =>
        QIR.CORVANTE.CoroutineHelper.StartCoroutineOnEndAction(this, figure.SetupCharacter(look.BodyId, look.FaceId, look.OptionPath), onLoaded));

    public void ChangeFace(int faceId, string optionPath) => Character.CallOrAddLoadedAction(figure =>
    {
        changeFaceStep?.Stop();
        changeFaceStep = StartStep(figure.SetupCharacter(0, faceId, optionPath));
    });

    public void PlayLipSync(LipSyncData lipSyncData) => Character.CallOrAddLoadedAction(figure => figure.PlayMouthImageTimeline(lipSyncData));

    public void StopLipSync() => Character.CallOrAddLoadedAction(static figure => figure.StopMouth());

    /// <param name="type">A state of the layer's animator.</param>
    /// <param name="skip">Shows its end at once.</param>
    /// <param name="layer">See <see cref="ScenarioCharacterManager"/>.</param>
    public void PlayAnimation(string type, bool skip, int layer) => AnimationOf(layer).Play(type, skip, 0);

    /// <summary>The state last played, or an empty text.</summary>
    public string GetCurrentAnimation(int layer) => AnimationOf(layer).GetCurrentType(0);

    /// <summary>Larger z is farther back.</summary>
    public void LateUpdate() => place.Order = -(int)MathF.Round(Transform.Position.Z * DepthSteps);

    protected override void OnDestroy()
    {
        Character.CallRemoved();
        if (Character.Instance is { IsDestroyed: false } figure && standCharacters.Exists()) standCharacters.RemoveCharacter(figure);
    }

    private ScenarioAnimation AnimationOf(int layer) => layer == ScenarioCharacterManager.AnimationLayer ? scenarioAnimation : scenarioTalkAnimation;
}
