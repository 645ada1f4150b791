using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Water drops, and the trays that take them.</summary>
public sealed class Trays : ThingOnBoard
{
    internal static Thing DropRow => new(Sweet | TakenByBomb | Counted | KeepsWebsOff | WalkedOver)
    {
        Hit = AtOnce((board, hit) => board.Trays.ClearDrop(hit)),
        Picture = (_, _) => "water-drop",
        Forms =
        [
            new(LevelId.WaterDrop, "water-drop", at => at.Board.Trays.GenerateWaterDrop(at.Candy))
            {
                FromTop =
                [
                    FromTopKind.Often(FromTopId.WaterDrop) with { Pieces = FromTopKind.Counter.Second },
                    FromTopKind.Often(FromTopId.WaterDropByMatches) with
                    {
                        ByMatches = new(board => ref board.Trays.dropAutoMatchCount, board => ref board.Trays.isWaterDropAdded),
                    },
                ],
            },
        ],
    };

    /// <summary>The text beside their goal that says how many are left.</summary>
    internal static BoardText Text => board => ref board.Trays.flowerText;

    /// <summary>Units that a tray takes, and those that fill one of its four quarters.</summary>
    private const int Units = 12, QuarterUnits = 3;

    /// <summary>Of the drops of a match, and of the large one that they become.</summary>
    private const float GatheredSize = 1.2f;

    /// <summary>By quarter: left and right above, left and right below. The left ones are mirrored.</summary>
    private static readonly Vector3[] QuarterPlaces = [new(-0.162f, 0.17f, -1), new(0.162f, 0.17f, -1), new(-0.162f, -0.14f, -1), new(0.162f, -0.14f, -1)];

    /// <summary>Matches of one move after which a drop comes from the top.</summary>
    public int dropAutoMatchCount;

    [PerMove]
    private bool isWaterDropAdded;

    /// <summary>The trays on the board that are not full.</summary>
    public readonly List<SceneObject> flowerContainer = [];

    /// <summary>Full ones whose ice is still there.</summary>
    private readonly List<BlockManager> completedFlowerBlocks = [];

    /// <summary>Trays still to fill.</summary>
    public int totalFlower;

    private TextView? flowerText;

    [PerStep]
    public float delayForIcecubes;

    [PerStep]
    public List<BlockManager> collectedDrops = [];

    [PerStep]
    public int waterDropSoundCounter = 1;

    internal void Add(SceneObject tray)
    {
        totalFlower++;
        flowerContainer.Add(tray);
    }

    private void GenerateWaterDrop(SceneObject Candy)
    {
        SetPicture(Candy, "water-drop");
        Candy.Name = NameOfFirstColour(",waterDrop");
        Candy.SetKind(ObjectKind.WaterDrop);
        SetBadgeOutline(Candy);
        setCandyScale(Candy);
        LoadSoundPrefeb("EggTraySounds");
    }

    private void ClearDrop(ObjectHit hit)
    {
        var code = hit.Cell._BlockType;
        changeCandyColor(hit.Candy, Board.getCandyAsPerProb(), true);
        ClearCell(hit.Cell, hit.Candy);
        hit.Cell._BlockType = code;
    }

    internal void updateFlowerTxt()
    {
        if (totalFlower > 0)
        {
            Goals.ShowNumber(flowerText, totalFlower);
            return;
        }

        var wasOpen = Board.Goals.Meet(Objective.Tray);
        if (flowerText == null) return;
        flowerText.Text = "";
        flowerText.Object.SetActive(false);
        if (wasOpen) Board.Goals.StartTick(flowerText);
    }

    // ---- Drops ----

    /// <summary>Water drops among the matched cells are poured into the trays, first into the one that needs the fewest.</summary>
    internal IEnumerator<Wait> DropProcess()
    {
        List<BlockManager> drops = [.. Board.matchedBlock.Where(cell => HoldsKind(cell, ObjectKind.WaterDrop))];
        HoldBackDrops(drops);
        var units = drops.Sum(drop => Sweets.UnitsOf(drop._Candy!));
        while (units > 0 && Next() is { } tray)
        {
            var needs = tray.CountOf(Need) ?? 0;
            var taken = Math.Min(needs, units);
            units -= taken;
            tray.SetCount(Need, needs - taken);
            var gathered = GatherDrops(drops, taken);
            if (gathered.Count > 0) yield return StartRoutine(PourDrops(gathered, tray));
            yield return StartRoutine(fillingTray(needs - taken, tray, false));
        }
    }

