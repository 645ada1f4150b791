using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Leads a hand from one cell to another, over and over, also while the game's time stands still.</summary>
public sealed class HandBetweenCells : Component
{
    /// <summary>Depth; less is nearer to the player.</summary>
    private const float InFrontOfBoard = -8;

    public SceneObject? Hand,
        FromCell,
        ToCell;

    /// <summary>From the middle of a cell to the middle of the hand's picture, whose finger is at its edge.</summary>
    public float HandOffsetX,
        HandOffsetY;

    /// <summary>The hand's way after it has let go. It then begins anew at the first cell.</summary>
    public float ReleaseX,
        ReleaseY;

    public void StartLeading(
        SceneObject fromCell,
        SceneObject toCell,
        SceneObject hand,
        float offsetX,
        float offsetY,
        float releaseX,
        float releaseY
    )
    {
        (FromCell, ToCell, Hand) = (fromCell, toCell, hand);
        (HandOffsetX, HandOffsetY, ReleaseX, ReleaseY) = (offsetX, offsetY, releaseX, releaseY);
        StartRoutine(Drag());
    }

    public IEnumerator<Wait> Drag()
    {
        // Half a second for the player, also while the game's time is slow or stands still.
        yield return Wait.Seconds(0.5f * Clock.Scale);
        if (Hand == null || FromCell == null || ToCell == null)
            yield break;
        var (from, to) = (FromCell.LocalPosition, ToCell.LocalPosition);
        Hand.LocalPosition = new Vector3(from.X + HandOffsetX, from.Y + HandOffsetY, InFrontOfBoard);
        Lead(to.X + HandOffsetX, to.Y + HandOffsetY, time: 1, nameof(Release));
    }

    public void Release()
    {
        if (Hand != null)
            Lead(Hand.LocalPosition.X + ReleaseX, Hand.LocalPosition.Y + ReleaseY, time: 0.5f, nameof(Drag));
    }

    /// <param name="next">The method that goes on when the hand is there.</param>
    private void Lead(float x, float y, float time, string next) => Tween.MoveTo(Hand!, new TweenArgs
    {
        X = x,
        Y = y,
        IsLocal = true,
        Time = time,
        Ease = Ease.Linear,
        IgnoreTimeScale = true,
        OnComplete = next,
        OnCompleteTarget = Object,
    });
}
