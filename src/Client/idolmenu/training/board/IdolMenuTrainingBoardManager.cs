using System.Collections;
using System.Numerics;

namespace Tivane;

/// <summary>
/// The training board of a card: a main line of squares from the start to the goal, with branches above and below it. Hidden placeholders stand for
/// squares whose data the server hasn't sent yet.
/// </summary>
public sealed partial class IdolMenuTrainingBoardManager : Component
{
    /// <summary>
    /// First ids of the placeholders for squares of the training board behind a closed enhancement. The server sends those squares only when the
    /// enhancement is open. Real ids are smaller, so the placeholders are sorted to the end.
    /// </summary>
    private const int dummyId = 300_000, dummyParentId = 200_000;

    private const int branchLayerMainLine = 0;

    /// <summary>
    /// Number of training board squares that are created in each frame. Creating a long board in one frame would make the game stutter.
    /// </summary>
    private const int SquaresPerFrame = 24;

    private readonly List<IdolMenuTrainingBoardSquare> allSquares = [];

    [FromScene] private MiniCharacter miniCharacter = null!;

    /// <summary>Divisor for the size of the idol's figure: a larger number makes it smaller.</summary>
    [FromScene] private float baseMiniCharacterSize = 3;
    [FromScene] private Template square = null!;

    /// <summary>Parents of the squares on the main line, and of those on the branches.</summary>
    [FromScene] private SceneObject boardRoad = null!, boardSubRoad = null!;
    [FromScene] private IdolMenuTrainingBoardSquare startSquare = null!;
    [FromScene] private TrainingLandscape background = null!;
    [FromScene] private IdolMenuTrainingBoardScroller trainingBoardScroller = null!;

    /// <summary>Parent of the training board's last square, with the decoration of the goal. Drawn in front of all other squares.</summary>
    [FromScene] private SceneObject lastSquarePoint = null!;

    /// <summary>
    /// Vertical distance from each square on the board's main line to the next, in units. After the last value, the list starts again.
    /// </summary>
    [FromScene] private List<float> steps = [];
    private TrainingBoardStruct trainingBoardNodes = new();
    private List<TrainingBoardNodeStruct> mainNodes = [];

    /// <summary>The last open square of the main line, on which the idol's figure stands. Null if the figure is still at the start.</summary>
    private IdolMenuTrainingBoardSquare? nowSquare;
    private IdolMenuTrainingBoardSquare lastSquare = null!;
    private UserCardBaseStruct trainingCharacter = null!;
    private Action<TrainingBoardNodeStruct, List<IdolMenuTrainingBoardSquare>>? onClickSquare;

    /// <summary>Colour of a road between two squares of the training board. It depends on whether these squares are open.</summary>
    public enum RoadColor
    {
        /// <summary>The road connects two open squares.</summary>
        White = 0,

        /// <summary>The road leads away from a closed square.</summary>
        Black = 1,

        /// <summary>The road leads from an open square to one that can be opened next.</summary>
        Yellow = 2,
    }

    /// <summary>Whether all squares of the training board are open.</summary>
    public bool IsComplete => allSquares.TrueForAll(static square => square.BoardNode.Opened);

    /// <param name="onClickSquare">
    /// Called when the player taps a closed square. Gets all closed squares on the path to it, which would open together.
    /// </param>
    /// <param name="setStrut">Gets the board's data when all squares have been created.</param>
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

    /// <summary>Highlights the squares and roads for which the displayed price is valid. An empty list removes the highlight.</summary>
    public void ShowPriceLight(List<IdolMenuTrainingBoardSquare> path)
    {
        startSquare.ShowPriceLight(path);
        foreach (var square in allSquares) square.ShowPriceLight(path);
    }

    /// <summary>Sorts squares from the start to the goal, each after the one from which a road leads to it.</summary>
    private static IEnumerable<TrainingBoardNodeStruct> InOrder(IEnumerable<TrainingBoardNodeStruct> nodes) => nodes.OrderBy(static node => node.ParentNodeId);

