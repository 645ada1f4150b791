using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What a hit on a cell does to the cells beside it, and how objects react to a hit that is not their own.</summary>
public partial class GamePlay
{
    private const string NoColour = "0";

    // Which objects a hit beside them reaches depends on a stick between the cells.

    /// <summary>These make a neighbour of interest whatever its cell is, unless a stick is between.</summary>
    private static readonly KindSet Attentive = new(ObjectKind.Cage, ObjectKind.Mine, ObjectKind.Oven,
        ObjectKind.PowerBreaker, ObjectKind.RocketBox, ObjectKind.LockerCake, ObjectKind.OpenedLockerCake);

    private static readonly KindSet ReactsAcrossSticks = new(ObjectKind.Bug, ObjectKind.Egg, ObjectKind.Object30,
        ObjectKind.Cage, ObjectKind.Mine, ObjectKind.Oven, ObjectKind.PowerBreaker, ObjectKind.RocketBox,
        ObjectKind.LockerCake, ObjectKind.OpenedLockerCake, ObjectKind.PowerGenerator, ObjectKind.ColourGenerator,
        ObjectKind.JamSlice);

    private static readonly KindSet ReactsWithoutStick = new(ObjectKind.Licorice, ObjectKind.Butterfly,
        ObjectKind.FruitBasket, ObjectKind.HoneyBee, ObjectKind.RainbowGenerator);

    /// <summary>A hit on an object from a match beside it.</summary>
    private readonly record struct NeighbourHit(BlockManager Cell, SceneObject Candy, bool FromMatch, string Colour,
        bool ByHammer);

    /// <summary>What is to be done, and for those who wait for it, its steps.</summary>
    private delegate IEnumerator<Wait>? NeighbourRule(GamePlay board, NeighbourHit hit);

    /// <summary>Kinds without a row only count as hit.</summary>
    private static readonly Dictionary<int, NeighbourRule> NeighbourRules = new()
    {
        [ObjectKind.Licorice] = (board, hit) => board.DestroyAsMatched(hit),
        [ObjectKind.Bug] = Do((board, hit) => board.case18(hit.Cell, hit.Candy, 0)),
        [ObjectKind.Egg] = Do((board, hit) => board.case19(hit.Cell, hit.Candy)),
        [ObjectKind.Butterfly] = Do((board, hit) => board.HitButterfly(hit)),
        [ObjectKind.Cage] = Do((board, hit) => board.case41(hit.Cell, hit.Candy, hit.FromMatch)),
        [ObjectKind.Mine] = Do((board, hit) => board.case42(hit.Cell, hit.Candy, hit.FromMatch)),
        [ObjectKind.Oven] = Do((board, hit) => board.case44(hit.Cell, hit.Candy, hit.FromMatch, hit.ByHammer)),
        [ObjectKind.FruitBasket] = Do((board, hit) => board.case48(hit.Cell, true)),
        [ObjectKind.PowerBreaker] = Do((board, hit) => board.case49(hit.Cell, hit.FromMatch)),
        [ObjectKind.RocketBox] = Do((board, hit) => board.case52(hit.Cell, true)),
        [ObjectKind.LockerCake] = Do((board, hit) => board.case53(hit.Cell, hit.Candy, true)),
        [ObjectKind.OpenedLockerCake] = Do((board, hit) => board.case54(hit.Cell, hit.Candy)),
        [ObjectKind.PowerGenerator] = (board, hit) => board.case55(hit.Cell, hit.Candy, true),
        [ObjectKind.ColourGenerator] = Do((board, hit) => board.case57(hit.Cell)),
        [ObjectKind.HoneyBee] = Do((board, hit) => board.case58(hit.Cell, true)),
        [ObjectKind.JamSlice] = Do((board, hit) => board.case59(hit.Cell, hit.Candy, true, hit.Colour)),
        [ObjectKind.RainbowGenerator] = Do((board, hit) => board.case60(hit.Cell, true)),
    };

    /// <summary>Hits the object on a cell because of a match beside it, once in a cascade step.</summary>
    public IEnumerator<Wait> DestroyAdjecent(BlockManager? b, int dir, bool isFromSwipe, string adjecentMatchNo,
        bool isFromhammer)
    {
        if (b is null || b._Candy == null || !destroyedObject.AddOnce(b._Candy)) yield break;
        var candy = b._Candy;
        UpdateCandyCounter(b, true);
        if (!NeighbourRules.TryGetValue(candy.Kind(), out var rule)) yield break;
        if (rule(this, new NeighbourHit(b, candy, isFromSwipe, adjecentMatchNo, isFromhammer)) is { } steps)
            yield return StartRoutine(steps);
    }

