using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Ice-cream machines and the cups that they fill.</summary>
public sealed class IceCreamMachines : ThingOnBoard
{
    internal static Thing CupRow => new(Matchable | Post | BlocksIceBags | BlocksCandyBags | KeepsWebsOff
        | KeepsStonesOff | WalkedOver)
    {
        Hit = Clears((board, hit) => board.IceCreamMachines.CollectCup(hit)),
        Forms =
        [
            new(Form.NotInRows, "", at => at.Board.IceCreamMachines.GenerateIceCream(at.Candy, at.Colour))
            {
                HasColours = true,
                FromTop = [FromTopKind.Often(FromTopId.IceCreamCups), FromTopKind.One(FromTopId.IceCreamCupOfColour)],
            },
        ],
        Orders =
        [
            new(OrderId.IceCream, "objYogurt", board => ref board.IceCreamMachines.icecreamCounter, board => ref board.IceCreamMachines.icecreamTxt)
            {
                RocketsSeek = ObjectKind.IceCreamCup,
            },
        ],
    };

    internal static Thing Row => new(HammerProof | Post | Heavy | BlocksIceBags | BlocksCandyBags | KeepsFrogsOff | KeepsStonesOff)
    {
        Forms =
        [
            new(LevelId.IceCreamFiller, "machine-body", at => at.Board.IceCreamMachines.GenerateIceCreamFillerCandy(at.Candy))
            {
                Counts = new("IceCreamFillerInterval", board => ref board.IceCreamMachines.IceCreamFillerIntervalList),
            },
        ],
    };

    private const string Machine = "IceCreamFillerMachine", RedLight = "img-red-light";

    /// <summary>The lesson with the machine: its first cup has a fixed place and colour.</summary>
    private const int LessonLevel = 321, FirstCupColour = 7;

    /// <summary>Moves between two cups of each machine.</summary>
    private List<int> IceCreamFillerIntervalList = [];

    /// <summary>Where cups come; empty is everywhere.</summary>
    private List<int> IceCreamFillerColumnList = [];

    /// <summary>The colours of the cups, and how often.</summary>
    private List<int> IceCreamList = [];

    private List<float> IceCreamProb = [];
    public readonly List<SceneObject> iceCreamFillerContainer = [];

    /// <summary>Whose turn it is among the ice-cream machines, and among their warning lights.</summary>
    private int previousFillerNo, FillerObjectCount;

    /// <summary>The lesson has had its first cup.</summary>
    private bool StaticIceFillerGenerated;

    public int icecreamCounter;
    private TextView? icecreamTxt;

    internal void Read(LevelDocument level)
    {
        // The level editor writes -1 for "any column".
        IceCreamFillerColumnList = level.Ints("IceCreamFillerColumn", []).FindAll(column => column >= 0);
        if (level.ElementOrNull("IceCreamList") is not { } cups) return;
        IceCreamList = cups.Ints("ColorNo");
        IceCreamProb = [.. cups.Ints("ColorProb").Take(IceCreamList.Count)];
        if (IceCreamProb.Count < IceCreamList.Count) throw new LevelException("IceCreamList/ColorProb", "has too few entries");
        LevelDocument.Complete(IceCreamProb);
    }

    private void GenerateIceCreamFillerCandy(SceneObject Candy)
    {
        Dress(Candy, "GamePlay/yogurt_machine", Machine, new Vector3(0, 0, -1));
        Remember(Candy, "interval", TakeFirst(IceCreamFillerIntervalList) ?? 5);
        Candy.Name += ",IceFiller";
        Candy.SetKind(ObjectKind.IceCreamFiller);
        iceCreamFillerContainer.Add(Candy);
    }

    private void GenerateIceCream(SceneObject Candy, int candyNo)
    {
        Recolour(Candy, candyNo);
        Candy.SetKind(ObjectKind.IceCreamCup);
        var cup = Dress(Candy, "GamePlay/icecream", "icecream", new Vector3(0, 0.06f, -0.02f));
        Candy.LocalScale = Vector3.One;
        if (cup == null) return;
        var ice = cup.Require("icecream");
        SetPicture(ice, Candy.PlainName() + "_Cherry");
        ice.LocalPosition = new Vector3(0, -0.05f, -0.01f);
        cup.Require("plate").DoScale(1, 0.35f).SetEase(Ease.OutSine);
        AddPart(cup, "GamePlay/yogurt_idle", "yogurt_idle", new Vector3(0.03f, -0.05f, -0.05f));
    }

    /// <summary>The machines take turns; a red light tells whose turn is next.</summary>
    internal IEnumerator<Wait> FillCups()
    {
        if (iceCreamFillerContainer.Count == 0 || gameComplete) yield break;
        var targets = Grid.GetNormalBlocks();
        if (IceCreamFillerColumnList.Count > 0) targets.RemoveAll(cell => !IceCreamFillerColumnList.Contains(cell._ColumnID));
        ShuffleGenericList(targets);
        // A frog may have landed on one.
        iceCreamFillerContainer.RemoveAll(machine => machine == null || !machine.IsKind(ObjectKind.IceCreamFiller));
        if (iceCreamFillerContainer.Count == 0) yield break;
        previousFillerNo %= iceCreamFillerContainer.Count;
        FillerObjectCount %= iceCreamFillerContainer.Count;
        var hasFilled = false;
        for (var i = 0; i < iceCreamFillerContainer.Count; i++)
        {
            var interval = iceCreamFillerContainer[i].CountOf("interval") ?? 0;
            if (Board.helpIceFillerStage == ShownStage) hasFilled |= Fill(i, targets);
            else if (IsDue(interval, MovesMade))
            {
                hasFilled |= Fill(previousFillerNo, targets);
                previousFillerNo = FillerObjectCount = (previousFillerNo + 1) % iceCreamFillerContainer.Count;
            }
            else if (IsDue(interval, MovesMade + 1))
            {
                iceCreamFillerContainer[FillerObjectCount].ShowPart($"{Machine}/{RedLight}", true);
                StartClip(GamePlaySounds.instance.iceBagProcessDone);
                FillerObjectCount = (FillerObjectCount + 1) % iceCreamFillerContainer.Count;
            }
        }

        if (!hasFilled) yield break;
        yield return Wait.Seconds(2.5f);
        yield return StartRoutine(CheckAllAffectedColumns(false));
    }

