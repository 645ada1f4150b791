using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Water drops, and the trays that take them.</summary>
public sealed class Trays : ThingOnBoard
{
    internal static ThingRules DropRow => new(Sweet | TakenByBomb | Counted | KeepsWebsOff | WalkedOver)
    {
        Hit = AtOnce((board, hit) => board.Trays.ClearDrop(hit)),
        Picture = (_, _) => "water-drop",
        Forms =
        [
            new(LevelId.WaterDrop, "water-drop", at => at.Board.Trays.MakeDrop(at.Piece))
            {
                FromTop =
                [
                    FromTopKind.Often(FromTopId.WaterDrop) with { PieceCounts = FromTopKind.CountList.Second },
                    FromTopKind.Often(FromTopId.WaterDropByMatches) with
                    {
                        ByMatches = new(board => ref board.Trays.MatchesUntilDrop, board => ref board.Trays.isDropDue),
                    },
                ],
            },
        ],
    };

    /// <summary>The text beside their goal that says how many are left.</summary>
    internal static BoardText Text => board => ref board.Trays.trayText;

    /// <summary>Units that a tray takes, and those that fill one of its four quarters.</summary>
    private const int Units = 12, QuarterUnits = 3;

    /// <summary>Of the drops of a match, and of the large one that they become.</summary>
    private const float GatheredSize = 1.2f;

    /// <summary>By quarter: left and right above, left and right below. The left ones are mirrored.</summary>
    private static readonly Vector3[] QuarterPlaces = [new(-0.162f, 0.17f, -1), new(0.162f, 0.17f, -1), new(-0.162f, -0.14f, -1), new(0.162f, -0.14f, -1)];

    /// <summary>Matches of one move after which a drop comes from the top.</summary>
    public int MatchesUntilDrop;

    [PerMove]
    private bool isDropDue;

    /// <summary>The trays on the board that are not full.</summary>
    public readonly List<SceneObject> TraysToFill = [];

    private bool areAsked;

    /// <summary>The level asks for full trays, or has asked for them.</summary>
    internal bool AreAsked => areAsked;

    internal void Ask() => areAsked = true;

    /// <summary>Trays still to fill.</summary>
    public int TraysLeft;

    private TextView? trayText;

    internal void Add(SceneObject tray)
    {
        TraysLeft++;
        TraysToFill.Add(tray);
    }

    private void MakeDrop(SceneObject piece)
    {
        SetPicture(piece, "water-drop");
        piece.Name = NameOfFirstColour(",waterDrop");
        piece.SetKind(PieceKind.WaterDrop);
        SetBadgeOutline(piece);
        ResetPieceScale(piece);
        LoadSoundSet("EggTraySounds");
    }

    private void ClearDrop(PieceHit hit)
    {
        var code = hit.Cell.Code;
        ExchangeColour(hit.Piece, Board.DrawColour(), true);
        ClearCell(hit.Cell, hit.Piece);
        hit.Cell.Code = code;
    }

    internal void UpdateTraysLeft()
    {
        if (TraysLeft > 0)
        {
            Goals.ShowNumber(trayText, TraysLeft);
            return;
        }

        var wasOpen = Board.Goals.Meet(Objective.Tray);
        if (trayText == null) return;
        trayText.Text = "";
        trayText.Object.SetActive(false);
        if (wasOpen) Board.Goals.StartTick(trayText);
    }

    // ---- Drops ----

    /// <summary>Water drops among the matched cells are poured into the trays, first into the one that needs the fewest.</summary>
    internal IEnumerator<Wait> PourMatchedDrops()
    {
        List<Cell> drops = [.. Board.Unsettled.CellsToClear.Where(cell => HoldsKind(cell, PieceKind.WaterDrop))];
        HoldBackDrops(drops);
        var units = drops.Sum(drop => Sweets.UnitsOf(drop.Piece!));
        while (units > 0 && Next() is { } tray)
        {
            var needs = tray.CountOf(Need) ?? 0;
            var taken = Math.Min(needs, units);
            units -= taken;
            tray.SetCount(Need, needs - taken);
            var gathered = GatherDrops(drops, taken);
            if (gathered.Count > 0) yield return StartRoutine(PourDrops(gathered, tray));
            yield return StartRoutine(ShowFilling(needs - taken, tray, false));
        }
    }

