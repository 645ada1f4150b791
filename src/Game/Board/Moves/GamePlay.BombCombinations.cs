using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A colour bomb swapped with a plain candy or with another colour bomb.</summary>
public partial class GamePlay
{
    /// <summary>A bomb with this picture takes the colour of its partner; any other one has a colour of its own too.</summary>
    private const string ColourlessBomb = "butterflyMain";

    private const string BombBlast = "rainbow_blast";
    private const int ScoreOfCollected = 50;

    [PerStep]
    public bool isFromTwoRainbow;

    /// <summary>
    /// Clears the candy's colour. A bomb with a colour of its own clears that one first. The candy may complete a match
    /// as well, so the plain pass still follows.
    /// </summary>
    private IEnumerator<Wait> BombWithCandy(Swap swap)
    {
        swap.Keep();
        chocolateCounter++;
        var cell = swap.CellOf(ObjectKind.ColourBomb);
        var bomb = cell._Candy!;
        var from = bomb.Position - Vector3.UnitZ;
        Defuse(bomb);
        var blast = bomb.Find(BombBlast);
        if (blast != null) blast.SetActive(true);
        bomb.Require<SpriteView>().Enabled = false;
        var partner = BoardObject.CandyName(swap.Other(cell)._Candy!.Colour());
        var hasOwnColour = HasOwnColour(bomb) && bomb.Name != partner;

        StartRoutine(BlackBgAnimForButterfly());
        if (hasOwnColour) NoteOwnColour();
        List<BlockManager> first = [cell, .. GetAllSameTypedObject(hasOwnColour ? bomb.Name : partner, false)];
        List<BlockManager> second = hasOwnColour ? GetAllSameTypedObject(partner, false) : [];
        first = [.. first.Distinct()];
        SpotlightOn([.. first, .. second], HoneyJars.colorBlastContainer, PretzelJars.jarContainer, Counters.counterObjContainer, KeysAndLocks.LockContainer,
            Ovens.EMoveOpenCloseObjList, Cages.OpenCloseObjList);

        yield return StartRoutine(SendTrails(Without(first, cell), from, OverObject, ""));
        AddPoints(ScoreOfCollected * (first.Count - 1), swap.Start);
        yield return StartRoutine(Blast(first, ByCombination));
        if (hasOwnColour)
        {
            yield return StartRoutine(SendTrails(Without(second, cell), from, OverCell, ""));
            yield return StartRoutine(Blast(second, 0));
        }

        SpotlightOff();
        resetCountEntireBoard();
    }

    /// <summary>Clears nearly everything and hits every cover once.</summary>
    private IEnumerator<Wait> BombWithBomb(Swap swap)
    {
        chocChoc++;
        BeginCombination(swap, 15000);
        isFromTwoRainbow = true;
        chocolateCounter += 2;
        foreach (var cell in swap.UpdatedBlocks)
        {
            UpdateCandyCounter(cell, false);
            UpdateNewCandyCounter(cell);
        }

        addToMatchedBlock([swap.Target], matchFromSwiped: ByCombination);
        foreach (var cell in swap.UpdatedBlocks)
        {
            if (cell._Candy == null) continue;
            cell._Candy.Require<SpriteView>().Enabled = false;
            var sparkle = cell._Candy.Get<highLightButterfly>();
            if (sparkle != null) sparkle.Enabled = false;
        }

        StartRoutine(callMatch5Togather(swap.Target));
        yield return Wait.Seconds(1.1f);

        StartRoutine(BlackBgAnimForButterfly1(2));
        List<BlockManager> cleared = [];
        foreach (var cell in Grid._BlockList.SelectMany(row => row))
        {
            if (cell.IsPlayable && (cell._Candy == null || Trait.ClearedByTwoBombs.Has(cell._Candy.Kind()))) cleared.Add(cell);
            DowngradeBlockEnergy(cell);
        }

        addToMatchedBlock(cleared, matchFromSwiped: ByCombination);
        yield return Wait.Seconds(0.3f);
        yield return StartRoutine(UpdateMatchBlocks(mode: 1));
        resetCountEntireBoard();
    }

    // ---- The bomb ----

    /// <summary>From now on it is cleared like a plain candy.</summary>
    private static void Defuse(SceneObject bomb)
    {
        bomb.SetKind(ObjectKind.Candy);
        bomb.Name = bomb.PlainName();
    }

    private static bool HasOwnColour(SceneObject bomb) => bomb.Require<sp2dSprite>().CurrentSprite.name != ColourlessBomb;

    private static void NoteOwnColour() => Settings.SetInt("RainbowUsedChangedSprite", 1);

    private static List<BlockManager> Without(List<BlockManager> cells, BlockManager cell) =>
        cells.FindAll(other => other != cell);

    private const float TrailDepth = -5;

    private static Vector3 OverObject(BlockManager target) => target._Candy!.Position with { Z = TrailDepth };

    private static Vector3 OverCell(BlockManager target) => target._Block.Position with { Z = TrailDepth };
}
