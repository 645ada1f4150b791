using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What the powers of the bar do to the board. Which power does what stands in Power.Bar.cs. Whoever plays one of them
/// calls <see cref="EndPower"/> afterwards.
/// </summary>
public sealed class PowerEffects : BoardPart
{
    /// <summary>
    /// The sweet bomb bursts with everything around it. What it hits is cleared by <see cref="EndPower"/>.
    /// </summary>
    internal IEnumerator<Wait> UseBomb(Cell cell)
    {
        ParticleSpawner.ParticlePool.Spawn("power_generate", position: cell.Tile.Position - Vector3.UnitZ);
        // Asked now: the sweet may have changed when the bomb goes off.
        var isGhost = GhostFigure.IsOn(cell.Piece);
        yield return StartRoutine(PowerMarker.Show(cell, "Bomb", time: 0.5f));
        Board.BlastSounds.PlaySquare(isGhost);
        // BombTargets allows it only where this size hits something.
        Board.SquareBlast.Fire(cell, SquareBlast.Small, takesMiddle: false, byPower: true);
    }

    /// <summary>
    /// The rocket box sends as many rockets as a rocket square, to targets of the same kinds, and clears what they hit.
    /// </summary>
    internal IEnumerator<Wait> UseRocketBox(Cell cell)
    {
        const float timeUntilStrikes = Rockets.FlightTime + 0.1f;

        yield return StartRoutine(PowerMarker.Show(cell, "RocketBox", time: 0.3f));
        Board.BlastSounds.PlayStripe(cell.Piece);
        var targets = Board.RocketTargets.Pick(Board.RocketTargets.RocketsPerSquare, excluded: []);
        StartRoutine(Board.Rockets.FireVolley(cell, colour: 0, targets, RocketVolley.FromSquare));
        yield return Wait.Seconds(timeUntilStrikes);
        yield return StartRoutine(ClearQueuedCells());
    }

    // ---- Trays and flowers ----

    /// <summary>Whether the cell is a tray that still needs water drops.</summary>
    internal static bool IsTrayToFill(Cell cell) =>
        cell.Code == CellCode.TrayOrWeb
        && Board.Instance!.Trays.TraysToFill.Contains(cell.Tile)
        && cell.Tile.GetNumber(NeedPart) > 0;

    /// <summary>What one use of the power pours into a tray. So say txt_pwrPurchse4 and help_tray_power.</summary>
    internal const int DropsForTray = 3;

    /// <summary>Pours water drops into a tray.</summary>
    internal IEnumerator<Wait> FillTray(Cell cell)
    {
        const float darkTime = 0.8f,
            timeToSeeFilled = 0.2f;

        if (cell.Tile.GetNumber(NeedPart) is not { } need)
            yield break;
        var left = Math.Max(need - DropsForTray, 0);
        cell.Tile.SetNumber(NeedPart, left);
        StartRoutine(Board.Dimming.DimDeeply(darkTime));
        yield return StartRoutine(Board.Trays.ShowPower(cell.Tile));
        yield return StartRoutine(Board.Trays.Fill(cell.Tile, missing: left));
        yield return Wait.Seconds(timeToSeeFilled);
    }

    /// <summary>The watering can lets a flower ripen into a doll, as long as the goal asks for dolls.</summary>
    internal IEnumerator<Wait> UseWateringCan(Cell cell)
    {
        const float timeBefore = 0.2f,
            timeToSeeEffect = 0.05f,
            timeToSeeDoll = 1;

        yield return Wait.Seconds(timeBefore);
        if (Board.Goals.IsOpen(Objective.Flowers))
        {
            ParticleSpawner.ParticlePool.Spawn("cookie man power", position: cell.Tile.Position with { Z = -5 });
            PlaySound(BoardClips.Instance.CookieBreak);
            yield return Wait.Seconds(timeToSeeEffect);
            Board.Flowers.TurnIntoDoll(cell);
        }

        yield return Wait.Seconds(timeToSeeDoll);
    }

    // ---- Afterwards ----

    /// <summary>Lets the board settle, and ends the move, which costs the player none.</summary>
    internal IEnumerator<Wait> EndPower()
    {
        // Otherwise the settling would end the move, too.
        Board.Turn.Finish();
        yield return StartRoutine(ClearQueuedCells());
        yield return StartRoutine(LetPiecesFall(finishMove: false));
        yield return StartRoutine(Board.EndMove(countMove: false));
    }
}