    /// <summary>Trays take drops in threes. What is over stays on the board, the smallest first.</summary>
    private void HoldBackDrops(List<Cell> drops)
    {
        var over = drops.Sum(drop => Sweets.UnitsOf(drop.Piece!)) % QuarterUnits;
        foreach (var drop in drops.OrderBy(drop => Sweets.UnitsOf(drop.Piece!)).ToList())
        {
            if (over <= 0) return;
            over -= Sweets.UnitsOf(drop.Piece!);
            drops.Remove(drop);
            Board.Unsettled.Spare(drop);
        }
    }

    private SceneObject? Next() => TraysToFill.Where(tray => tray != null && tray.CountOf(Need) > 0).MinBy(tray => tray.CountOf(Need));

    /// <summary>Takes the drops that go into one tray off the list.</summary>
    private List<Cell> GatherDrops(List<Cell> drops, int units)
    {
        List<Cell> gathered = [];
        foreach (var drop in drops.ToList())
        {
            if (units <= 0 || drop.Piece == null || Sweets.UnitsOf(drop.Piece) > units) break;
            units -= Sweets.UnitsOf(drop.Piece);
            gathered.Add(drop);
            drops.Remove(drop);
        }

        return gathered;
    }

    /// <summary>They run together into one big drop, which falls into the tray.</summary>
    private IEnumerator<Wait> PourDrops(List<Cell> gathered, SceneObject tray)
    {
        var meeting = gathered[Math.Min(gathered.Count, 3) - 1];
        StartRoutine(RunTogether(gathered, meeting));
        yield return Wait.Seconds(0.45f);
        var drop = ParticleSpawner.ParticlePool.Spawn("Candy_1", position: meeting.Tile.Position - new Vector3(0, 0, 5));
        if (drop == null) yield break;
        GoalFlights.ResetCopy(drop);
        SetPicture(drop, "water-drop");
        drop.SetLayer(FlightLayer, withChildren: true);
        drop.LocalScale = new Vector3(GatheredSize);
        StartClip(GetSound("EggTraySounds", "egg_fly"), 0.4f);
        yield return Wait.Seconds(0.5f);
        drop.DoScale(1.5f, 0.3f).SetEase(Ease.Linear).OnComplete(() => drop.DoScale(0.5f, 0.3f).SetEase(Ease.Linear));
        var place = tray.Position with { Z = drop.Position.Z };
        drop.DoPath([place + new Vector3(0, 0.5f, 0), place], 0.6f).SetEase(Ease.Linear).OnComplete(() => GoalFlights.ReturnCopy(drop));
        yield return Wait.Seconds(0.2f);
    }

    /// <summary>The water drops of a match run together on their way to the tray.</summary>
    private IEnumerator<Wait> RunTogether(List<Cell> drops, Cell ownCell)
    {
        foreach (var cell in drops)
        {
            if (!HoldsKind(cell, PieceKind.WaterDrop)) continue;
            cell.Piece!.SetActive(false);
            var drop = ParticleSpawner.ParticlePool.Spawn("Egg", position: cell.Tile.Position - new Vector3(0, 0, 0.1f));
            if (drop == null) continue;
            drop.LocalScale = Vector3.One;
            drop.DoScale(GatheredSize, 0.2f).SetEase(Ease.OutSine);
            // Until the large one is there.
            Fly(drop, ownCell.Tile.Position, 0.5f, Ease.Linear, ParticleSpawner.ParticlePool);
        }

        yield return Wait.Frame;
    }

    // ---- Trays ----

