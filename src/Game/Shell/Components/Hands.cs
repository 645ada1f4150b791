using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

// Hands that show what to do.

/// <summary>A hand that hangs on an object and shows over and over where to drag it.</summary>
public sealed class DraggingHand : Component
{
    public static DraggingHand? Instance;

    /// <summary>The hand while it presses.</summary>
    public string HandDownSprite = "";

    public float DragX, DragY;

    protected override void OnCreate()
    {
        if (Instance != null && Instance != this) Destroy(Object);
        else Instance = this;
    }

    /// <summary>Without a way to drag, it only points, and goes after <paramref name="removeTime"/> seconds.</summary>
    public void StartDragging(SceneObject piece, float x, float y, float removeTime)
    {
        Object.SetActive(true);
        Object.SetParent(piece);
        Object.AnchoredPosition3 = Vector3.Zero;
        Object.LocalScale = new Vector3(0.01136f);
        Object.LocalAngle = 0;
        if (x == 0 && y == 0)
        {
            CallLater(nameof(DestroyHand), removeTime);
            return;
        }

        HandPictures.Prepare(Object, HandDownSprite);
        (DragX, DragY) = (x, y);
        Drag();
    }

    public void Drag()
    {
        HandPictures.Press(Object, true);
        Tween.MoveTo(Object, HandPictures.Drag(new Vector2(DragX, DragY), Object, null));
    }

    public IEnumerator<Wait> ReturnHand()
    {
        yield return Wait.Seconds(0.1f);
        HandPictures.Press(Object, false);
        yield return Wait.Seconds(0.5f);
        Tween.MoveTo(Object, new TweenArgs { X = 0, Y = 0, IsLocal = true, Time = 0.3f, Ease = Ease.Linear });
        yield return Wait.Seconds(0.3f);
        CallLater(nameof(Drag), 0.5f);
    }

    public void DestroyHand() => Destroy(Object);
}

/// <summary>Leads a hand from one cell to another, over and over, also while the game's time stands still.</summary>
public sealed class HandBetweenCells : Component
{
    public SceneObject? Hand, FromCell, ToCell;

    /// <summary>From a cell to the hand on it, and the hand's way after it has let go.</summary>
    public float HandOffsetX, HandOffsetY, ReleaseX, ReleaseY;

    public void StartLeading(SceneObject fromCell, SceneObject toCell, SceneObject hand, float offsetX, float offsetY, float releaseX, float releaseY)
    {
        (this.FromCell, this.ToCell, this.Hand) = (fromCell, toCell, hand);
        (this.HandOffsetX, this.HandOffsetY, this.ReleaseX, this.ReleaseY) = (offsetX, offsetY, releaseX, releaseY);
        StartRoutine(Drag());
    }

    public IEnumerator<Wait> Drag()
    {
        yield return Wait.Seconds(0.5f * Clock.Scale);
        if (Hand == null || FromCell == null || ToCell == null) yield break;
        Hand!.LocalPosition = FromCell!.LocalPosition with { X = FromCell.LocalPosition.X + HandOffsetX, Y = FromCell.LocalPosition.Y + HandOffsetY, Z = -8 };
        Lead(ToCell!.LocalPosition.X + HandOffsetX, ToCell.LocalPosition.Y + HandOffsetY, 1, nameof(Release));
    }

    public void Release()
    {
        if (Hand != null) Lead(Hand.LocalPosition.X + ReleaseX, Hand.LocalPosition.Y + ReleaseY, 0.5f, nameof(Drag));
    }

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
