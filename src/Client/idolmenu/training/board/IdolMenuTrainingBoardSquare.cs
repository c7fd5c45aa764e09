using System.Numerics;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A square on a card's training board, with the roads that lead from it to the next squares.</summary>
public sealed class IdolMenuTrainingBoardSquare : Component
{
    private const string enhanceFrameKey = "Enhance", storyFrameKey = "Story", skillKey = "Skill";

    /// <summary>Images whose picture depends on the kind of this training square: parameters, skill level, story or enhancement.</summary>
    [FromScene] private ImageSelector[] parameterTypeImage = [];
    [FromScene] private StandardButton button = null!;

    /// <summary>The roads to the next square on the same line, and to those on branches above and below. A road to a branch has two images.</summary>
    [FromScene] private ImageSelector nextRoad = null!, upSubRoad = null!, upSubRoad2 = null!, downSubRoad = null!, downSubRoad2 = null!;

    /// <summary>
    /// Parts of the training square that are visible only when the square is open. Activating this object plays the opening animation.
    /// </summary>
    [FromScene] private SceneObject unlockEffect = null!;
    [FromScene] private Image unlockImage = null!;
    [FromScene] private SceneObject unlockParticle = null!;

    /// <summary>Pictures of the training square while it is closed, and when it is open.</summary>
    [FromScene] private ImageSelector beforeImage = null!, afterImage = null!;

    /// <summary>Highlight around the training square while its price is shown, before the player pays.</summary>
    [FromScene] private ImageSelector priceLight = null!;
    private TrainingBoardNodeStruct? trainingBoardNode;
    private Action<TrainingBoardNodeStruct>? onClick;

    public TrainingBoardNodeStruct BoardNode => trainingBoardNode ?? throw new InvalidOperationException($"{this} stands for no square yet.");

    /// <summary>Whether the square is invisible because it lies behind a closed enhancement.</summary>
    public bool IsHide { get; private set; }

    /// <summary>The point where the idol's figure stands on this training square.</summary>
    [FromScene] public Transform ButtonPosition { get; private set; } = null!;

    /// <summary>Ends of the three roads that lead from this training square: up, down and ahead. The next squares are placed there.</summary>
    [FromScene] public Transform UpSubRoadTip { get; private set; } = null!;
    [FromScene] public Transform DownSubRoadTip { get; private set; } = null!;
    [FromScene] public Transform NextRoadTip { get; private set; } = null!;

    private IEnumerable<ImageSelector> Roads => [nextRoad, upSubRoad, upSubRoad2, downSubRoad, downSubRoad2];

    /// <param name="onClick">Called when the player taps the square while it is closed.</param>
    /// <param name="isLastSquare">Whether the road to the next square of the main line is hidden.</param>
    /// <param name="childLayer">
    /// Branch layers to which roads lead from this square. The value is whether the square at the road's end is open.
    /// </param>
    /// <param name="isHide">Whether the square is invisible because it lies behind a closed enhancement.</param>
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

    /// <summary>Marks this training square as open and plays the opening animation.</summary>
    public void UpdateSquare()
    {
        BoardNode.Opened = true;
        button.Locked = false;
        unlockEffect.Active = true;
        // The road behind an enhancement is hidden while the enhancement is closed.
        if (BoardNode.NodeType == TrainingBoardNodeType.Enhance) nextRoad.Object.Active = true;
        if (BoardNode.NodeType == TrainingBoardNodeType.Scenario) AddScenarioPopup();
    }

    /// <summary>Colours the road to a neighbouring square: white if that square is open, yellow if it can be opened next.</summary>
    public void OnSetRoadColor(IdolMenuTrainingBoardSquare child)
    {
        var color = child.BoardNode.Opened ? IdolMenuTrainingBoardManager.RoadColor.White : IdolMenuTrainingBoardManager.RoadColor.Yellow;
        if (child.BoardNode.BranchLayer == BoardNode.BranchLayer) Paint(nextRoad, color);
        else OnUpdataSubRoad(BoardNode.BranchLayer < child.BoardNode.BranchLayer, color);
    }

    /// <summary>
    /// Highlights the square and the roads from it, if they are on the path for which the price is shown. The colours of the roads don't change.
    /// </summary>
    public void ShowPriceLight(List<IdolMenuTrainingBoardSquare> path)
    {
        priceLight.Object.Active = path.Contains(this);
        var layers = path.FindAll(square => square.BoardNode.ParentNodeId == BoardNode.NodeId).ConvertAll(static square => square.BoardNode.BranchLayer);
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

    /// <summary>
    /// Turns the main line's road so that it ends at the given point, in units relative to this training square. The next square is placed there.
    /// </summary>
    public void LeadTo(Vector2 tip)
    {
        NextRoadTip.LocalPosition = new(tip, 0);
        var road = nextRoad.Transform;
        (road.LocalPosition, road.Angles) = (new(tip / 2, 0), new(0, 0, MathF.Atan2(tip.Y, tip.X) * 180 / MathF.PI));
    }

    /// <summary>Shows the square if <paramref name="isActive"/> is true. Otherwise, hides it.</summary>
    public void OnHideSquare(bool isActive)
    {
        IsHide = !isActive;
        Get<CanvasGroup>()!.Alpha = isActive ? 1 : 0;
    }

    /// <summary>Switches to the pictures of an enhancement square, which are larger than all others.</summary>
    public void OnSetEnhanceFrameImage()
    {
        foreach (var image in (ImageSelector[])[beforeImage, afterImage, priceLight])
        {
            // An image that has never been active must be set up before its picture can be changed.
            image.Setup();
            image.SelectedKey = enhanceFrameKey;
            image.CachedImage.SetNativeSize();
        }
    }

    /// <summary>Sets the colour of a road between two squares. A moving light marks a road to a square that can be opened next.</summary>
    private static void Paint(ImageSelector road, IdolMenuTrainingBoardManager.RoadColor color)
    {
        road.SelectedKey = color.ToString();
        if (road.Object.Find("Shine") is { } shine) shine.Active = color == IdolMenuTrainingBoardManager.RoadColor.Yellow;
    }

    private void SetKind(string key)
    {
        foreach (var image in (ImageSelector[])[.. parameterTypeImage, beforeImage, afterImage, priceLight]) image.SelectedKey = key;
    }

    /// <summary>Shows the square as open without its animation, because it was already open when the board was loaded.</summary>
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
            ViewService.Instance.AddView(new ScenarioUnlockPopupView.Context
            {
                Title = story.Title,
                StoryType = ScenarioUnlockPopupView.StoryType.Secret,
            });
    }

    /// <summary>Handles a tap on this training square. Taps on open and on invisible squares are ignored.</summary>
    private void OnClick()
    {
        if (!BoardNode.Opened && !IsHide) onClick?.Invoke(BoardNode);
    }
}
