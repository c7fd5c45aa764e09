using System.Collections;
using System.Numerics;

namespace Tivane;

// Opens squares: the idol's figure runs along the main line, the server confirms the training, then the side branches open.
public sealed partial class IdolMenuTrainingBoardManager
{
    /// <summary>Motions in which the idol's figure runs, and in which it jumps onto the last square.</summary>
    private const string dashMotion = "221010301", finishJumpMotion = "222020101";

    /// <summary>Seconds that the idol's figure needs to run from one square of the training board to the next.</summary>
    [FromScene] private float moveSpeed = 0.3f;

    /// <summary>
    /// The jump of the idol's figure onto the training board's last square: the height in units of its curve's control points (the figure rises to
    /// three quarters of it), then the delay before take-off and the time in the air in seconds.
    /// </summary>
    [FromScene] private float finishJumpHeight = 100, finishJumpWait = 4, finishJumpSpeed = 0.5f;

    /// <summary>Opens a square and all closed squares on the path to it. Input is locked until the board is up to date.</summary>
    /// <param name="useType">Whether the player pays with items, stars or cards.</param>
    /// <param name="onComplete">Called when the server has confirmed and all squares are open.</param>
    /// <param name="selectList">Cards that are used up by an enhancement. Null for all other squares.</param>
    public IEnumerator UpdateSquares(TrainingBoardNodeStruct targetNode, TrainingBoardMaterialType useType, Action? onComplete,
        List<UserCardBaseStruct>? selectList)
    {
        using var input = InputService.Instance.ScopeLock();
        var range = GetSquareRangeSpecify(targetNode);
        foreach (var opened in range.Where(static square => square.BoardNode.BranchLayer == branchLayerMainLine))
        {
            yield return MoveCharacter(opened, opened == lastSquare);
            // The sound of a square that opens.
            PlaySe(660000031);
        }
        // The idol's figure stops running and waits. If it has jumped onto the last square, its jump animation continues instead.
        if (!lastSquare.BoardNode.Opened) miniCharacter.PlayMotion(MiniCharacterHelper.waitAnimationName);
        yield return SendOpenList(range, useType, selectList);
        yield return OnUpdateSubSquares(range.FindAll(static square => square.BoardNode.BranchLayer != branchLayerMainLine));
        onComplete?.Invoke();
        if (targetNode.NodeType != TrainingBoardNodeType.Enhance) yield break;
        // The server sends the squares behind an enhancement only now.
        yield return ReloadTrainingBoardStruct();
        yield return ContinueCreateMainRoad();
    }

    private IEnumerator MoveCharacter(IdolMenuTrainingBoardSquare square, bool isLast)
    {
        // The training board scrolls together with the running figure, so that the figure stays visible.
        trainingBoardScroller.Follow(square, moveSpeed);
        if (isLast) yield return FinishMove(square);
        else
        {
            miniCharacter.PlayMotion(dashMotion);
            yield return Game.Tweens.Create().MoveLocal(miniCharacter.Transform, PlaceOf(square), moveSpeed);
        }
        UpdateRoad(square);
    }

    /// <summary>Lets the idol's figure jump onto the last square, where its jump animation continues.</summary>
    private IEnumerator FinishMove(IdolMenuTrainingBoardSquare square)
    {
        // The sound before the jump. The sound of the take-off follows below.
        PlaySe(660000034);
        miniCharacter.PlayBiginingMotion(finishJumpMotion);
        yield return Wait.Seconds(finishJumpWait);
        PlaySe(660000035);
        var parent = miniCharacter.Object.Parent!.Transform;
        var (start, end) = (miniCharacter.Transform.LocalPosition, PlaceOf(square));
        var top = parent.ToWorld((start + end) / 2 + new Vector3(0, finishJumpHeight, 0));
        yield return Game.Tweens.Create().MoveAlong(miniCharacter.Transform, parent.ToWorld(start), top, top, parent.ToWorld(end), finishJumpSpeed);
    }

    /// <summary>Returns the point where the idol's figure stands on a square, in the coordinates of the figure's parent.</summary>
    private Vector3 PlaceOf(IdolMenuTrainingBoardSquare square) => miniCharacter.Object.Parent!.Transform.ToLocal(square.ButtonPosition.WorldPosition);

