using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Trays are cells that take <see cref="WaterDrops"/>. A full tray turns to ice (<see cref="TrayIce"/>), which flies to
/// its goal, and its cell is free.
/// </summary>
public sealed class Trays : BoardThing
{
    private TrayIce TrayIce => field ??= Create<TrayIce>();

    /// <summary>
    /// Drops that fill one of the four quarters of a tray, and those that fill all. If a quarter took more, the drops
    /// of a smallest match would fill none, and stay on the board. The text help_trays says "threes". The moves of
    /// levels with trays were chosen for these numbers, and <see cref="PowerEffects.FillTray"/> pours a quarter.
    /// </summary>
    internal const int DropsPerQuarter = 3,
        DropsToFill = TrayWater.Quarters * DropsPerQuarter;

    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForQuarter = 3000;

    /// <summary>
    /// The tiles of all trays that are not full. Each has a hidden text <see cref="NeedPart"/> with the drops that it
    /// still takes.
    /// </summary>
    public readonly List<SceneObject> TraysToFill = [];

    /// <summary>Trays whose ice has not been collected yet.</summary>
    public int TraysLeft { get; private set; }

    /// <summary>The text beside the goal that says how many are left; null if the level has no such goal.</summary>
    internal TextView? CountText { get; set; }

    /// <summary>Full trays are a goal of this level. That stays so when all of them are full.</summary>
    internal bool AreGoal { get; private set; }

    internal void MakeGoal() => AreGoal = true;

    /// <summary>Shows how many trays are left. At none the goal is met, and its row gets a tick.</summary>
    internal void UpdateGoal()
    {
        if (TraysLeft > 0)
        {
            GoalPanel.ShowNumber(CountText, TraysLeft);
            return;
        }

        var wasOpen = Board.Goals.MarkMet(Objective.Tray);
        if (CountText == null)
            return;
        CountText.Text = "";
        CountText.Object.SetActive(false);
        if (wasOpen)
            Board.GoalTicks.TickTrays(CountText);
    }

    // ---- Filling ----

    /// <summary>The board has a new tray.</summary>
    internal void AddTray(Cell cell)
    {
        TraysLeft++;
        TraysToFill.Add(cell.Tile);
        var count = AddPart(cell.Tile, "Prefabs/GamePlay/TextContainer1", NeedPart, Vector3.Zero);
        if (count == null)
            return;
        var text = count.Require<TextView>();
        text.Text = FormatNumber(DropsToFill);
        text.Enabled = false;
    }

    /// <summary>Fills a tray with what has come. A full one turns to ice, which the step waits for.</summary>
    /// <param name="missing">Drops that it can still take then.</param>
    internal IEnumerator<Wait> Fill(SceneObject trayTile, int missing)
    {
        PlaySound(GetSound("EggTraySounds", "egg_place"));
        var isFullNow = PourQuarters(trayTile, DropsToFill - missing);
        if (!isFullNow || Grid.FirstCell(cell => cell.Tile == trayTile) is not { } tray)
            yield break;
        trayTile.RemovePart(NeedPart);
        yield return StartRoutine(TrayIce.Make(tray));
    }

    /// <summary>Shows water in the quarters that have it now.</summary>
    /// <param name="drops">All that the tray has taken so far.</param>
    /// <returns>Whether the last quarter has been filled with it.</returns>
    private bool PourQuarters(SceneObject trayTile, int drops)
    {
        var wasFull = TrayWater.HasWater(trayTile, TrayWater.Quarters);
        // A single drop is enough for a quarter to look full.
        var quartersWithWater = (drops + DropsPerQuarter - 1) / DropsPerQuarter;
        for (var quarter = 1; quarter <= quartersWithWater; quarter++)
        {
            if (TrayWater.HasWater(trayTile, quarter))
                continue;
            AddPoints(PointsForQuarter);
            TrayWater.Pour(trayTile, quarter);
        }

        return !wasFull && quartersWithWater == TrayWater.Quarters;
    }

    /// <summary>The player's tray power brings drops. <see cref="Fill"/> comes after it.</summary>
    internal IEnumerator<Wait> ShowPower(SceneObject trayTile)
    {
        PlaySound(BoardClips.Instance.IceCubeParticles);
        var aboveTray = trayTile.Position + new Vector3(0, 0.5f, -1);
        ParticleSpawner.ParticlePool.Spawn("egg_tray_power", position: aboveTray);
        yield return Wait.Seconds(0.8f);
        trayTile.DoShakePosition(0.5f, new Vector3(-0.05f, 0, 0), 20);
    }

    // ---- Full trays ----

    /// <returns>Whether it was the last one that was not full.</returns>
    internal bool MarkFull(Cell tray)
    {
        TraysToFill.Remove(tray.Tile);
        return TraysToFill.Count == 0;
    }

    internal void CountCollected() => TraysLeft--;
}
