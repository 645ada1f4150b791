using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Trays are cells that take water drops (Trays.Drops.cs). A full tray turns to ice, which flies to its goal, and its
/// cell is free.
/// </summary>
public sealed partial class Trays : ThingOnBoard
{
    /// <summary>Drops that a tray takes, and those that fill one of its four quarters.</summary>
    private const int Units = 12,
        QuarterUnits = 3,
        Quarters = 4;

    /// <summary>By quarter: left and right above, left and right below. The left ones are mirrored.</summary>
    private static readonly Vector3[] QuarterPlaces =
    [
        new(-0.162f, 0.17f, -1),
        new(0.162f, 0.17f, -1),
        new(-0.162f, -0.14f, -1),
        new(0.162f, -0.14f, -1),
    ];

    /// <summary>
    /// The tiles of all trays that are not full. Each has a hidden text <see cref="Need"/> with the drops that it still
    /// takes.
    /// </summary>
    public readonly List<SceneObject> TraysToFill = [];

    /// <summary>Trays whose ice has not been collected yet.</summary>
    public int TraysLeft { get; private set; }

    /// <summary>The text beside the goal that says how many are left; null if the level has no such goal.</summary>
    internal TextView? CountText { get; set; }

    /// <summary>The level asks for full trays. That stays so when all of them are full.</summary>
    internal bool AreAsked { get; private set; }

    internal void Ask() => AreAsked = true;

    /// <summary>Shows how many trays are left. At none the goal is met, and its row gets a tick.</summary>
    internal void UpdateTraysLeft()
    {
        if (TraysLeft > 0)
        {
            GoalPanel.ShowNumber(CountText, TraysLeft);
            return;
        }

        var wasOpen = Board.Goals.Meet(Objective.Tray);
        if (CountText == null)
            return;
        CountText.Text = "";
        CountText.Object.SetActive(false);
        if (wasOpen)
            Board.GoalTicks.TickTrays(CountText);
    }

    /// <summary>Shows how full a tray is. A full one turns to ice, which the step waits for.</summary>
    /// <param name="left">Drops that it still takes.</param>
    /// <param name="fromPower">The player's tray power has brought the drops.</param>
    internal IEnumerator<Wait> ShowFilling(int left, SceneObject trayTile, bool fromPower)
    {
        if (fromPower)
            yield return StartRoutine(ShowPower(trayTile));
        else
            yield return Wait.Seconds(0.4f);

        StartClip(GetSound("EggTraySounds", "egg_place"));
        var isFullNow = FillQuarters(trayTile, Units - left);
        if (!isFullNow || Grid.FirstCell(cell => cell.Tile == trayTile) is not { } tray)
            yield break;
        trayTile.RemovePart(Need);
        yield return StartRoutine(MakeIceCubes(tray));
    }

    private IEnumerator<Wait> ShowPower(SceneObject trayTile)
    {
        StartClip(BoardClips.Instance.IceCubeParticles);
        var aboveTray = trayTile.Position + new Vector3(0, 0.5f, -1);
        ParticleSpawner.ParticlePool.Spawn("egg_tray_power", position: aboveTray);
        yield return Wait.Seconds(0.8f);
        trayTile.DoShakePosition(0.5f, new Vector3(-0.05f, 0, 0), 20);
    }

    /// <summary>Shows water in the quarters that have it now. Three drops fill one.</summary>
    /// <param name="drops">All that the tray has taken so far.</param>
    /// <returns>Whether the last quarter has been filled with it.</returns>
    private bool FillQuarters(SceneObject trayTile, int drops)
    {
        if (drops > Units || trayTile.Find("root") is not { } root)
            return false;
        var filled = (drops + QuarterUnits - 1) / QuarterUnits;
        var isFullNow = false;
        for (var quarter = 1; quarter <= filled; quarter++)
        {
            if (root.Find(Quarter(quarter)) != null)
                continue;
            AddPoints(3000);
            Trigger(FillQuarter(quarter, trayTile), "water-level", "land");
            isFullNow = quarter == Quarters;
        }

        return isFullNow;
    }

    /// <summary>The part of a tray that shows the water, later the ice, in a quarter from 1 to 4.</summary>
    private static string Quarter(int quarter) => "fillWater-" + Digits(quarter);

    private static SceneObject? FillQuarter(int quarter, SceneObject trayTile)
    {
        var water = Templates.Load("Prefabs/GamePlay/fillWater")?.Spawn(trayTile.Find("root"));
        if (water == null)
            return null;
        water.Name = Quarter(quarter);
        water.LocalPosition = QuarterPlaces[quarter - 1];
        var isMirrored = quarter % 2 == 1;
        water.LocalScale = new Vector3(isMirrored ? -1 : 1, 1, 1);
        return water;
    }

    /// <summary>The water of a full tray turns into ice, which is collected.</summary>
    private IEnumerator<Wait> MakeIceCubes(Cell cell)
    {
        // Jelly below the tray still has to be cleared.
        RestoreFormerCode(cell);
        AddPoints(5000);
        NoteToFall(cell);
        TraysToFill.Remove(cell.Tile);
        using var hold = TraysToFill.Count == 0 ? Board.Busy.For("last tray") : null;
        yield return Wait.Seconds(0.5f);
        EffectOver(cell, "ice make", 6);
        List<SceneObject> ice = [];
        for (var quarter = 1; quarter <= Quarters; quarter++)
        {
            if (cell.Tile.Find("root/" + Quarter(quarter)) is not { } cube)
                continue;
            SetPicture(cube.Find("water-level"), "ice");
            ice.Add(cube);
        }

        yield return StartRoutine(CollectIceCubes(cell, ice));
    }

    private IEnumerator<Wait> CollectIceCubes(Cell cell, List<SceneObject> ice)
    {
        TraysLeft--;
        yield return Wait.Seconds(1);
        HideCover(cell);
        foreach (var cube in ice)
            Destroy(cube);
        SendIce(cell);
    }

    /// <summary>One piece of ice flies to the goal.</summary>
    private void SendIce(Cell cell)
    {
        var goal = IconOf(ObjectiveRow.Trays);
        if (goal == null)
            goal = LevelScreen.Instance!.ObjectiveRoot;
        var copy = ParticleSpawner.ParticlePool.Spawn("Candy_1", position: cell.Tile.Position with { Z = FlightDepth });
        if (copy == null || goal == null)
            return;
        SweetCopies.Reset(copy);
        SetPicture(copy, "ice-tray");
        SweetCopies.AddTrail(copy);

        var flight = new TweenArgs
        {
            Path = GoalPaths.SwingTo(copy.Position, GoalPaths.PlaceOnIcon(goal)),
            Speed = 10,
            Ease = Ease.OutSine,
            IgnoreTimeScale = true,
        };
        var landing = new FlightArrival(copy, goal);
        Tween.MoveTo(copy, flight).OnComplete(GoalFlights.Landing(copy, () => Board.SweetFlights.Land(landing)));
    }

    /// <summary>The board has a new tray.</summary>
    internal void AddTray(Cell cell)
    {
        TraysLeft++;
        TraysToFill.Add(cell.Tile);
        var count = AddPart(cell.Tile, "Prefabs/GamePlay/TextContainer1", Need, Vector3.Zero);
        if (count == null)
            return;
        var text = count.Require<TextView>();
        text.Text = Digits(Units);
        text.Enabled = false;
    }
}