    private static NeighbourRule Do(Action<GamePlay, NeighbourHit> rule) => (board, hit) =>
    {
        rule(board, hit);
        return null;
    };

    private IEnumerator<Wait> DestroyAsMatched(NeighbourHit hit)
    {
        destroyedObject.Remove(hit.Candy);
        return DestroyThisCandy(hit.Cell, 0, false, false);
    }

    private void HitButterfly(NeighbourHit hit)
    {
        destroyedObject.Remove(hit.Candy);
        StartRoutine(case38(hit.Cell, hit.Candy));
    }

    /// <summary>Hits the covers beside a cell, and lists the cells whose objects react.</summary>
    private void HitNeighbours(CellHit hit, List<BlockManager> reacting)
    {
        foreach (var cell in hit.Cell._AdjacentBlocks)
        {
            if (downgradedBlocks.Contains(cell)) continue;
            var kind = cell._Candy == null ? ObjectKind.None : cell._Candy.Kind();
            var isApart = groupOfStick.Exists(stick => stick.Joins(hit.Cell, cell));
            if (!IsReached(cell._BlockType, kind, isApart)) continue;

            if (cell.IsPlayable && (ReactsAcrossSticks.Has(kind) || (!isApart && ReactsWithoutStick.Has(kind)))) reacting.Add(cell);
            if (kind == ObjectKind.PartyPack && !isApart && cell.IsPlayable) CountDownPartyPack(cell);
            if (kind is ObjectKind.Oven or ObjectKind.DoughnutBox)
                StartRoutine(DestroyAdjecent(cell, 0, hit.FromMatch, NoColour, false));
            if (TakesSpreadHits(cell._BlockType)) DowngradeBlockEnergy(cell, false, true, false, false);
        }
    }

    private static bool IsReached(int code, int kind, bool isApart)
    {
        if (IsCovered(code) || Attentive.Has(kind)) return !isApart;
        return code >= CellCode.FirstWired && kind != ObjectKind.None;
    }

    private static bool IsCovered(int code) =>
        code is (>= CellCode.FirstCell and < CellCode.FirstWired) or (>= CellCode.FirstCloud and < CellCode.StarExit);

    /// <summary>Open cells, wires, trays and webs are only hit directly.</summary>
    private static bool TakesSpreadHits(int code) => IsCovered(code) && code >= CellCode.FirstStone;

    /// <summary>Passes a hit on to an object that reacts to it, if it does so to this one.</summary>
    private void HitReacting(CellHit hit, BlockManager cell)
    {
        if (cell._Candy == null) return;
        var candy = cell._Candy;
        var own = hit.Colour.ToString(CultureInfo.InvariantCulture);
        var (reacts, fromMatch, colour) = candy.Kind() switch
        {
            ObjectKind.Licorice => (ShellColour(candy) is not (>= 1 and <= 7 and var shell) || shell == hit.Colour, hit.FromMatch, own),
            ObjectKind.Butterfly => (candy.Colour() == hit.Colour, hit.FromMatch, NoColour),
            ObjectKind.Object30 or ObjectKind.PowerBreaker => (hit.BySwipe, hit.FromMatch, NoColour),
            ObjectKind.JamSlice => (hit.BySwipe, hit.FromMatch, own),
            ObjectKind.Oven => (hit.BySwipe || hit.ByHammer, hit.FromMatch, "1"),
            ObjectKind.FruitBasket => (TakesAnyFruit(candy) || candy.Colour() == hit.Colour, false, NoColour),
            ObjectKind.RainbowGenerator => (true, false, NoColour),
            _ => (true, hit.FromMatch, own),
        };
        var byHammer = hit.ByHammer && candy.IsKind(ObjectKind.Oven);
        if (reacts) StartRoutine(DestroyAdjecent(cell, 0, fromMatch, colour, byHammer));
    }

    /// <summary>The colour that breaks a shell; 0 for any.</summary>
    private static int ShellColour(SceneObject licorice)
    {
        var shell = licorice.Find("ColorShell");
        return shell == null ? 0 : shell.TagNumber();
    }

    private static bool TakesAnyFruit(SceneObject candy)
    {
        var mark = candy.Find("fruitBasket/iddddd");
        return mark != null && mark.Tag == NoColour;
    }
}