    /// <summary>
    /// Loads the board from the server. Placeholders fill the main line up to its full length, so that the goal has its final position from the
    /// start.
    /// </summary>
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
        startSquare.LeadTo(OffsetToNext(0));
        // The start isn't a square of the server's board. Its empty record has the id 0, which is also the parent id of the first square.
        startSquare.SetSquare(new(), null, isLastSquare: false, new() { [branchLayerMainLine] = mainNodes.Count > 0 && mainNodes[0].Opened }, isHide: false);
        startSquare.OnSetNextRoad(mainNodes.Count > 0, mainNodes is [{ Opened: true }, ..] ? RoadColor.White : RoadColor.Yellow);
        var isHide = false;
        for (var i = 0; i < mainNodes.Count; i++)
        {
            var isGoal = i == mainNodes.Count - 1;
            if (isGoal) lastSquarePoint.Transform.WorldPosition = lastSquare.NextRoadTip.WorldPosition;
            var created = square.Create<IdolMenuTrainingBoardSquare>(isGoal ? lastSquarePoint : boardRoad);
            created.Transform.WorldPosition = lastSquare.NextRoadTip.WorldPosition;
            created.LeadTo(OffsetToNext(i + 1));
            allSquares.Add(lastSquare = created);
            created.SetSquare(mainNodes[i], OnClickSquare, IsLast(mainNodes[i]), GetOpenedSquareBranch(mainNodes[i]), isHide);
            if (mainNodes[i].Opened) nowSquare = created;
            isHide |= mainNodes[i] is { NodeType: TrainingBoardNodeType.Enhance, Opened: false };
            if (allSquares.Count % SquaresPerFrame == 0) yield return null;
        }
    }

    private Vector2 OffsetToNext(int place) => new(startSquare.NextRoadTip.LocalPosition.X, steps.Count > 0 ? steps[place % steps.Count] : 0);

    /// <summary>
    /// Whether the road to the next square is hidden: behind a closed enhancement, at the goal, and at the square before the goal, from which the
    /// idol's figure jumps.
    /// </summary>
    private bool IsLast(TrainingBoardNodeStruct node) =>
        node is { NodeType: TrainingBoardNodeType.Enhance, Opened: false } || node == mainNodes[^1] || mainNodes.Count > 1 && node == mainNodes[^2];

    /// <summary>Returns the branch layers to which roads lead from the square, and whether the square at each road's end is open.</summary>
    private Dictionary<int, bool> GetOpenedSquareBranch(TrainingBoardNodeStruct node)
    {
        var branches = new Dictionary<int, bool>();
        foreach (var child in trainingBoardNodes.Nodes)
            if (child.ParentNodeId == node.NodeId) branches[child.BranchLayer] = child.Opened;
        return branches;
    }

    /// <summary>
    /// Creates the squares of the training board's branches. Parents come first, because each square is placed at the end of its parent's road.
    /// </summary>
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

    /// <summary>Returns the tapped square and all closed squares on the path to it.</summary>
    private List<IdolMenuTrainingBoardSquare> GetSquareRangeSpecify(TrainingBoardNodeStruct clickNode)
    {
        List<IdolMenuTrainingBoardSquare> range = [];
        for (var next = Find(clickNode.NodeId); next is { BoardNode.Opened: false }; next = Find(next.BoardNode.ParentNodeId)) range.Add(next);
        return [.. range.OrderBy(static square => square.BoardNode.BranchLayer).ThenBy(static square => square.BoardNode.NodeId)];
    }

    /// <summary>
    /// After an enhancement, shows the hidden squares of the board's main line up to the next enhancement, and the branches beside them.
    /// </summary>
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
        // One pass is enough, because this list contains every square after its parent.
        foreach (var hidden in allSquares.Where(static square => square is { IsHide: true, BoardNode.BranchLayer: not branchLayerMainLine }))
            if (Find(hidden.BoardNode.ParentNodeId) is { IsHide: false }) hidden.OnHideSquare(true);
        yield return CreateSubRoad();
    }

    private void OnMoveNextArea() => trainingBoardScroller.OnMoveNextArea();

    private void OnMovePrevArea() => trainingBoardScroller.OnMovePrevArea();
}
