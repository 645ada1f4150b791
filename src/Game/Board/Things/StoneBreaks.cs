/*
 * Gives a broken stone layer its sound at once, and its new look and effect a frame later. Show
 * calls Play, then starts ShowOnCell as a routine, so its caller goes on before the cell changes.
 * All cells share the two flags, so one step makes at most two sounds.
 */
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Shows and plays how layers of <see cref="Stones"/> break.</summary>
public sealed class StoneBreaks : ThingOnBoard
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
        // Read after the wait, so this is the cover the cell has by then, if any.
        var cover = cell.Cover;
        if (cover != null)
            cover.Object.LocalAngle = 0;
        switch (how)
        {
            case StoneBreak.Wafer:
                EffectInFront(cell, "wafer_ThreeLater");
                break;
            case StoneBreak.Full:
                HideCover(cell);
                EffectInFront(cell, isOfCounter ? "megaBlast-double_layer" : "double layer plate");
                break;
            // Rows for two layers carry no Cover, so the last layer gets its picture here.
            case StoneBreak.Half:
                ShowCover(cell, isOfCounter ? "MegaBlast1" : "Health_4");
                EffectInFront(cell, isOfCounter ? "megaBlast-single_layer" : "4_layer_chocolate");
                break;
        }
    }

    private void Play(StoneBreak how)
    {
        if (how == StoneBreak.Half)
        {
            if (!isHalfBreakHeard)
                StartClip(GetSound("CakeDishSounds", "CakeBreak"));
            isHalfBreakHeard = true;
            return;
        }

        // Full and Wafer share this flag: after a Wafer, a Full in the same step is silent.
        if (!isOtherBreakHeard)
            StartClip(
                how == StoneBreak.Full
                    ? GetSound("CakeDishSounds", "CakeDishBreak")
                    : BoardClips.Instance.ThreeLayerStoneBreak
            );
        isOtherBreakHeard = true;
    }
}
