using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What a hit on a cell does to the cells beside it, and how objects react to a hit that is not their own.</summary>
public partial class GamePlay
{
    /// <summary>Hits the object on a cell because of a match beside it, once in a cascade step.</summary>
    public IEnumerator<Wait> DestroyAdjecent(BlockManager? b, int dir, bool isFromSwipe, string adjecentMatchNo,
        bool isFromhammer)
    {
        if (b is null || b._Candy == null || !destroyedObject.AddOnce(b._Candy)) yield break;
        var candy = b._Candy;
        Sweets.UpdateCandyCounter(b, true);
        var hit = new ObjectHit(b, candy) { FromMatch = isFromSwipe, MatchColour = adjecentMatchNo, ByPower = isFromhammer };
        if (RuleOf(candy.Kind()).HitBeside?.Invoke(this, hit) is { } steps) yield return StartRoutine(steps);
    }

    internal IEnumerator<Wait> DestroyAsMatched(ObjectHit hit)
    {
        destroyedObject.Remove(hit.Candy);
        return DestroyThisCandy(hit.Cell);
    }

    /// <summary>Hits the covers beside a cell, and lists the cells whose objects react.</summary>
    private void HitNeighbours(CellHit hit, List<BlockManager> reacting)
    {
        foreach (var cell in hit.Cell._AdjacentBlocks)
        {
            if (downgradedBlocks.Contains(cell)) continue;
            var kind = cell._Candy == null ? ObjectKind.None : cell._Candy.Kind();
            var isApart = MatchIndicator.StickInbetween(hit.Cell, cell);
            if (!IsReached(cell._BlockType, kind, isApart)) continue;

            if (cell.IsPlayable && (Trait.HitAcrossStick.Has(kind) || (!isApart && Trait.HitWithoutStick.Has(kind)))) reacting.Add(cell);
            if (kind == ObjectKind.PartyPack && !isApart && cell.IsPlayable) PartyPacks.CountDown(cell);
            if (kind is ObjectKind.Oven or ObjectKind.DoughnutBox)
                StartRoutine(DestroyAdjecent(cell, 0, hit.FromMatch, NoColour, false));
            if (TakesSpreadHits(cell._BlockType)) DowngradeBlockEnergy(cell, fromSwap: true);
        }
    }

    private static bool IsReached(int code, int kind, bool isApart)
    {
        if (IsCovered(code) || Trait.HitUnderCovers.Has(kind)) return !isApart;
        return code >= CellCode.FirstWired && kind != ObjectKind.None;
    }

    private static bool IsCovered(int code) =>
        code is (>= CellCode.FirstCell and < CellCode.FirstWired) or (>= CellCode.FirstCloud and < CellCode.StarExit);

    /// <summary>Open cells, wires, trays and webs are only hit directly.</summary>
    private static bool TakesSpreadHits(int code) => IsCovered(code) && code >= CellCode.FirstStone;

    /// <summary>Passes a hit on to an object that reacts to it, if it does so to this one.</summary>
    private void HitReacting(CellHit hit, BlockManager cell)
    {
        var candy = cell._Candy;
        if (candy == null || !RuleOf(candy.Kind()).ReactsTo(hit, candy)) return;
        StartRoutine(DestroyAdjecent(cell, 0, hit.FromMatch, hit.Colour.ToString(CultureInfo.InvariantCulture), hit.ByHammer));
    }
}
