using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>A worm that is free runs from its cells to the boss and heals him.</summary>
public sealed class WormEscape : BoardThing
{
    /// <summary>What the boss gets from a worm of three cells, and from one of two, in percent.</summary>
    internal const int HealthFromThree = 4,
        HealthFromTwo = 2;

    internal IEnumerator<Wait> Run(Worm worm)
    {
        List<Cell> cells = [.. worm.Cells];
        var health = cells.Count == 3 ? HealthFromThree : HealthFromTwo;
        Board.BossHealing.OnWormFreed();
        StartRoutine(Board.Dimming.DimDeeply(2.5f));
        yield return StartRoutine(RunToBoss(cells));

        worm.ClearCells();
        HitAndQueue(cells);
        Board.FreedThings.MarkThingLeft();
        // Heal looks for itself whether there is a boss.
        yield return StartRoutine(Board.BossHealing.Heal(health));
    }

    /// <summary>The worm runs to the boss, if there is one who can still use it.</summary>
    private IEnumerator<Wait> RunToBoss(List<Cell> cells)
    {
        const float untilRun = 0.07f,
            timeToRun = 0.4f,
            untilShrinking = timeToRun - 0.15f,
            timeToShrink = 0.2f,
            timeToSeeBoss = timeToRun + 0.6f;
        var template = WormFigure.IsLargeOn(cells[0]) ? "big_worm_free" : "small_worm_free";
        foreach (var cell in cells)
            WormFigure.RemoveFrom(cell);

        var worm = Templates.Load("Prefabs/GamePlay/" + template)?.Spawn(Object);
        if (worm == null)
            yield break;
        worm.Name = "Worm";
        worm.Position = LargeFigures.CentreOf(cells);
        worm.SetLayer(FlightLayer, withChildren: true);
        yield return Wait.Seconds(untilRun);

        var canHealBoss = IsUndecided && IsOpen(Objective.BossHealth);
        if (!canHealBoss)
        {
            Destroy(worm);
            yield break;
        }

        // Big worms are heard like this when they are beaten.
        PlaySound("wormDeath");
        worm.DoMove(Board.BossFigure.Face with { Z = worm.Position.Z }, timeToRun).SetEase(Ease.Linear);
        worm.DoScale(0.05f, timeToShrink).SetDelay(untilShrinking).SetEase(Ease.InQuad);
        yield return Wait.Seconds(timeToSeeBoss);
        Destroy(worm);
    }
}
