namespace Tivane;

/// <summary>An idol on the stage of a story, with her animations.</summary>
public sealed class ScenarioCharacter : Component, ILateUpdate
{
    /// <summary>
    /// Number of drawing orders between the middle of the stage and its edge. Each change of order makes the stage sort its objects anew, so there
    /// are only a few.
    /// </summary>
    private const int DepthSteps = 24;

    [FromScene] private ScenarioAnimation scenarioAnimation = null!, scenarioTalkAnimation = null!;
    [FromScene] private SortingGroup place = null!;
    private StandCharacterManager standCharacters = null!;
    private Step? changeFaceStep;

    /// <summary>The idol's figure, which may still be loading.</summary>
    public ScenarioLoadingObject<StandCharacter> Character { get; } = new();

    /// <summary>Parent of the balloons beside the idol. It follows her motions, but not her steps forward when she speaks.</summary>
    public SceneObject EmotionRoot => scenarioAnimation.Object;

    /// <param name="standCharacters">Creates the idol's figure.</param>
    /// <param name="look">The idol's dress, pose and facial expression.</param>
    /// <param name="onLoaded">Called when the idol is visible.</param>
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

    /// <summary>Changes the idol's dress, pose and facial expression.</summary>
    public void SetupCharacter(CharacterLog look, Action? onLoaded = null) => Character.CallOrAddLoadedAction(figure =>
        QIR.CORVANTE.CoroutineHelper.StartCoroutineOnEndAction(this, figure.SetupCharacter(look.BodyId, look.FaceId, look.OptionPath), onLoaded));

    public void ChangeFace(int faceId, string optionPath) => Character.CallOrAddLoadedAction(figure =>
    {
        changeFaceStep?.Stop();
        changeFaceStep = StartStep(figure.SetupCharacter(0, faceId, optionPath));
    });

    public void PlayLipSync(LipSyncData lipSyncData) => Character.CallOrAddLoadedAction(figure => figure.PlayMouthImageTimeline(lipSyncData));

    public void StopLipSync() => Character.CallOrAddLoadedAction(static figure => figure.StopMouth());

    /// <param name="type">Name of a state of the layer's animator.</param>
    /// <param name="skip">Whether to show the end of the state at once.</param>
    /// <param name="layer"><see cref="ScenarioCharacterManager.AnimationLayer"/> or <see cref="ScenarioCharacterManager.AddAnimationLayer"/>.</param>
    public void PlayAnimation(string type, bool skip, int layer) => AnimationOf(layer).Play(type, skip, 0);

    /// <summary>Returns the name of the state last played on the layer, or an empty string.</summary>
    public string GetCurrentAnimation(int layer) => AnimationOf(layer).GetCurrentType(0);

    /// <summary>Updates the drawing order: an idol with a larger z is drawn behind the others.</summary>
    public void LateUpdate() => place.Order = -(int)MathF.Round(Transform.Position.Z * DepthSteps);

    protected override void OnDestroy()
    {
        Character.CallRemoved();
        if (Character.Instance is { IsDestroyed: false } figure && standCharacters.Exists()) standCharacters.RemoveCharacter(figure);
    }

    private ScenarioAnimation AnimationOf(int layer) => layer == ScenarioCharacterManager.AnimationLayer ? scenarioAnimation : scenarioTalkAnimation;
}
