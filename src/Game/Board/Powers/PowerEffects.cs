using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>
/// What each power does to the board. Whoever starts one of these ends the move with <see cref="EndPower"/>.
/// </summary>
public sealed partial class PowerEffects : PartOfBoard
{
    private const int DropsOfPower = 3;

    internal static bool IsTray(BlockManager cell) =>
        cell._BlockType == CellCode.Tray && instance!.Trays.flowerContainer.Contains(cell._Block) && cell._Block.CountOf(Need) > 0;

    /// <summary>A bomb is wasted where neither the cell nor its neighbours have anything to hit.</summary>
    internal static bool TakesBomb(BlockManager cell) => cell._BlockType >= CellCode.FirstCell
        && (instance!.PowerEffects.CanBeStruck(cell) || Grid.NeighboursOf(cell).Any(instance.PowerEffects.CanBeStruck));

    private bool CanBeStruck(BlockManager cell) => Board.Sticks.CanBreakAt(cell)
        || (!Board.IsOpenRing(cell) && (cell._Candy != null || cell._BlockType is >= CellCode.FirstCell and not CellCode.VacantPlain || Board.Gravity.IsUnderAnything(cell)));

    /// <summary>The sweet bomb bursts with everything around it.</summary>
    internal IEnumerator<Wait> OnWrapPower(BlockManager b)
    {
        ParticleSpawner.ParticlePool.Spawn("power_generate", position: b._Block.Position - Vector3.UnitZ);
        var isGhost = HasChild(b._Candy, BoardObject.Ghost);
        yield return StartRoutine(ShowMarker(b, "Bomb", 0.5f));
        Board.Blasts.powerBlastSounds(false, isGhost ? 1 : 0);
        Board.Blasts.GetSquareMatrix(b, Blasts.SmallSquare, isBlastParticle: true, destroySelf: true, isFromBottomPower: true);
    }

    /// <summary>The rocket box sends rockets to what is still needed.</summary>
    internal IEnumerator<Wait> OnRocketBoxPower(BlockManager b)
    {
        const float landing = 1.1f;
        yield return StartRoutine(ShowMarker(b, "RocketBox", 0.3f));
        Board.Blasts.SoundStripe(b._Candy);
        StartRoutine(Board.Rockets.FireRocketfromRocketBox(b, 0, Board.Rockets.GetFinalRocketBlastPlaces(Board.Rockets.OfSquare, []), 0));
        yield return Wait.Seconds(landing);
        yield return StartRoutine(Board.UpdateMatchBlocks());
    }

    /// <summary>Row and column of a cell, from below.</summary>
    internal IEnumerator<Wait> OnBombBlastPower(BlockManager b)
    {
        yield return StartRoutine(ShowMarker(b, "plus-power", 0.1f));
        Board.Blasts.SoundStripe(b._Candy);
        foreach (var cell in Board.Blasts.GetEntireLineByBlock(b, BlastLine.RowAndColumn, inGamePower: true).OrderByDescending(cell => cell._RowID).ToList())
        {
            yield return StartRoutine(Board.DestroyThisCandy(cell, fromInGameBottomPower: true));
            affectedColumns.AddOnce(cell._ColumnID);
        }
    }

    /// <summary>Changes nothing but lets the board go on.</summary>
    internal IEnumerator<Wait> OnPlusOnePower()
    {
        yield return Wait.Frame;
    }

    /// <summary>Three drops at once.</summary>
    internal IEnumerator<Wait> OnFillTrayPower(BlockManager b)
    {
        if (b._Block.CountOf(Need) is not { } need) yield break;
        var left = Math.Max(need - DropsOfPower, 0);
        b._Block.SetCount(Need, left);
        StartRoutine(Board.Spotlight.BlackBgAnimForButterfly1(0.8f));
        yield return StartRoutine(Board.Trays.fillingTray(left, b._Block, true));
        yield return Wait.Seconds(0.2f);
    }

    /// <summary>A cookie ripens into a doll.</summary>
    internal IEnumerator<Wait> OnCookieBreakerPower(BlockManager b)
    {
        yield return Wait.Seconds(0.2f);
        if (Board.Goals.IsOpen(Objective.SpecialObjects))
        {
            ParticleSpawner.ParticlePool.Spawn("cookie man power", position: b._Block.Position with { Z = -5 });
            StartClip(GamePlaySounds.instance.cookieBreak);
            yield return Wait.Seconds(0.05f);
            Board.Flowers.ConvertToCookieDoll(b, null);
        }

        yield return Wait.Seconds(1);
    }

    /// <summary>The power shows itself over its cell, and goes off.</summary>
    private IEnumerator<Wait> ShowMarker(BlockManager cell, string picture, float time)
    {
        var marker = ParticleSpawner.ParticlePool.Spawn("Candy_1", position: cell._Block.Position with { Z = -7 });
        if (marker != null)
        {
            GoalFlights.ResetCopy(marker);
            SetPicture(marker, picture);
            marker.LocalScale = Vector3.One;
            marker.DoScale(1.25f, time).SetEase(Ease.OutBack);
        }

        yield return Wait.Seconds(time);
        if (marker != null) GoalFlights.ReturnCopy(marker);
    }

    /// <summary>A sweet that turns its colour at a tap takes the next one of the level. The spare sweets keep one of each.</summary>
    internal void TurnColour(SceneObject candy)
    {
        var colours = Board.ColourBag.ColorComb;
        var next = colours[(colours.IndexOf(candy.Colour()) + 1) % colours.Count];
        candy.SetKind(ObjectKind.Candy);
        Board.Painters.GenerateObjA(candy, next);
    }

    internal IEnumerator<Wait> EndPower()
    {
        // The cascade must not end a move of its own.
        Board.finishMoveCalled = true;
        yield return StartRoutine(Board.UpdateMatchBlocks());
        yield return StartRoutine(CheckAllAffectedColumns(false));
        yield return StartRoutine(Board.afterMove(countMove: false));
    }
}
