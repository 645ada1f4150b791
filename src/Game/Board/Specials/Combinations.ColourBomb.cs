using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>A colour bomb with a plain candy or with another colour bomb.</summary>
public sealed partial class Combinations
{
    private const int ScoreOfCollected = 50;

    /// <summary>
    /// Clears the candy's colour. A bomb with a colour of its own clears that one first. The candy may complete a match
    /// as well, so the plain pass still follows.
    /// </summary>
    private IEnumerator<Wait> BombWithCandy(Swap swap)
    {
        swap.Keep();
        Board.Goals.Count(OrderId.ColourBomb);
        var cell = swap.CellOf(ObjectKind.ColourBomb);
        var bomb = cell._Candy!;
        var from = bomb.Position - Vector3.UnitZ;
        Defuse(bomb);
        var blast = bomb.Find(Specials.BombBlast);
        if (blast != null) blast.SetActive(true);
        bomb.Require<SpriteView>().Enabled = false;
        var partner = BoardObject.CandyName(swap.Other(cell)._Candy!.Colour());
        var hasOwnColour = HasOwnColour(bomb) && bomb.Name != partner;

        StartRoutine(Board.Spotlight.BlackBgAnimForButterfly());
        if (hasOwnColour) NoteOwnColour();
        List<BlockManager> hitFirst = [], hitSecond = [];
        List<BlockManager> first = [cell, .. Board.Blasts.GetAllSameTypedObject(hasOwnColour ? bomb.Name : partner, hitFirst)];
        List<BlockManager> second = hasOwnColour ? Board.Blasts.GetAllSameTypedObject(partner, hitSecond) : [];
        first = [.. first.Distinct()];
        Board.Spotlight.SpotlightOn([.. first, .. second], Board.HoneyJars.colorBlastContainer, Board.PretzelJars.jarContainer, Board.Counters.counterObjContainer, Board.KeysAndLocks.LockContainer,
            Board.Ovens.EMoveOpenCloseObjList, Board.Cages.OpenCloseObjList);

        yield return StartRoutine(SendTrails(Without(first, cell), from, OverObject, ""));
        if (!hasOwnColour) Board.Spotlight.LightUp();
        Board.Blasts.HitAll(hitFirst);
        AddPoints(ScoreOfCollected * (first.Count - 1), swap.Start);
        StartRoutine(Board.SleepingSweets.FollowBlast(cell, first));
        yield return StartRoutine(Blast(first, ByCombination));
        if (hasOwnColour)
        {
            yield return StartRoutine(SendTrails(Without(second, cell), from, OverCell, ""));
            Board.Spotlight.LightUp();
            Board.Blasts.HitAll(hitSecond);
            StartRoutine(Board.SleepingSweets.FollowBlast(cell, second));
            yield return StartRoutine(Blast(second, 0));
        }

        Board.resetCountEntireBoard();
    }

    /// <summary>Clears nearly everything and hits every cover once.</summary>
    private IEnumerator<Wait> BombWithBomb(Swap swap)
    {
        Board.Goals.Count(OrderId.ColourBombWithColourBomb);
        BeginCombination(swap, 15000);
        isFromTwoRainbow = true;
        Board.Goals.Count(OrderId.ColourBomb, 2);
        foreach (var cell in swap.UpdatedBlocks)
        {
            Board.Sweets.UpdateCandyCounter(cell, false);
            Board.Sweets.UpdateNewCandyCounter(cell);
        }

        Board.addToMatchedBlock([swap.Target], matchFromSwiped: ByCombination);
        foreach (var cell in swap.UpdatedBlocks)
        {
            if (cell._Candy == null) continue;
            cell._Candy.Require<SpriteView>().Enabled = false;
            var sparkle = cell._Candy.Get<highLightButterfly>();
            if (sparkle != null) sparkle.Enabled = false;
        }

        StartRoutine(callMatch5Togather(swap.Target));
        yield return Wait.Seconds(1.1f);

        StartRoutine(Board.Spotlight.BlackBgAnimForButterfly1(2));
        List<BlockManager> cleared = [];
        foreach (var cell in Grid)
        {
            if (cell.IsPlayable && (cell._Candy == null || Trait.ClearedByTwoBombs.Has(cell._Candy.Kind()))) cleared.Add(cell);
            Board.DowngradeBlockEnergy(cell);
        }

        Board.addToMatchedBlock(cleared, matchFromSwiped: ByCombination);
        yield return Wait.Seconds(0.3f);
        yield return StartRoutine(Board.UpdateMatchBlocks(mode: 1));
        Board.resetCountEntireBoard();
    }

    /// <summary>Two colour bombs meet in the middle of the board.</summary>
    private IEnumerator<Wait> callMatch5Togather(BlockManager b)
    {
        StartClip(GamePlaySounds.instance.fivePlusFive);
        var (first, last) = (Grid[0, 0]._Block.Position, Grid.Last._Block.Position);
        var middle = ((first + last) / 2) with { Z = 0 };
        var light = ParticleSpawner.ParticlePool.Spawn("5-matchobject", position: b._Block.Position - Vector3.UnitZ);
        if (light != null) light.DoMove(middle, 0.4f).SetEase(Ease.OutSine);
        yield return Wait.Seconds(0.95f);
        ParticleSpawner.ParticlePool.Spawn("rainbow+rainbow",
            position: (light != null ? light.Position : middle) - Vector3.UnitZ);
    }

    // ---- The bomb ----

    /// <summary>From now on it is cleared like a plain candy.</summary>
    private static void Defuse(SceneObject bomb)
    {
        bomb.SetKind(ObjectKind.Candy);
        bomb.Name = bomb.PlainName();
    }

    private static bool HasOwnColour(SceneObject bomb) => bomb.Require<sp2dSprite>().CurrentSprite.name != Specials.ColourlessBomb;

    private static void NoteOwnColour() => Settings.SetInt("RainbowUsedChangedSprite", 1);

    private static List<BlockManager> Without(List<BlockManager> cells, BlockManager cell) =>
        cells.FindAll(other => other != cell);
}
