using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows how an object goes to its cell. The callers link object and cell in the same step: the board stands as it will
/// be before anything has moved on the screen.
/// </summary>
public partial class Board
{
    /// <summary>Every fall and every swap takes this long.</summary>
    internal const float MoveTime = 0.2f;

    [PerStep]
    private bool isLandingHeard;

    /// <summary>How much a sweet is pressed together as it lands.</summary>
    private static readonly Vector3 LandingSquash = new(0.15f, -0.22f, 0);

    /// <summary>Every fall takes the same time, however deep.</summary>
    public void MovePiece(SceneObject? piece, Cell target, float moveTime, float delay = 0,
        bool resetsDepth = false, bool passesArrows = false)
    {
        if (piece == null) return;
        if (piece.Kind() is PieceKind.Sweet or PieceKind.WaterDrop) ShowPicture(piece);
        var place = target.Tile.LocalPosition;
        // It may have been on its way through a teleport.
        if (piece.Get<EdgeClip>() is { } edge) edge.MoveOn(place.Y);
        if (resetsDepth)
        {
            piece.LocalPosition = piece.LocalPosition with { Z = 0 };
            place.Z = 0;
        }

        var falls = place.Y < piece.LocalPosition.Y;
        Tween.MoveTo(piece, new TweenArgs
        {
            Position = place,
            Ease = piece.IsKind(PieceKind.Frog) ? Ease.InOutQuart : Ease.Linear,
            Delay = delay,
            Time = moveTime,
            IsLocal = true,
        }).OnComplete(() =>
        {
            if (falls) Squash(piece);
            PlayLandingSound();
        });
        target.Code = CellCode.Filled(target.Code);
        if (passesArrows) StartRoutine(PlusCells.FollowFall(piece, target));
    }

    /// <summary>The way to a place that is no cell takes longer the farther it is.</summary>
    public void MovePiece(SceneObject? piece, Vector3 position, float delay = 0, bool resetsDepth = false)
    {
        if (piece == null) return;
        if (resetsDepth)
        {
            piece.LocalPosition = piece.LocalPosition with { Z = 0 };
            position.Z = 0;
        }

        Tween.MoveTo(piece, new TweenArgs
        {
            Position = position,
            Ease = Ease.Linear,
            Delay = delay,
            Speed = Shuffle.GatheringSpeed,
            IsLocal = true,
        });
    }

    public void GlidePiece(SceneObject? piece, Cell target, float moveTime, float delay = 0)
    {
        if (piece == null) return;
        Tween.MoveTo(piece, new TweenArgs
        {
            Position = target.Tile.LocalPosition,
            Ease = Ease.Linear,
            Delay = delay,
            Time = moveTime,
            IsLocal = true,
        });
        target.Code = CellCode.Filled(target.Code);
    }

    /// <summary>Puts every object exactly onto its cell. Those on their way get there by themselves; creatures stand as they like.</summary>
    private void AlignPieces()
    {
        foreach (var cell in Grid)
        {
            var piece = cell.Piece;
            // What lies under the arrows of a cell stays hidden.
            if (piece == null || piece.IsKind(PieceKind.Creature) || cell.Code == CellCode.Hole) continue;
            // It flew into another cell with its match, and was not cleared after all.
            if (piece.IsKind(PieceKind.Sweet)) ShowPicture(piece);
            if (!Tween.IsMoving(piece)) piece.LocalPosition = cell.Tile.LocalPosition with { Z = piece.LocalPosition.Z };
        }
    }

    /// <summary>The first to land in a cascade step is heard.</summary>
    public void PlayLandingSound()
    {
        if (isLandingHeard) return;
        isLandingHeard = true;
        StartClip(BoardClips.Instance.Landing);
    }

    private static void Squash(SceneObject landed)
    {
        // One that falls on at once has not landed.
        if (landed == null || Tween.IsMoving(landed)) return;
        Tween.PunchScale(landed, new TweenArgs { Scale = LandingSquash, Time = 0.3f });
    }

    internal static void ShowPicture(SceneObject piece)
    {
        var picture = piece.Get<SpriteView>();
        if (picture != null) picture.Enabled = true;
    }
}
