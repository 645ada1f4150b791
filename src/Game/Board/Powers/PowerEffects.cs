using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What the powers of the bar do to the board. Which power does what stands in Power.All.cs. Whoever plays one of them
/// calls <see cref="EndPower"/> afterwards.
/// </summary>
public sealed class PowerEffects : PartOfBoard
{
    /// <summary>The sweet bomb bursts with everything around it.</summary>
    internal IEnumerator<Wait> UseBomb(Cell cell)
    {
        ParticleSpawner.ParticlePool.Spawn("power_generate", position: cell.Tile.Position - Vector3.UnitZ);
        var isGhost = HasChild(cell.Piece, GhostSweets.Ghost);
        yield return StartRoutine(ShowMarker(cell, "Bomb", time: 0.5f));
        Board.BlastSounds.PlaySquare(isGhost);
        Board.SquareBlast.Fire(cell, SquareBlast.Small, takesMiddle: false, byPower: true);
    }

    /// <summary>The rocket box sends rockets to what is still needed.</summary>
    internal IEnumerator<Wait> UseRocketBox(Cell cell)
    {
        const float landing = 1.1f;
        yield return StartRoutine(ShowMarker(cell, "RocketBox", time: 0.3f));
        Board.BlastSounds.PlayStripe(cell.Piece);
        var targets = Board.RocketTargets.Pick(Board.RocketTargets.RocketsPerSquare, []);
        StartRoutine(Board.Rockets.FireVolley(cell, colour: 0, targets, RocketVolley.FromSquare));
        yield return Wait.Seconds(landing);
        yield return StartRoutine(Board.Clearing.Run());
    }

    /// <summary>Clears the row and the column of a cell, from below. Only a lesson has this power.</summary>
    internal IEnumerator<Wait> UsePlus(Cell target)
    {
        yield return StartRoutine(ShowMarker(target, "plus-power", time: 0.1f));
        Board.BlastSounds.PlayStripe(target.Piece);
        var cells = Board.LineBlast.Fire(target, BlastLines.RowAndColumn, byPower: true);
        foreach (var cell in cells.OrderByDescending(cell => cell.Row).ToList())
        {
            yield return StartRoutine(Board.HitPiece(cell, byPower: true));
            NoteToFall(cell);
        }
    }

    /// <summary>A power of a lesson that changes nothing, but lets the board go on.</summary>
    internal IEnumerator<Wait> UsePlusOne()
    {
        yield return Wait.Frame;
    }

    /// <summary>A tray that still needs water drops.</summary>
    internal static bool IsTray(Cell cell) =>
        cell.Code == CellCode.TrayOrWeb
        && Instance!.Trays.TraysToFill.Contains(cell.Tile)
        && cell.Tile.CountOf(Need) > 0;

    /// <summary>Pours three water drops into a tray.</summary>
    internal IEnumerator<Wait> FillTray(Cell cell)
    {
        const int drops = 3;
        const float timeToSeeFilled = 0.2f;
        if (cell.Tile.CountOf(Need) is not { } need)
            yield break;
        var left = Math.Max(need - drops, 0);
        cell.Tile.SetCount(Need, left);
        StartRoutine(Board.Dimming.DimDeeply(hold: 0.8f));
        yield return StartRoutine(Board.Trays.ShowPower(cell.Tile));
        yield return StartRoutine(Board.Trays.ShowFilling(left, cell.Tile));
        yield return Wait.Seconds(timeToSeeFilled);
    }

    /// <summary>A flower ripens into a doll.</summary>
    internal IEnumerator<Wait> UseWateringCan(Cell cell)
    {
        const float timeBefore = 0.2f,
            timeToSeeEffect = 0.05f,
            timeToSeeDoll = 1;

        yield return Wait.Seconds(timeBefore);
        if (Board.Goals.IsOpen(Objective.Flowers))
        {
            ParticleSpawner.ParticlePool.Spawn("cookie man power", position: cell.Tile.Position with { Z = -5 });
            StartClip(BoardClips.Instance.CookieBreak);
            yield return Wait.Seconds(timeToSeeEffect);
            Board.Flowers.TurnIntoDoll(cell);
        }

        yield return Wait.Seconds(timeToSeeDoll);
    }

    /// <summary>The picture of the power grows over its cell. Then the power goes off.</summary>
    private static IEnumerator<Wait> ShowMarker(Cell cell, string picture, float time)
    {
        const float depth = -7;

        var place = cell.Tile.Position with { Z = depth };
        var marker = ParticleSpawner.ParticlePool.Spawn(SweetCopies.CopyTemplate, position: place);
        if (marker != null)
        {
            SweetCopies.Reset(marker);
            SetPicture(marker, picture);
            marker.LocalScale = Vector3.One;
            marker.DoScale(1.25f, time).SetEase(Ease.OutBack);
        }

        yield return Wait.Seconds(time);
        if (marker != null)
            SweetCopies.Return(marker);
    }

    /// <summary>Lets the board settle, and ends the move, which costs the player none.</summary>
    internal IEnumerator<Wait> EndPower()
    {
        // Otherwise the settling would end the move, too.
        Board.Turn.Finish();
        yield return StartRoutine(Board.Clearing.Run());
        yield return StartRoutine(LetPiecesFall(finishMove: false));
        yield return StartRoutine(Board.EndMove(countMove: false));
    }
}