    private bool Fill(int machine, List<BlockManager> targets)
    {
        var filler = iceCreamFillerContainer[machine];
        filler.ShowPart($"{Machine}/{RedLight}", false);
        if (targets.Count == 0) return false;
        var (target, colour) = (targets[0], getIceCreamAsPerProb());
        if (UserProfile.CurrentLevel == LessonLevel && !StaticIceFillerGenerated)
        {
            StaticIceFillerGenerated = true;
            colour = FirstCupColour;
            target = targets.Find(cell => cell is { _RowID: 5, _ColumnID: 4 }) ?? target;
        }

        targets.Remove(target);
        StartRoutine(placeIceCream(filler, colour, target));
        return true;
    }

    /// <summary>The colour of the next ice-cream cup.</summary>
    private int getIceCreamAsPerProb() =>
        PickWeighted(IceCreamList, IceCreamProb) is { } colour and >= 0 ? colour : AnyLevelColour();

    private IEnumerator<Wait> placeIceCream(SceneObject filler, int candyNo, BlockManager blockToGenerateIceCream)
    {
        var (machine, sounds) = (filler.Require(Machine), GamePlaySounds.instance);
        machine.Require<ChangeYogurtColors>().ChangeColor(candyNo);
        machine.Require<StateAnimator>().SetTrigger("ice_cream_fall");
        StartClip(sounds.YogurtMachineLightBlink);
        StartClip(sounds.YogurtMachineFillIceCream, 0.2f);
        yield return Wait.Seconds(0.7f);
        machine.ShowPart("mask", false);
        machine.ShowPart("puff", true);
        ParticleSpawner.ParticlePool.Spawn("ice_cream_machine_produce", position: filler.Position - new Vector3(0, 0, 6));
        StartClip(sounds.YogurtMachineGenerateIceCream);
        yield return Wait.Seconds(0.7f);

        var cup = Templates.Load("Prefabs/GamePlay/icecream")?.Spawn(Object);
        if (cup != null)
        {
            cup.Position = filler.Position - new Vector3(0, 0, 5);
            SetPicture(cup.Find("icecream"), BoardObject.CandyName(candyNo) + "_Cherry");
            StartClip(sounds.YogurtMachineIceCreamStartMoving);
            var place = blockToGenerateIceCream._Block.Position;
            cup.DoMove((Vector2)new(place.X, place.Y), 0.7f).SetEase(Ease.Linear).OnComplete(() => afterIceCreamFillerMove(cup));
        }

        yield return Wait.Seconds(0.25f);
        machine.ShowPart("mask", true);
        machine.Require<StateAnimator>().SetTrigger("cup_animation");
        yield return Wait.Seconds(0.4f);
        // Only a plain sweet becomes a cup: the board may have changed under its flight.
        if (!HoldsKind(blockToGenerateIceCream, ObjectKind.Candy)) yield break;
        AddPoints(500);
        GenerateIceCream(blockToGenerateIceCream._Candy!, candyNo);
        affectedBlockTemp.AddOnce(blockToGenerateIceCream);
        foreach (var beside in blockToGenerateIceCream._AdjacentBlocks)
            if (beside._Candy != null) affectedBlockTemp.AddOnce(beside);
    }

    private void afterIceCreamFillerMove(SceneObject g)
    {
        StartClip(GamePlaySounds.instance.YogurtMachineIceCreamEndMoving);
        Tween.Stop(g);
        Destroy(g);
    }

    private void CollectCup(ObjectHit hit)
    {
        if (!gameComplete) CollectIceCreamFiller(hit.Cell);
        ShowSplash(hit.Candy);
        icecreamCounter++;
    }

    /// <summary>The ice cream of a full cup.</summary>
    private void CollectIceCreamFiller(BlockManager block)
    {
        var icon = IconOf(OrderId.IceCream);
        if (icon == null || block._Candy == null) return;
        AddPoints(5000);
        var colour = block._Candy.Colour();
        var copy = Templates.Load("Prefabs/GamePlay/CollectIceCreamFiller")?.Spawn(Object);
        if (copy == null) return;
        copy.Position = block._Block.Position with { Z = copy.Position.Z };
        SetPicture(copy, BoardObject.CandyName(colour) + "_Cherry");
        StartClip(GamePlaySounds.instance.YogurtMachineIceCreamMoving, 0.5f);
        SendToGoal(copy, icon, GoalFlights.PathToGoal(copy, icon, 0.25f), 1, Ease.Linear, landed => EndFlight(landed));
        GrowInFlight(copy);
    }
}
