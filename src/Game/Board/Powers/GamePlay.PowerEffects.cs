using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What each power does to the board. Whoever starts one of these ends the move with <see cref="EndPower"/>.</summary>
public partial class GamePlay
{
    private const int DropsOfPower = 3;

    internal static bool IsTray(BlockManager cell) =>
        cell._BlockType == CellCode.Tray && instance!.Trays.flowerContainer.Contains(cell._Block) && cell._Block.CountOf(Need) > 0;

    /// <summary>A bomb is wasted where neither the cell nor its neighbours have anything to hit.</summary>
    internal static bool TakesBomb(BlockManager cell) => cell._BlockType >= CellCode.FirstCell
        && (instance!.CanBeStruck(cell) || Grid.NeighboursOf(cell).Any(instance.CanBeStruck));

    private bool CanBeStruck(BlockManager cell) => Sticks.groupOfStick.Exists(stick => stick._Breakable && (stick._FirstBlock == cell || stick._SecondBlock == cell))
        || (!IsOpenRing(cell) && (cell._Candy != null || cell._BlockType is >= CellCode.FirstCell and not CellCode.VacantPlain || Gravity.IsUnderAnything(cell)));

    /// <summary>The sweet bomb bursts with everything around it.</summary>
    public IEnumerator<Wait> OnWrapPower(BlockManager b)
    {
        ParticleSpawner.ParticlePool.Spawn("power_generate", position: b._Block.Position - Vector3.UnitZ);
        var isGhost = HasChild(b._Candy, BoardObject.Ghost);
        yield return StartRoutine(ShowMarker(b, "Bomb", 0.5f));
        Blasts.powerBlastSounds(false, isGhost ? 1 : 0);
        Blasts.GetSquareMatrix(b, Blasts.SmallSquare, isBlastParticle: true, destroySelf: true, isFromBottomPower: true);
    }

    /// <summary>The rocket box sends rockets to what is still needed.</summary>
    public IEnumerator<Wait> OnRocketBoxPower(BlockManager b)
    {
        const float landing = 1.1f;
        yield return StartRoutine(ShowMarker(b, "RocketBox", 0.3f));
        Blasts.SoundStripe(b._Candy);
        StartRoutine(Rockets.FireRocketfromRocketBox(b, 0, Rockets.GetFinalRocketBlastPlaces(Rockets.NoOFSMRocket, []), 0));
        yield return Wait.Seconds(landing);
        yield return StartRoutine(UpdateMatchBlocks());
    }

    /// <summary>Row and column of a cell, from below.</summary>
    public IEnumerator<Wait> OnBombBlastPower(BlockManager b)
    {
        yield return StartRoutine(ShowMarker(b, "plus-power", 0.1f));
        Blasts.SoundStripe(b._Candy);
        foreach (var cell in Blasts.GetEntireLineByBlock(b, BlastLine.RowAndColumn, inGamePower: true).OrderByDescending(cell => cell._RowID).ToList())
        {
            yield return StartRoutine(DestroyThisCandy(cell, fromInGameBottomPower: true));
            affectedColumns.AddOnce(cell._ColumnID);
        }
    }

    /// <summary>Changes nothing but lets the board go on.</summary>
    public IEnumerator<Wait> OnPlusOnePower()
    {
        yield return Wait.Frame;
    }

    /// <summary>Three drops at once.</summary>
    public IEnumerator<Wait> OnFillTrayPower(BlockManager b)
    {
        if (b._Block.CountOf(Need) is not { } need) yield break;
        var left = Math.Max(need - DropsOfPower, 0);
        b._Block.SetCount(Need, left);
        StartRoutine(Spotlight.BlackBgAnimForButterfly1(0.8f));
        yield return StartRoutine(Trays.fillingTray(left, b._Block, true));
        yield return Wait.Seconds(0.2f);
    }

    /// <summary>A cookie ripens into a doll.</summary>
    public IEnumerator<Wait> OnCookieBreakerPower(BlockManager b)
    {
        yield return Wait.Seconds(0.2f);
        if (Goals.IsOpen(Objective.SpecialObjects))
        {
            ParticleSpawner.ParticlePool.Spawn("cookie man power", position: b._Block.Position with { Z = -5 });
            StartClip(GamePlaySounds.instance.cookieBreak);
            yield return Wait.Seconds(0.05f);
            Flowers.ConvertToCookieDoll(b, null);
        }

        yield return Wait.Seconds(1);
    }

    /// <summary>The power shows itself over its cell, and goes off.</summary>
    private IEnumerator<Wait> ShowMarker(BlockManager cell, string picture, float time)
    {
        var marker = ParticleSpawner.ParticlePool.Spawn("Candy_1", position: cell._Block.Position with { Z = -7 });
        if (marker != null)
        {
            ResetCopy(marker);
            SetPicture(marker, picture);
            marker.LocalScale = Vector3.One;
            marker.DoScale(1.25f, time).SetEase(Ease.OutBack);
        }

        yield return Wait.Seconds(time);
        if (marker != null) ReturnCopy(marker);
    }

    /// <summary>A sweet that turns its colour at a tap takes the next one of the level. The spare sweets keep one of each.</summary>
    internal void TurnColour(SceneObject candy)
    {
        var colours = GameProcess.instance!.ColorComb;
        var next = colours[(colours.IndexOf(candy.Colour()) + 1) % colours.Count];
        candy.SetKind(ObjectKind.Candy);
        Painters.GenerateObjA(candy, next);
    }
}