    /// <summary>Trays take drops in threes. What is over stays on the board, the smallest first.</summary>
    private void HoldBackDrops(List<BlockManager> drops)
    {
        var over = drops.Sum(drop => Sweets.UnitsOf(drop._Candy!)) % QuarterUnits;
        foreach (var drop in drops.OrderBy(drop => Sweets.UnitsOf(drop._Candy!)).ToList())
        {
            if (over <= 0) return;
            over -= Sweets.UnitsOf(drop._Candy!);
            drops.Remove(drop);
            Board.matchedBlock.Remove(drop);
        }
    }

    private SceneObject? Next() => flowerContainer.Where(tray => tray != null && tray.CountOf(Need) > 0).MinBy(tray => tray.CountOf(Need));

    /// <summary>Takes the drops that go into one tray off the list.</summary>
    private List<BlockManager> GatherDrops(List<BlockManager> drops, int units)
    {
        List<BlockManager> gathered = [];
        foreach (var drop in drops.ToList())
        {
            if (units <= 0 || drop._Candy == null || Sweets.UnitsOf(drop._Candy) > units) break;
            units -= Sweets.UnitsOf(drop._Candy);
            gathered.Add(drop);
            drops.Remove(drop);
        }

        return gathered;
    }

    /// <summary>They run together into one big drop, which falls into the tray.</summary>
    private IEnumerator<Wait> PourDrops(List<BlockManager> gathered, SceneObject tray)
    {
        var meeting = gathered[Math.Min(gathered.Count, 3) - 1];
        StartRoutine(CollectDropsToOneBlock(gathered, meeting));
        yield return Wait.Seconds(0.45f);
        var drop = ParticleSpawner.ParticlePool.Spawn("Candy_1", position: meeting._Block.Position - new Vector3(0, 0, 5));
        if (drop == null) yield break;
        GoalFlights.ResetCopy(drop);
        SetPicture(drop, "water-drop");
        drop.SetLayer(FlightLayer, withChildren: true);
        drop.LocalScale = new Vector3(GatheredSize);
        StartClip(getSound("EggTraySounds", "egg_fly"), 0.4f);
        yield return Wait.Seconds(0.5f);
        drop.DoScale(1.5f, 0.3f).SetEase(Ease.Linear).OnComplete(() => drop.DoScale(0.5f, 0.3f).SetEase(Ease.Linear));
        var place = tray.Position with { Z = drop.Position.Z };
        drop.DoPath([place + new Vector3(0, 0.5f, 0), place], 0.6f).SetEase(Ease.Linear).OnComplete(() => GoalFlights.ReturnCopy(drop));
        yield return Wait.Seconds(0.2f);
    }

    /// <summary>The water drops of a match run together on their way to the tray.</summary>
    private IEnumerator<Wait> CollectDropsToOneBlock(List<BlockManager> MatchedBlocks, BlockManager block)
    {
        foreach (var cell in MatchedBlocks)
        {
            if (!HoldsKind(cell, ObjectKind.WaterDrop)) continue;
            cell._Candy!.SetActive(false);
            var drop = ParticleSpawner.ParticlePool.Spawn("Egg", position: cell._Block.Position - new Vector3(0, 0, 0.1f));
            if (drop == null) continue;
            drop.LocalScale = Vector3.One;
            drop.DoScale(GatheredSize, 0.2f).SetEase(Ease.OutSine);
            // Until the large one is there.
            Fly(drop, block._Block.Position, 0.5f, Ease.Linear, ParticleSpawner.ParticlePool);
        }

        yield return Wait.Frame;
    }

    // ---- Trays ----

