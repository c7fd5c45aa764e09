using System.Numerics;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A stone on the way along which a card is trained, with the roads that lead on from it.</summary>
public sealed class IdolMenuTrainingBoardSquare : Component
{
    private const string enhanceFrameKey = "Enhance", storyFrameKey = "Story", skillKey = "Skill";

    /// <summary>What kind of stone it is.</summary>
    [FromScene] private ImageSelector[] parameterTypeImage = [];
    [FromScene] private StandardButton button = null!;
    [FromScene] private ImageSelector nextRoad = null!, upSubRoad = null!, upSubRoad2 = null!, downSubRoad = null!, downSubRoad2 = null!;

    /// <summary>What an open stone has that a closed one lacks. It arrives with its animation.</summary>
    [FromScene] private SceneObject unlockEffect = null!;
    [FromScene] private Image unlockImage = null!;
    [FromScene] private SceneObject unlockParticle = null!;
    [FromScene] private ImageSelector beforeImage = null!, afterImage = null!;

    /// <summary>Lies around it while it is about to be paid for.</summary>
    [FromScene] private ImageSelector priceLight = null!;
    private TrainingBoardNodeStruct? trainingBoardNode;
    private Action<TrainingBoardNodeStruct>? onClick;

    public TrainingBoardNodeStruct BoardNode => trainingBoardNode ?? throw new InvalidOperationException($"{this} stands for no square yet.");

    /// <summary>It lies behind a closed enhancement.</summary>
    public bool IsHide { get; private set; }

    /// <summary>Where she stands.</summary>
    [FromScene] public Transform ButtonPosition { get; private set; } = null!;

    /// <summary>Where the squares lie to which its roads lead.</summary>
    [FromScene] public Transform UpSubRoadTip { get; private set; } = null!;
    [FromScene] public Transform DownSubRoadTip { get; private set; } = null!;
    [FromScene] public Transform NextRoadTip { get; private set; } = null!;

    private IEnumerable<ImageSelector> Roads => [nextRoad, upSubRoad, upSubRoad2, downSubRoad, downSubRoad2];

    /// <param name="trainingBoardNode">The square.</param>
    /// <param name="onClick">Gets it when it is tapped while it is closed.</param>
    /// <param name="isLastSquare">No road leads on along the main line.</param>
    /// <param name="childLayer">The layers to which roads lead, and whether their squares are open.</param>
    /// <param name="isHide">It lies behind a closed enhancement.</param>
    public void SetSquare(TrainingBoardNodeStruct trainingBoardNode, Action<TrainingBoardNodeStruct>? onClick, bool isLastSquare,
        Dictionary<int, bool> childLayer, bool isHide)
    {
        (this.trainingBoardNode, this.onClick) = (trainingBoardNode, onClick);
        Object.Name = $"{trainingBoardNode.NodeId}";
        button.Locked = !trainingBoardNode.Opened;
        if (trainingBoardNode.Opened) SetOpenedSquare();
        SetRoadToChildNodes(childLayer, isLastSquare);
        switch (trainingBoardNode.NodeType)
        {
            case TrainingBoardNodeType.SkillLevel:
                SetKind(skillKey);
                break;
            case TrainingBoardNodeType.Scenario:
                SetKind(storyFrameKey);
                break;
            case TrainingBoardNodeType.Enhance:
                SetKind(enhanceFrameKey);
                OnSetEnhanceFrameImage();
                break;
        }
        if (isHide) OnHideSquare(false);
    }

    /// <summary>Opens it before the player's eyes.</summary>
    public void UpdateSquare()
    {
        BoardNode.Opened = true;
        button.Locked = false;
        unlockEffect.Active = true;
        if (BoardNode.NodeType == TrainingBoardNodeType.Enhance) nextRoad.Object.Active = true;
        if (BoardNode.NodeType == TrainingBoardNodeType.Scenario) AddScenarioPopup();
    }

    /// <summary>Colours the road to another square, by whether that is open.</summary>
    public void OnSetRoadColor(IdolMenuTrainingBoardSquare child)
    {
        var color = child.BoardNode.Opened ? IdolMenuTrainingBoardManager.RoadColor.White : IdolMenuTrainingBoardManager.RoadColor.Yellow;
        if (child.BoardNode.BranchLayer == BoardNode.BranchLayer) Paint(nextRoad, color);
        else OnUpdataSubRoad(BoardNode.BranchLayer < child.BoardNode.BranchLayer, color);
    }

