using System.Collections;
using System.Numerics;

namespace Tivane;

// How squares open: she runs along the main line, the server hears of it, and the branches follow.
public sealed partial class IdolMenuTrainingBoardManager
{
    private const string dashMotion = "221010301", finishJumpMotion = "222020101";

    /// <summary>Seconds from one square to the next.</summary>
    [FromScene] private float moveSpeed = 0.3f;

    /// <summary>How high she leaps onto the goal, how long she gathers herself for it, and how long she is in the air.</summary>
    [FromScene] private float finishJumpHeight = 100, finishJumpWait = 0.34f, finishJumpSpeed = 0.5f;

    /// <summary>Opens a square and all on the way there. Nothing else can be touched until the board is as it will be.</summary>
    /// <param name="targetNode">The square.</param>
    /// <param name="useType">What it is paid with.</param>
    /// <param name="onComplete">Called when the server has agreed and all is open.</param>
    /// <param name="selectList">The cards that an enhancement takes.</param>
    public IEnumerator UpdateSquares(TrainingBoardNodeStruct targetNode, TrainingBoardMaterialType useType, Action? onComplete,
        List<UserCardBaseStruct>? selectList)
    {
        using var input = InputService.Instance.ScopeLock();
        var range = GetSquareRangeSpecify(targetNode);
        foreach (var opened in range.Where(static square => square.BoardNode.BranchLayer == branchLayerMainLine))
        {
            yield return MoveCharacter(opened, opened == lastSquare);
            PlaySe(660000031);
        }
        // On the goal she goes on jumping.
        if (!lastSquare.BoardNode.Opened) miniCharacter.PlayMotion(MiniCharacterHelper.waitAnimationName);
        yield return SendOpenList(range, useType, selectList);
        yield return OnUpdateSubSquares(range.FindAll(static square => square.BoardNode.BranchLayer != branchLayerMainLine));
        onComplete?.Invoke();
        if (targetNode.NodeType != TrainingBoardNodeType.Enhance) yield break;
        yield return ReloadTrainingBoardStruct();
        yield return ContinueCreateMainRoad();
    }

    private IEnumerator MoveCharacter(IdolMenuTrainingBoardSquare square, bool isLast)
    {
        // She never runs out of sight.
        trainingBoardScroller.Follow(square, moveSpeed);
        if (isLast) yield return FinishMove(square);
        else
        {
            miniCharacter.PlayMotion(dashMotion);
            yield return Game.Tweens.Create().MoveLocal(miniCharacter.Transform, PlaceOf(square), moveSpeed);
        }
        UpdateRoad(square);
    }

    /// <summary>The leap onto the goal. She goes on jumping there.</summary>
    private IEnumerator FinishMove(IdolMenuTrainingBoardSquare square)
    {
        PlaySe(660000034);
        miniCharacter.PlayBiginingMotion(finishJumpMotion);
        yield return Wait.Seconds(finishJumpWait);
        PlaySe(660000035);
        var parent = miniCharacter.Object.Parent!.Transform;
        var (start, end) = (miniCharacter.Transform.LocalPosition, PlaceOf(square));
        var top = parent.ToWorld((start + end) / 2 + new Vector3(0, finishJumpHeight, 0));
        yield return Game.Tweens.Create().MoveAlong(miniCharacter.Transform, parent.ToWorld(start), top, top, parent.ToWorld(end), finishJumpSpeed);
    }

    /// <summary>Where she stands on a square, seen from what both lie in.</summary>
    private Vector3 PlaceOf(IdolMenuTrainingBoardSquare square) => miniCharacter.Object.Parent!.Transform.ToLocal(square.ButtonPosition.WorldPosition);

    private void UpdateRoad(IdolMenuTrainingBoardSquare nextSquare)
    {
        nextSquare.UpdateSquare();
        (nowSquare ?? startSquare).OnSetRoadColor(nextSquare);
        SetRoadsFrom(nextSquare);
        nowSquare = nextSquare;
    }

    /// <summary>All that lies ahead can be opened next, but for a story that has been found with another card.</summary>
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
        // Squares that have been refused look open already: only a new start shows what is true.
        yield return APIHelper.SendAgreedAsync("training/train", request);
        if (squares.Exists(static square => square.BoardNode.NodeType == TrainingBoardNodeType.Enhance)) yield return Enhanced();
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

    /// <summary>The card has another form now, and she may wear another dress.</summary>
    private IEnumerator Enhanced()
    {
        yield return APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(),
            cards => trainingCharacter = cards.ListData.Find(card => card.UserCardId == trainingCharacter.UserCardId) ?? trainingCharacter);
        yield return UpdateMiniCharacter();
    }

    private IEnumerator UpdateMiniCharacter()
    {
        yield return miniCharacter.SetLoadCharacterAsset(trainingCharacter.DressId, false);
        if (miniCharacter.Character is { } model) model.Transform.Rotation = MiniCharacterHelper.FlipDirection(model.Transform);
        yield return MiniCharacterHelper.LoadCharacterContoroller(trainingCharacter.DressId, MiniCharacterHelper.TrainingBoardMotion,
            miniCharacter.SetLoadedCharacterController);
    }

    private void PlaySe(int id) => SoundHelper.PlaySeOneShot(this, id);
}
