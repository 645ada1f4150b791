using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Shows and plays how layers of <see cref="Stones"/> break.</summary>
public sealed class StoneBreaks : ThingOnBoard
{
    /// <summary>In a step, one half break is heard, and one of all others.</summary>
    [PerStep]
    private bool isWholeBreakHeard,
        isHalfBreakHeard;

    /// <param name="isMegaBlast">A big counter that blew up has laid the stones. They have pictures of their
    /// own.</param>
    internal void Show(Cell cell, StoneBreak how, bool isMegaBlast)
    {
        Play(how);
        StartRoutine(ShowOnCell(cell, how, isMegaBlast));
    }

    private IEnumerator<Wait> ShowOnCell(Cell cell, StoneBreak how, bool isMegaBlast)
    {
        yield return Wait.Frame;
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
                EffectInFront(cell, isMegaBlast ? "megaBlast-double_layer" : "double layer plate");
                break;
            case StoneBreak.Half:
                ShowCover(cell, isMegaBlast ? "MegaBlast1" : "Health_4");
                EffectInFront(cell, isMegaBlast ? "megaBlast-single_layer" : "4_layer_chocolate");
                break;
        }
    }

    private void Play(StoneBreak how)
    {
        var isHalf = how == StoneBreak.Half;
        if (isHalf ? isHalfBreakHeard : isWholeBreakHeard)
            return;
        if (isHalf)
            isHalfBreakHeard = true;
        else
            isWholeBreakHeard = true;

        StartClip(
            how switch
            {
                StoneBreak.Half => GetSound("CakeDishSounds", "CakeBreak"),
                StoneBreak.Full => GetSound("CakeDishSounds", "CakeDishBreak"),
                _ => BoardClips.Instance.ThreeLayerStoneBreak,
            }
        );
    }
}
