using System.Collections;
using System.Numerics;

namespace Tivane;

/// <summary>
/// The way along which a card is trained: a main line of squares from the start to the goal, with branches above and below it. Where the path
/// ahead is not known yet, hidden squares keep its place.
/// </summary>
public sealed partial class IdolMenuTrainingBoardManager : Component
{
    /// <summary>Squares behind a closed enhancement have ids of their own until the server tells theirs.</summary>
    private const int dummyId = 300_000, dummyParentId = 200_000;

    private const int branchLayerMainLine = 0;

    /// <summary>A long way is built over several frames, or it would make the game stumble.</summary>
    private const int SquaresPerFrame = 24;

    private readonly List<IdolMenuTrainingBoardSquare> allSquares = [];

    [FromScene] private MiniCharacter miniCharacter = null!;
    [FromScene] private float baseMiniCharacterSize = 3;
    [FromScene] private Template square = null!;
    [FromScene] private SceneObject boardRoad = null!, boardSubRoad = null!;
    [FromScene] private IdolMenuTrainingBoardSquare startSquare = null!;
    [FromScene] private TrainingLandscape background = null!;
    [FromScene] private IdolMenuTrainingBoardScroller trainingBoardScroller = null!;

    /// <summary>The goal's place, in front of all others, with what marks it.</summary>
    [FromScene] private SceneObject lastSquarePoint = null!;

    /// <summary>How far the main line leads up and down from one square to the next, in turn.</summary>
    [FromScene] private List<float> steps = [];
    private TrainingBoardStruct trainingBoardNodes = new();
    private List<TrainingBoardNodeStruct> mainNodes = [];
    private IdolMenuTrainingBoardSquare? nowSquare;
    private IdolMenuTrainingBoardSquare lastSquare = null!;
    private UserCardBaseStruct trainingCharacter = null!;
    private Action<TrainingBoardNodeStruct, List<IdolMenuTrainingBoardSquare>>? onClickSquare;

    /// <summary>What a road looks like, by where it leads.</summary>
    public enum RoadColor
    {
        /// <summary>To an open square.</summary>
        White = 0,

        /// <summary>From a closed one.</summary>
        Black = 1,

        /// <summary>From an open square to one that can be opened next.</summary>
        Yellow = 2,
    }

    /// <summary>Nothing is left to be opened.</summary>
    public bool IsComplete => allSquares.TrueForAll(static square => square.BoardNode.Opened);

    /// <param name="trainingCharacter">The card.</param>
    /// <param name="onClickSquare">Gets each closed square that is tapped, with all that would open on the way there.</param>
    /// <param name="setStrut">Gets the board when all of it stands.</param>
    public IEnumerator SetBoard(UserCardBaseStruct trainingCharacter, Action<TrainingBoardNodeStruct, List<IdolMenuTrainingBoardSquare>> onClickSquare,
        Action<TrainingBoardStruct> setStrut)
    {
        (this.trainingCharacter, this.onClickSquare) = (trainingCharacter, onClickSquare);
        var landscape = StartStep(background.Show(CardHelper.RarityOf(trainingCharacter).ToString()));
        var figure = StartStep(UpdateMiniCharacter());
        yield return ReloadTrainingBoardStruct();
        yield return CreateMainRoad();
        yield return CreateSubRoad();
        yield return LongLoad.Wait([landscape, figure]);
        SetMiniCharacter();
        trainingBoardScroller.OnInitialization(startSquare, lastSquare, nowSquare ?? startSquare);
        setStrut(trainingBoardNodes);
    }

    /// <summary>Shows for which squares the price stands, and how she gets there. None puts the light out.</summary>
    public void ShowPriceLight(List<IdolMenuTrainingBoardSquare> way)
    {
        startSquare.ShowPriceLight(way);
        foreach (var square in allSquares) square.ShowPriceLight(way);
    }

    private static IEnumerable<TrainingBoardNodeStruct> InOrder(IEnumerable<TrainingBoardNodeStruct> nodes) => nodes.OrderBy(static node => node.ParentNodeId);

    /// <summary>The path has its whole length from the beginning, so that the goal is where it will be.</summary>
    private IEnumerator ReloadTrainingBoardStruct()
    {
        yield return APIService.Instance.SendAsync("training/get", new TrainingBoardStruct { UserCardId = trainingCharacter.UserCardId },
            board => trainingBoardNodes = board);
        mainNodes = [.. InOrder(trainingBoardNodes.Nodes.Where(static node => node.BranchLayer == branchLayerMainLine))];
        for (var i = 0; mainNodes.Count < trainingBoardNodes.MainStreamCount; i++)
            mainNodes.Add(new() { NodeId = dummyId + i, ParentNodeId = dummyParentId + i });
    }

    private IEnumerator CreateMainRoad()
    {
        lastSquare = startSquare;
        startSquare.LeadTo(NextStep(0));
        startSquare.SetSquare(new(), null, isLastSquare: false, new() { [branchLayerMainLine] = mainNodes.Count > 0 && mainNodes[0].Opened }, isHide: false);
        startSquare.OnSetNextRoad(mainNodes.Count > 0, mainNodes is [{ Opened: true }, ..] ? RoadColor.White : RoadColor.Yellow);
        var isHide = false;
        for (var i = 0; i < mainNodes.Count; i++)
        {
            var isGoal = i == mainNodes.Count - 1;
            if (isGoal) lastSquarePoint.Transform.WorldPosition = lastSquare.NextRoadTip.WorldPosition;
            var created = square.Create<IdolMenuTrainingBoardSquare>(isGoal ? lastSquarePoint : boardRoad);
            created.Transform.WorldPosition = lastSquare.NextRoadTip.WorldPosition;
            created.LeadTo(NextStep(i + 1));
            allSquares.Add(lastSquare = created);
            created.SetSquare(mainNodes[i], OnClickSquare, IsLast(mainNodes[i]), GetOpenedSquareBranch(mainNodes[i]), isHide);
            if (mainNodes[i].Opened) nowSquare = created;
            isHide |= mainNodes[i] is { NodeType: TrainingBoardNodeType.Enhance, Opened: false };
            if (allSquares.Count % SquaresPerFrame == 0) yield return null;
        }
    }