    private void UpdateRoad(IdolMenuTrainingBoardSquare nextSquare)
    {
        nextSquare.UpdateSquare();
        (nowSquare ?? startSquare).OnSetRoadColor(nextSquare);
        SetRoadsFrom(nextSquare);
        nowSquare = nextSquare;
    }

    /// <summary>
    /// Colours the roads from a newly opened square: yellow to squares that can be opened next, white to squares that are open already. Those are
    /// secret stories that were unlocked with another copy of the card.
    /// </summary>
    private void SetRoadsFrom(IdolMenuTrainingBoardSquare opened)
    {
        opened.OnSetAllRoadColor(RoadColor.Yellow);
        foreach (var child in allSquares.Where(square => square.BoardNode.ParentNodeId == opened.BoardNode.NodeId)) opened.OnSetRoadColor(child);
    }

    private IEnumerator SendOpenList(List<IdolMenuTrainingBoardSquare> squares, TrainingBoardMaterialType useType, List<UserCardBaseStruct>? selectList)
    {
        var request = new TrainingBoardRequestStruct { UserCardId = trainingCharacter.UserCardId };
        foreach (var node in squares.Select(static square => square.BoardNode))
        {
            request.Nodes.Add(new() { NodeId = node.NodeId, UsingMaterialGroup = useType });
            if (useType == TrainingBoardMaterialType.Card)
                request.Materials.AddRange((selectList
                    ?? []).Select(static card =>
                        new TrainingBoardRequestMaterialStruct { MaterialType = TrainingBoardMaterialType.Card, MaterialId = card.UserCardId, Quantity = 1 }));
            else
                foreach (var material in node.MaterialGroups.Find(group => group.MaterialGroup == useType)?.Materials ?? []) Add(request.Materials, material);
        }
        // If the server refuses, the game shows an error and restarts. The squares already look open, and only a restart shows their true state.
        yield return APIHelper.SendOrShowRefusalAsync("training/train", request);
        if (squares.Exists(static square => square.BoardNode.NodeType == TrainingBoardNodeType.Enhance)) yield return ReloadEnhancedCard();
    }

    private static void Add(List<TrainingBoardRequestMaterialStruct> materials, TrainingBoardMaterialStruct material)
    {
        if (materials.Find(known => known.MaterialId == material.MaterialId) is { } known) known.Quantity += material.NeedQuantity;
        else materials.Add(new() { MaterialType = material.MaterialType, MaterialId = material.MaterialId, Quantity = material.NeedQuantity });
    }

    private IEnumerator OnUpdateSubSquares(List<IdolMenuTrainingBoardSquare> openList)
    {
        foreach (var opened in openList.OrderBy(static square => square.BoardNode.ParentNodeId))
        {
            var parent = Find(opened.BoardNode.ParentNodeId)!;
            parent.OnSetRoadColor(opened);
            yield return Wait.Seconds(moveSpeed);
            opened.UpdateSquare();
            parent.OnSetRoadColor(opened);
            SetRoadsFrom(opened);
            PlaySe(660000031);
        }
    }

    /// <summary>Loads the enhanced card's new data and the idol's small figure, which may wear a new dress.</summary>
    private IEnumerator ReloadEnhancedCard()
    {
        yield return APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(),
            cards => trainingCharacter = cards.ListData.Find(card => card.UserCardId == trainingCharacter.UserCardId) ?? trainingCharacter);
        yield return UpdateMiniCharacter();
    }

    private IEnumerator UpdateMiniCharacter()
    {
        yield return miniCharacter.SetLoadCharacterAsset(trainingCharacter.DressId, false);
        // Turns the figure to the right, towards the board's goal.
        if (miniCharacter.Character is { } model) model.Transform.Rotation = MiniCharacterHelper.FlipDirection(model.Transform);
        yield return MiniCharacterHelper.LoadCharacterContoroller(trainingCharacter.DressId, MiniCharacterHelper.TrainingBoardMotion,
            miniCharacter.SetLoadedCharacterController);
    }

    private void PlaySe(int id) => SoundHelper.PlaySeOneShot(this, id);
}