    /// <summary>Lights up, with the roads that lead on, while it lies on the way that the player is about to pay for. The roads keep their colours.</summary>
    public void ShowPriceLight(List<IdolMenuTrainingBoardSquare> way)
    {
        priceLight.Object.Active = way.Contains(this);
        var layers = way.FindAll(square => square.BoardNode.ParentNodeId == BoardNode.NodeId).ConvertAll(static square => square.BoardNode.BranchLayer);
        foreach (var (road, isLit) in ((ImageSelector, bool)[])[(nextRoad, layers.Contains(BoardNode.BranchLayer)),
            (upSubRoad, layers.Exists(layer => layer > BoardNode.BranchLayer)), (downSubRoad, layers.Exists(layer => layer < BoardNode.BranchLayer))])
            road.Object.Find("PriceLight")!.Active = isLit;
    }

    public void OnSetAllRoadColor(IdolMenuTrainingBoardManager.RoadColor color)
    {
        foreach (var road in Roads) Paint(road, color);
    }

    public void OnSetNextRoad(bool isNextRoad, IdolMenuTrainingBoardManager.RoadColor nextRoadColor)
    {
        nextRoad.Object.Active = isNextRoad;
        Paint(nextRoad, nextRoadColor);
    }

    /// <summary>Lets the road along its own layer end somewhere else than straight ahead.</summary>
    public void LeadTo(Vector2 tip)
    {
        NextRoadTip.LocalPosition = new(tip, 0);
        var road = nextRoad.Transform;
        (road.LocalPosition, road.Angles) = (new(tip / 2, 0), new(0, 0, MathF.Atan2(tip.Y, tip.X) * 180 / MathF.PI));
    }

    public void OnHideSquare(bool isActive)
    {
        IsHide = !isActive;
        Get<CanvasGroup>()!.Alpha = isActive ? 1 : 0;
    }

    /// <summary>It is larger than all others.</summary>
    public void OnSetEnhanceFrameImage()
    {
        foreach (var image in (ImageSelector[])[beforeImage, afterImage, priceLight])
        {
            // Only the closed lid has been awake yet.
            image.Setup();
            image.SelectedKey = enhanceFrameKey;
            image.CachedImage.SetNativeSize();
        }
    }

    /// <summary>Along a road that can be taken next runs a light.</summary>
    private static void Paint(ImageSelector road, IdolMenuTrainingBoardManager.RoadColor color)
    {
        road.SelectedKey = color.ToString();
        if (road.Object.Find("Shine") is { } shine) shine.Active = color == IdolMenuTrainingBoardManager.RoadColor.Yellow;
    }

    private void SetKind(string key)
    {
        foreach (var image in (ImageSelector[])[.. parameterTypeImage, beforeImage, afterImage, priceLight]) image.SelectedKey = key;
    }

    /// <summary>It has been open before: nothing is celebrated.</summary>
    private void SetOpenedSquare()
    {
        unlockEffect.Get<Animator>()!.Enabled = false;
        unlockParticle.Active = false;
        unlockEffect.Active = true;
        unlockImage.Color = unlockImage.Color with { A = 1 };
    }

    private void SetRoadToChildNodes(Dictionary<int, bool> childLayer, bool isLast)
    {
        foreach (var road in (ImageSelector[])[nextRoad, upSubRoad, downSubRoad]) road.Object.Active = false;
        foreach (var (layer, isOpen) in childLayer) SetRoad(layer, isOpen, isLast);
    }

    private void SetRoad(int layer, bool isOpen, bool isLast)
    {
        var color = !BoardNode.Opened ? IdolMenuTrainingBoardManager.RoadColor.Black : isOpen ? IdolMenuTrainingBoardManager.RoadColor.White
            : IdolMenuTrainingBoardManager.RoadColor.Yellow;
        if (layer == BoardNode.BranchLayer) OnSetNextRoad(true, color);
        else
        {
            (layer > 0 ? upSubRoad : downSubRoad).Object.Active = true;
            OnUpdataSubRoad(layer > 0, color);
        }
        if (BoardNode.BranchLayer == 0) nextRoad.Object.Active = !isLast;
    }

    private void OnUpdataSubRoad(bool isUpRoad, IdolMenuTrainingBoardManager.RoadColor roadColor)
    {
        foreach (var road in isUpRoad ? (ImageSelector[])[upSubRoad, upSubRoad2] : [downSubRoad, downSubRoad2]) Paint(road, roadColor);
    }

    private void AddScenarioPopup()
    {
        var id = $"{BoardNode.ScenarioId}";
        if (UserService.Instance.StructCache.Get<SecretScenarioList>()?.ListData.Find(story => story.ScenarioId == id) is { } story)
            ViewService.Instance.AddView(new ScenarioUnlockPopupView.Context { Title = story.Title, StoryType = ScenarioUnlockPopupView.StoryType.Secret });
    }

    /// <summary>Where nothing is seen, there is nothing to be tapped.</summary>
    private void OnClick()
    {
        if (!BoardNode.Opened && !IsHide) onClick?.Invoke(BoardNode);
    }
}
