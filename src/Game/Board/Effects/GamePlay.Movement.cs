using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows how an object goes to its cell. The callers link object and cell in the same step: the board stands as it will
/// be before anything has moved on the screen.
/// </summary>
public partial class GamePlay
{
    /// <summary>Every fall and every swap takes this long.</summary>
    public float BlockMoveTime = 0.2f;

    [PerStep]
    public bool isCnadyLandSoundPlayed;

    /// <summary>How much a sweet is pressed together as it lands.</summary>
    private static readonly Vector3 LandingSquash = new(0.15f, -0.22f, 0);

    /// <summary>Every fall takes the same time, however deep.</summary>
    public void MoveObjectToPosition(SceneObject? _Object, BlockManager targetBlock, float moveTime, float Delay = 0,
        bool keepZzero = false, bool makePower = false)
    {
        if (_Object == null) return;
        if (_Object.Kind() is ObjectKind.Candy or ObjectKind.WaterDrop) ShowPicture(_Object);
        var place = targetBlock._Block.LocalPosition;
        // It may have been on its way through a teleport.
        if (_Object.Get<TopEdge>() is { } edge) edge.MoveOn(place.Y);
        if (keepZzero)
        {
            _Object.LocalPosition = _Object.LocalPosition with { Z = 0 };
            place.Z = 0;
        }

        var falls = place.Y < _Object.LocalPosition.Y;
        Tween.MoveTo(_Object, new TweenArgs
        {
            Position = place,
            Ease = _Object.IsKind(ObjectKind.Frog) ? Ease.InOutQuart : Ease.Linear,
            Delay = Delay,
            Time = moveTime,
            IsLocal = true,
        }).OnComplete(() =>
        {
            if (falls) Squash(_Object);
            candyLand();
        });
        targetBlock._BlockType = CellCode.Filled(targetBlock._BlockType);
        if (makePower) StartRoutine(PlusCells.makingPlus(_Object, targetBlock));
    }

    /// <summary>The way to a place that is no cell takes longer the farther it is.</summary>
    public void MoveObjectToPosition(SceneObject? _Object, Vector3 targetPos, float moveTime = 0, float Delay = 0, bool keepZzero = false)
    {
        if (_Object == null) return;
        if (keepZzero)
        {
            _Object.LocalPosition = _Object.LocalPosition with { Z = 0 };
            targetPos.Z = 0;
        }

        Tween.MoveTo(_Object, new TweenArgs
        {
            Position = targetPos,
            Ease = Ease.Linear,
            Delay = Delay,
            Speed = Shuffle.GatheringSpeed,
            IsLocal = true,
        });
    }

    public void SetObjectInBlock(SceneObject? _Object, BlockManager targetBlock, float moveTime, float Delay = 0)
    {
        if (_Object == null) return;
        Tween.MoveTo(_Object, new TweenArgs
        {
            Position = targetBlock._Block.LocalPosition,
            Ease = Ease.Linear,
            Delay = Delay,
            Time = moveTime,
            IsLocal = true,
        });
        targetBlock._BlockType = CellCode.Filled(targetBlock._BlockType);
    }

    /// <summary>Puts every object exactly onto its cell. Those on their way get there by themselves; creatures stand as they like.</summary>
    private void ResetBoardPosition()
    {
        foreach (var cell in Grid)
        {
            var candy = cell._Candy;
            // What lies under the arrows of a cell stays hidden.
            if (candy == null || candy.IsKind(ObjectKind.Bug) || cell._BlockType == CellCode.Hole) continue;
            // It flew into another cell with its match, and was not cleared after all.
            if (candy.IsKind(ObjectKind.Candy)) ShowPicture(candy);
            if (!Tween.IsMoving(candy)) candy.LocalPosition = cell._Block.LocalPosition with { Z = candy.LocalPosition.Z };
        }
    }

    /// <summary>The first to land in a cascade step is heard.</summary>
    public void candyLand()
    {
        if (isCnadyLandSoundPlayed) return;
        isCnadyLandSoundPlayed = true;
        StartClip(GamePlaySounds.instance.candyLandSound);
    }

    private static void Squash(SceneObject landed)
    {
        // One that falls on at once has not landed.
        if (landed == null || Tween.IsMoving(landed)) return;
        Tween.PunchScale(landed, new TweenArgs { Scale = LandingSquash, Time = 0.3f });
    }

    internal static void ShowPicture(SceneObject candy)
    {
        var picture = candy.Get<SpriteView>();
        if (picture != null) picture.Enabled = true;
    }
}