    /// <summary>Shows how full a tray is. A full one turns to ice, which the step waits for.</summary>
    /// <param name="left">What it still needs.</param>
    internal IEnumerator<Wait> ShowFilling(int left, SceneObject trayTile, bool fromPower)
    {
        if (fromPower)
        {
            StartClip(BoardClips.Instance.IceCubeParticles);
            ParticleSpawner.ParticlePool.Spawn("egg_tray_power", position: trayTile.Position + new Vector3(0, 0.5f, -1));
            yield return Wait.Seconds(0.8f);
            trayTile.DoShakePosition(0.5f, new Vector3(-0.05f, 0, 0), 20);
        }
        else yield return Wait.Seconds(0.4f);

        StartClip(GetSound("EggTraySounds", "egg_place"));
        if (left < 0 || trayTile.Find("root") is not { } root) yield break;
        var full = (Units - left + QuarterUnits - 1) / QuarterUnits;
        var isNew = false;
        for (var quarter = 1; quarter <= full; quarter++)
        {
            isNew = root.Find(Quarter(quarter)) == null;
            if (!isNew) continue;
            AddPoints(3000);
            Trigger(FillQuarter(quarter, trayTile), "water-level", "land");
        }

        if (full < 4 || !isNew || Grid.FirstCell(cell => cell.Tile == trayTile) is not { } tray) yield break;
        trayTile.RemovePart(Need);
        yield return StartRoutine(MakeIceCubes(tray));
    }

    private static string Quarter(int id) => "fillWater-" + Digits(id);

    private SceneObject? FillQuarter(int id, SceneObject trayTile)
    {
        var water = Templates.Load("Prefabs/GamePlay/fillWater")?.Spawn(trayTile.Find("root"));
        if (water == null) return null;
        water.Name = Quarter(id);
        water.LocalPosition = QuarterPlaces[id is >= 1 and <= 4 ? id - 1 : 0];
        water.LocalScale = new Vector3(id is 2 or 4 ? 1 : -1, 1, 1);
        return water;
    }

    /// <summary>The water of a full tray turns into ice, which is collected.</summary>
    private IEnumerator<Wait> MakeIceCubes(Cell cell)
    {
        // Jelly below it still has to be cleared.
        RestoreFormerCode(cell);
        AddPoints(5000);
        NoteToFall(cell);
        TraysToFill.Remove(cell.Tile);
        using var hold = TraysToFill.Count == 0 ? Board.Busy.For("last tray") : null;
        yield return Wait.Seconds(0.5f);
        EffectOver(cell, "ice make", 6);
        List<SceneObject> ice = [];
        for (var quarter = 1; quarter <= 4; quarter++)
        {
            if (cell.Tile.Find("root/" + Quarter(quarter)) is not { } cube) continue;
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
        foreach (var cube in ice) Destroy(cube);
        SendIce(cell);
    }

    /// <summary>The ice cube of a full tray.</summary>
    private void SendIce(Cell cell)
    {
        var goal = IconOf(ObjectiveRow.Trays);
        if (goal == null) goal = LevelScreen.Instance!.ObjectiveRoot;
        var copy = ParticleSpawner.ParticlePool.Spawn("Candy_1",
            position: cell.Tile.Position with { Z = -7.5f });
        if (copy == null || goal == null) return;
        GoalFlights.ResetCopy(copy);
        SetPicture(copy, "ice-tray");
        GoalFlights.AddTrail(copy);
        var landing = new FlightArrival(copy, goal, null, 0);
        Tween.MoveTo(copy, new TweenArgs
        {
            Path = GoalFlights.PathTo(copy.Position, GoalFlights.PlaceOnIcon(goal)),
            Speed = 10,
            Ease = Ease.OutSine,
            IgnoreTimeScale = true,
        }).OnComplete(Board.GoalFlights.Landing(copy, () => Board.GoalFlights.CollectPiece(landing)));
    }

    internal void AddTray(Cell cell)
    {
        Add(cell.Tile);
        var count = CellMaker.AddObject(CellMaker.CellTemplates + "TextContainer1", cell.Tile, Need, Vector3.Zero);
        if (count == null) return;
        var text = count.Require<TextView>();
        text.Text = "12";
        text.Enabled = false;
    }
}
