using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Specials that are cleared blast. The cells of a blast go one after the other through the same destruction, so that
/// specials among them blast in turn, inside the walk of the first.
/// </summary>
public partial class GamePlay
{
    /// <summary>The lines that <see cref="Blasts.GetEntireLineByBlock"/> knows.</summary>
    internal static class BlastLine
    {
        internal const int Column = 1;
        internal const int Row = 2;
        internal const int RowAndColumn = 3;
        internal const int ThreeColumns = 4;
        internal const int ThreeRows = 5;
        internal const int Diagonals = 6;
    }

    internal IEnumerator<Wait> BlastStripe(ObjectHit hit, int line)
    {
        Goals.Count(OrderId.Stripe);
        AddPoints(150, hit.Cell);
        CountBlast(hit.Cell);
        Blasts.SoundStripe(hit.Candy);
        return DestroyBlasted(hit.Cell, Blasts.GetEntireLineByBlock(hit.Cell, line), 0);
    }

    internal IEnumerator<Wait> BlastWrapper(ObjectHit hit)
    {
        Goals.Count(OrderId.Wrapper);
        AddPoints(250, hit.Cell);
        CountBlast(hit.Cell);
        Blasts.powerBlastSounds(isStripe: false, 0);
        Specials.Forget(hit.Candy);
        return DestroyBlasted(hit.Cell, Blasts.GetSquareMatrix(hit.Cell, 3, isBlastParticle: true, destroySelf: true), hit.SpecialCase);
    }

    internal IEnumerator<Wait> BlastCross(ObjectHit hit)
    {
        CountBlast(hit.Cell);
        return DestroyBlasted(hit.Cell, Blasts.GetEntireLineByBlock(hit.Cell, BlastLine.Diagonals), hit.SpecialCase);
    }

    internal IEnumerator<Wait> BlastWrapperPlus(ObjectHit hit)
    {
        AddPoints(500, hit.Cell);
        CountBlast(hit.Cell);
        Blasts.SoundStripe(hit.Candy);
        return DestroyBlasted(hit.Cell, Blasts.GetEntireLineByBlock(hit.Cell, BlastLine.RowAndColumn), hit.SpecialCase);
    }

    /// <summary>Its cells join the running destroy step instead of being cleared here.</summary>
    internal void BlastFreeze(ObjectHit hit)
    {
        var cell = hit.Cell;
        Blasts.SoundStripe(hit.Candy);
        List<BlockManager> cells =
        [
            .. Blasts.GetEntireLineByBlock(cell, BlastLine.RowAndColumn),
            .. Blasts.GetSquareMatrix(cell, 3, isBlastParticle: false, destroySelf: true),
        ];
        Blasts.SoundWrapper(hit.Candy);
        var place = cell._Block.Position;
        ParticleSpawner.ParticlePool.Spawn("soda_blast_boost",
            position: new Vector3(place.X * aspectDiff, place.Y * aspectDiff, place.Z - 2.57f));
        addToMatchedBlock(cells);
        hit.Candy.LocalScale = Vector3.One;
        ClearCell(cell, hit.Candy);
    }

    private void CountBlast(BlockManager cell)
    {
        Sweets.UpdateCandyCounter(cell, false);
        Sweets.UpdateNewCandyCounter(cell);
    }

    /// <summary>Clears the cells of a blast. The special itself is a plain candy by now and the first of them.</summary>
    private IEnumerator<Wait> DestroyBlasted(BlockManager origin, List<BlockManager> cells, int specialCase)
    {
        foreach (var cell in cells)
        {
            if (origin._Candy != null) destroyedObject.Remove(origin._Candy);
            yield return StartRoutine(DestroyThisCandy(cell, specialCase, fromFunction: true));
            affectedColumns.AddOnce(cell._ColumnID);
        }
    }

    // ---- Colour bomb ----

    internal IEnumerator<Wait> BlastColourBomb(ObjectHit hit)
    {
        var bomb = hit.Cell;
        Goals.Count(OrderId.ColourBomb);
        CountBlast(bomb);
        List<BlockManager> targets = [], hitCells = [];
        // Of two that were swapped, their combination does the work.
        if (!Combinations.isFromTwoRainbow)
        {
            StartClip(GamePlaySounds.instance.match5TrailSound);
            if (GamePlayUI.instance != null && GamePlayUI.instance.isPowerInUse) ChooseBombColour(hit);
            targets = Blasts.GetAllSameTypedObject(bomb, hitCells);
            var from = hit.Candy.Position - Vector3.UnitZ;
            foreach (var target in targets)
                if (target._Candy != null) Combinations.SendTrail(target, from, target._Candy.Position with { Z = from.Z }, "");
            AddPoints(50 * targets.Count, bomb);
            yield return Wait.Seconds(1.2f);
            Blasts.HitAll(hitCells);
        }

        destroyedObject.Remove(hit.Candy);
        foreach (var target in targets)
        {
            if (target == bomb) continue;
            yield return StartRoutine(DestroyThisCandy(target, fromFunction: true));
            affectedColumns.AddOnce(target._ColumnID);
        }

        // A target's blast may have taken the bomb already.
        if (bomb._Candy == hit.Candy) ClearCell(bomb, hit.Candy);
    }

    /// <summary>A bomb that a power fires takes a colour that the level asks for, if there is one on the board.</summary>
    private void ChooseBombColour(ObjectHit hit)
    {
        var wanted = WantedColours(hit.Colour);
        if (wanted.Count == 0) return;
        ShuffleGenericList(wanted);
        // Orders are one below their colour, the other lists hold colours: both are tried. The lowest row decides.
        foreach (var row in Grid.Rows)
        {
            var found = row.Find(cell => cell._BlockType == CellCode.Plain && cell._Candy != null
                && cell._Candy.IsKind(ObjectKind.Candy)
                && ((Goals.Orders.Count > 0 && cell._Candy.Colour() == wanted[0] + 1) || cell._Candy.Colour() == wanted[0]));
            if (found is not null) hit.Candy.Name = found._Candy!.Name + ",Chocolate";
        }
    }

    private List<int> WantedColours(int bombColour)
    {
        if (Rings.ringggColours.Count > 0) return ColoursOfRings(Rings.ringggColours, Rings.groupOfRinggg, OrderId.Ring, bombColour);
        if (BigBombRings.newringggColours.Count > 0) return ColoursOfRings(BigBombRings.newringggColours, BigBombRings.newgroupOfRinggg, OrderId.BigBombRing, bombColour);
        if (Boss.Colours.Count > 0) return [.. Boss.Colours];
        return IceBags.IcebagColorsForPlusOne.Count > 0 ? [.. IceBags.IcebagColorsForPlusOne] : [.. Goals.Orders];
    }

    private List<int> ColoursOfRings(List<int> colours, List<RingggManager> rings, int order, int bombColour)
    {
        if (!Goals.Orders.Contains(order)) return [];
        var open = rings.Count(ring => !ring.IsCompleted && ring.colorCountInRing(bombColour) > 0);
        return [.. colours.SelectMany(colour => Enumerable.Repeat(colour, open))];
    }
}
