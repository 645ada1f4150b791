using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Shows and plays how layers of <see cref="Stones"/> break.</summary>
public sealed class StoneBreaks : BoardThing
{
    /// <summary>In each step, the first half break is heard, and the first of all others.</summary>
    [PerStep]
    private bool isHalfBreakHeard,
        isOtherBreakHeard;

    /// <param name="isOfCounter">One of the <see cref="CounterStones"/>, which have pictures of their own.</param>
    internal void Show(Cell cell, StoneBreak how, bool isOfCounter)
    {
        Play(how);
        StartRoutine(ShowOnCell(cell, how, isOfCounter));
    }

    private IEnumerator<Wait> ShowOnCell(Cell cell, StoneBreak how, bool isOfCounter)
    {
        yield return Wait.Frame;
        if (cell.Cover != null)
            cell.Cover.Object.LocalAngle = 0;
        if (how == StoneBreak.Half)
            ShowCover(cell, isOfCounter ? "MegaBlast1" : "Health_4");
        if (how == StoneBreak.Full)
            HideCover(cell);
        SpawnEffectInFront(cell, EffectOf(how, isOfCounter));
    }

    /// <summary>The numbers in the names of effects and pictures don't say how many layers there are here.</summary>
    private static string EffectOf(StoneBreak how, bool isOfCounter) =>
        how switch
        {
            StoneBreak.Half => isOfCounter ? "megaBlast-single_layer" : "4_layer_chocolate",
            StoneBreak.Full => isOfCounter ? "megaBlast-double_layer" : "double layer plate",
            _ => "wafer_ThreeLater",
        };

    private void Play(StoneBreak how)
    {
        if (how == StoneBreak.Half)
        {
            if (!isHalfBreakHeard)
                PlaySound(SoundOf(how));
            isHalfBreakHeard = true;
        }
        else
        {
            if (!isOtherBreakHeard)
                PlaySound(SoundOf(how));
            isOtherBreakHeard = true;
        }
    }

    private string? SoundOf(StoneBreak how) =>
        how switch
        {
            StoneBreak.Half => GetSound("CakeDishSounds", "CakeBreak"),
            StoneBreak.Full => GetSound("CakeDishSounds", "CakeDishBreak"),
            _ => BoardClips.Instance.ThreeLayerStoneBreak,
        };
}