    /// <summary>Shows how full a tray is. A full one turns to ice, which the step waits for.</summary>
    /// <param name="flowerCount">What it still needs.</param>
    internal IEnumerator<Wait> fillingTray(int flowerCount, SceneObject flower, bool fromPower)
    {
        if (fromPower)
        {
            StartClip(GamePlaySounds.instance.iceCubePowerParticleSound);
            ParticleSpawner.ParticlePool.Spawn("egg_tray_power", position: flower.Position + new Vector3(0, 0.5f, -1));
            yield return Wait.Seconds(0.8f);
            flower.DoShakePosition(0.5f, new Vector3(-0.05f, 0, 0), 20);
        }
        else yield return Wait.Seconds(0.4f);

        StartClip(getSound("EggTraySounds", "egg_place"));
        if (flowerCount < 0 || flower.Find("root") is not { } root) yield break;
        var full = (Units - flowerCount + QuarterUnits - 1) / QuarterUnits;
        var isNew = false;
        for (var quarter = 1; quarter <= full; quarter++)
        {
            isNew = root.Find(Quarter(quarter)) == null;
            if (!isNew) continue;
            AddPoints(3000);
            Trigger(CreateSingleIceCubeInTray(quarter, flower), "water-level", "land");
        }

        if (full < 4 || !isNew || Grid.FirstCell(cell => cell._Block == flower) is not { } tray) yield break;
        completedFlowerBlocks.Add(tray);
        flower.RemovePart(Need);
        yield return StartRoutine(MakeIceCubes(tray));
    }

    private static string Quarter(int id) => "fillWater-" + Digits(id);

    private SceneObject? CreateSingleIceCubeInTray(int id, SceneObject flower)
    {
        var water = Templates.Load("Prefabs/GamePlay/fillWater")?.Spawn(flower.Find("root"));
        if (water == null) return null;
        water.Name = Quarter(id);
        water.LocalPosition = QuarterPlaces[id is >= 1 and <= 4 ? id - 1 : 0];
        water.LocalScale = new Vector3(id is 2 or 4 ? 1 : -1, 1, 1);
        return water;
    }

    /// <summary>The water of a full tray turns into ice, which is collected.</summary>
    private IEnumerator<Wait> MakeIceCubes(BlockManager block)
    {
        // Jelly below it still has to be cleared.
        SetBlockType(block);
        AddPoints(5000, block);
        affectedColumns.AddOnce(block._ColumnID);
        flowerContainer.Remove(block._Block);
        using var hold = flowerContainer.Count == 0 ? Board.Busy.For("last tray") : null;
        yield return Wait.Seconds(0.5f);
        EffectOver(block, "ice make", 6);
        List<SceneObject> ice = [];
        for (var quarter = 1; quarter <= 4; quarter++)
        {
            if (block._Block.Find("root/" + Quarter(quarter)) is not { } cube) continue;
            SetPicture(cube.Find("water-level"), "ice");
            ice.Add(cube);
        }

        yield return StartRoutine(collectIceCubes(block, ice));
    }

    private IEnumerator<Wait> collectIceCubes(BlockManager Block, List<SceneObject> IceToCollect)
    {
        totalFlower--;
        yield return Wait.Seconds(1);
        HideCover(Block);
        foreach (var cube in IceToCollect) Destroy(cube);
        collectIce(Block);
        completedFlowerBlocks.Remove(Block);
    }

    /// <summary>The ice cube of a full tray.</summary>
    private void collectIce(BlockManager b)
    {
        var goal = IconOf(ObjectiveRow.Trays);
        if (goal == null) goal = GamePlayUI.instance!.ObjectiveRoot;
        var copy = ParticleSpawner.ParticlePool.Spawn("Candy_1",
            position: new Vector3(b._Block.Position.X * Board.aspectDiff, b._Block.Position.Y * Board.aspectDiff, -7.5f));
        if (copy == null || goal == null) return;
        GoalFlights.ResetCopy(copy);
        SetPicture(copy, "ice-tray");
        GoalFlights.AddTrail(copy);
        var landing = new collectCandyComplete(copy, goal, null, 0);
        Tween.MoveTo(copy, new TweenArgs
        {
            Path = GoalFlights.PathTo(copy.Position, GoalFlights.PlaceOnIcon(goal)),
            Speed = 10,
            Ease = Ease.OutSine,
            IgnoreTimeScale = true,
        }).OnComplete(Board.GoalFlights.Landing(copy, () => Board.GoalFlights.destroyCollectCandy(landing)));
    }

    internal void AddTray(BlockManager cell)
    {
        Add(cell._Block);
        var count = CellMaker.AddObject(CellMaker.CellTemplates + "TextContainer1", cell._Block, Need, Vector3.Zero);
        if (count == null) return;
        var text = count.Require<TextView>();
        text.Text = "12";
        text.Enabled = false;
    }
}
