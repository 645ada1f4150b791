using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Sends pieces to their cells. For the rules of the board they are there at once: the cell counts as filled from here
/// on, and whoever calls puts the piece on it (<see cref="Cell.Piece"/>) in the same step.
/// </summary>
public sealed class PieceMotion : BoardPart
{
    /// <summary>How much a sweet is pressed together as it lands.</summary>
    private static readonly Vector3 LandingSquash = new(0.15f, -0.22f, 0);

    /// <summary>Of all that land in a step of a cascade, only the first is heard.</summary>
    [PerStep]
    private bool isLandingHeard;

    // ---- Pieces that are seen and heard as they land ----

    /// <summary>Lets a piece fall to a cell. If it was lifted above the others, it goes back among them.</summary>
    /// <param name="passesArrows">It falls straight down, and may get something from arrows on its way.</param>
    internal void Fall(SceneObject? piece, Cell target, float time, bool passesArrows)
    {
        if (piece == null)
            return;
        piece.LocalPosition = piece.LocalPosition with { Z = 0 };
        Send(piece, target, target.Tile.LocalPosition with { Z = 0 }, time);
        if (passesArrows)
            StartRoutine(Board.PlusCells.FollowFall(piece, target));
    }

    /// <summary>Lets a piece jump to a cell, as frogs do, or be dealt to it by a shuffle.</summary>
    public void JumpTo(SceneObject? piece, Cell target, float time)
    {
        if (piece != null)
            Send(piece, target, target.Tile.LocalPosition, time);
    }

    private void Send(SceneObject piece, Cell target, Vector3 place, float time)
    {
        MarkAsFilled(target);
        // Other things may be drawn by their parts alone, with their own picture hidden.
        if (piece.Kind() is PieceKind.Sweet or PieceKind.WaterDrop)
            ShowPicture(piece);

        // It may have been on its way through a teleport.
        if (piece.Get<EdgeClip>() is { } edge)
            edge.LeaveRingsFor(place.Y);

        var falls = place.Y < piece.LocalPosition.Y;
        var ease = piece.IsKind(PieceKind.Frog) ? Ease.InOutQuart : Ease.Linear;
        Tween.MoveTo(piece, MoveArgs(place, time, ease)).OnComplete(() => Land(piece, falls));
    }

    private void Land(SceneObject piece, bool hasFallen)
    {
        if (hasFallen)
            Squash(piece);
        if (isLandingHeard)
            return;
        isLandingHeard = true;
        PlaySound(BoardClips.Instance.Landing);
    }

    private static void Squash(SceneObject landed)
    {
        // One that falls on at once has not landed.
        if (landed == null || Tween.IsMoving(landed))
            return;
        Tween.PunchScale(landed, new TweenArgs { Scale = LandingSquash, Time = 0.3f });
    }

    // ---- Pieces that only glide ----

    /// <summary>
    /// Lets a piece change places with another one, at an even pace. Nothing is seen or heard of its arrival.
    /// </summary>
    public void Glide(SceneObject? piece, Cell target, float time, float delay = 0)
    {
        if (piece == null)
            return;
        MarkAsFilled(target);
        Tween.MoveTo(piece, MoveArgs(target.Tile.LocalPosition, time, Ease.Linear, delay));
    }

    // ---- What both have in common ----

    /// <summary>
    /// For the rules, the cell is filled from now on. Whoever calls this class also puts the piece on it.
    /// </summary>
    private static void MarkAsFilled(Cell target) => target.Code = CellCode.Filled(target.Code);

    private static TweenArgs MoveArgs(Vector3 place, float time, Ease ease, float delay = 0) =>
        new()
        {
            Position = place,
            Ease = ease,
            Delay = delay,
            Time = time,
            IsLocal = true,
        };

    // ---- Between two moves ----

    /// <summary>
    /// Puts every piece exactly onto its cell. Those on their way get there by themselves; creatures stand as they
    /// like.
    /// </summary>
    internal void AlignAll()
    {
        foreach (var cell in Grid)
        {
            var piece = cell.Piece;
            // What lies under the arrows of a cell stays hidden.
            if (piece == null || piece.IsKind(PieceKind.Creature) || cell.Code == CellCode.Hole)
                continue;
            // It flew into another cell with its match, and was not cleared after all.
            if (piece.IsKind(PieceKind.Sweet))
                ShowPicture(piece);
            if (!Tween.IsMoving(piece))
                piece.LocalPosition = cell.Tile.LocalPosition with { Z = piece.LocalPosition.Z };
        }
    }
}