    private Vector2 NextStep(int place) => new(startSquare.NextRoadTip.LocalPosition.X, steps.Count > 0 ? steps[place % steps.Count] : 0);

    /// <summary>No road leads on from a closed enhancement, and none to the goal: she leaps there.</summary>
    private bool IsLast(TrainingBoardNodeStruct node) =>
        node is { NodeType: TrainingBoardNodeType.Enhance, Opened: false } || node == mainNodes[^1] || mainNodes.Count > 1 && node == mainNodes[^2];

    private Dictionary<int, bool> GetOpenedSquareBranch(TrainingBoardNodeStruct node)
    {
        var branches = new Dictionary<int, bool>();
        foreach (var child in trainingBoardNodes.Nodes)
            if (child.ParentNodeId == node.NodeId) branches[child.BranchLayer] = child.Opened;
        return branches;
    }

    /// <summary>Branches grow outwards, each square from one that is there.</summary>
    private IEnumerator CreateSubRoad()
    {
        foreach (var node in InOrder(trainingBoardNodes.Nodes.Where(node => node.BranchLayer != branchLayerMainLine && Find(node.NodeId) is null)).ToList())
        {
            if (Find(node.ParentNodeId) is not { } parent) continue;
            AddSubSquare(parent, node);
            if (allSquares.Count % SquaresPerFrame == 0) yield return null;
        }
    }

    private void AddSubSquare(IdolMenuTrainingBoardSquare parent, TrainingBoardNodeStruct node)
    {
        var created = square.Create<IdolMenuTrainingBoardSquare>(boardSubRoad);
        var tip = parent.BoardNode.BranchLayer == node.BranchLayer ? parent.NextRoadTip : parent.BoardNode.BranchLayer < node.BranchLayer ? parent.UpSubRoadTip
            : parent.DownSubRoadTip;
        created.Transform.WorldPosition = tip.WorldPosition;
        created.SetSquare(node, OpenSubSquare, isLastSquare: false, GetOpenedSquareBranch(node), parent.IsHide);
        allSquares.Add(created);
    }

    private IdolMenuTrainingBoardSquare? Find(int nodeId) => allSquares.Find(square => square.BoardNode.NodeId == nodeId);

    private void SetMiniCharacter()
    {
        var size = ScreenHelper.CanvasSpriteScale / baseMiniCharacterSize;
        miniCharacter.Transform.Scale = new(size, size, 1);
        miniCharacter.Transform.WorldPosition = (nowSquare ?? startSquare).ButtonPosition.WorldPosition;
        miniCharacter.Object.Active = true;
    }

    private void OnClickSquare(TrainingBoardNodeStruct node) =>
        onClickSquare?.Invoke(node,
            [.. allSquares.Where(square => square.BoardNode is { BranchLayer: branchLayerMainLine, Opened: false } closed && closed.NodeId <= node.NodeId)
                .OrderBy(static square => square.BoardNode.NodeId)]);

    private void OpenSubSquare(TrainingBoardNodeStruct clickNode) => onClickSquare?.Invoke(clickNode, GetSquareRangeSpecify(clickNode));

    /// <summary>The square and all closed ones on the way there.</summary>
    private List<IdolMenuTrainingBoardSquare> GetSquareRangeSpecify(TrainingBoardNodeStruct clickNode)
    {
        List<IdolMenuTrainingBoardSquare> range = [];
        for (var next = Find(clickNode.NodeId); next is { BoardNode.Opened: false }; next = Find(next.BoardNode.ParentNodeId)) range.Add(next);
        return [.. range.OrderBy(static square => square.BoardNode.BranchLayer).ThenBy(static square => square.BoardNode.NodeId)];
    }

    /// <summary>The hidden squares of the main line are shown as what they are now, up to the next enhancement, and the branches beside them.</summary>
    private IEnumerator ContinueCreateMainRoad()
    {
        var closed = allSquares.Where(static square => square.BoardNode is { BranchLayer: branchLayerMainLine, Opened: false })
            .OrderBy(static square => square.BoardNode.ParentNodeId).ToList();
        foreach (var (hidden, node) in closed.Zip(mainNodes.Where(static node => !node.Opened)))
        {
            hidden.OnHideSquare(true);
            hidden.SetSquare(node, OnClickSquare, IsLast(node), GetOpenedSquareBranch(node), isHide: false);
            if (node.NodeType == TrainingBoardNodeType.Enhance) break;
        }
        // In this list, every square stands behind its parent.
        foreach (var hidden in allSquares.Where(static square => square is { IsHide: true, BoardNode.BranchLayer: not branchLayerMainLine }))
            if (Find(hidden.BoardNode.ParentNodeId) is { IsHide: false }) hidden.OnHideSquare(true);
        yield return CreateSubRoad();
    }

    private void OnMoveNextArea() => trainingBoardScroller.OnMoveNextArea();

    private void OnMovePrevArea() => trainingBoardScroller.OnMovePrevArea();
}
