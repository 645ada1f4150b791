using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

// Hands that show what to do.

/// <summary>A hand that hangs on an object and shows over and over where to drag it.</summary>
public sealed class HandAnimation : Component
{
    public static HandAnimation? instance;

    /// <summary>The hand while it presses.</summary>
    public string handDownSprite = "";

    public float xPos, yPos;

    protected override void OnCreate()
    {
        if (instance != null && instance != this) Destroy(Object);
        else instance = this;
    }

    /// <summary>Without a way to drag, it only points, and goes after <paramref name="removeTime"/> seconds.</summary>
    public void startHandAnim(SceneObject candy, float x, float y, float removeTime)
    {
        Object.SetActive(true);
        Object.SetParent(candy);
        Object.AnchoredPosition3 = Vector3.Zero;
        Object.LocalScale = new Vector3(0.01136f);
        Object.LocalAngle = 0;
        if (x == 0 && y == 0)
        {
            CallLater(nameof(destroyHandAnim), removeTime);
            return;
        }

        HandPictures.Prepare(Object, handDownSprite);
        (xPos, yPos) = (x, y);
        CallHandAnim();
    }

    public void CallHandAnim()
    {
        HandPictures.Press(Object, true);
        Tween.MoveTo(Object, HandPictures.Drag(new Vector2(xPos, yPos), Object, null));
    }

    public IEnumerator<Wait> OnAnimComplete()
    {
        yield return Wait.Seconds(0.1f);
        HandPictures.Press(Object, false);
        yield return Wait.Seconds(0.5f);
        Tween.MoveTo(Object, new TweenArgs { X = 0, Y = 0, IsLocal = true, Time = 0.3f, Ease = Ease.Linear });
        yield return Wait.Seconds(0.3f);
        CallLater(nameof(CallHandAnim), 0.5f);
    }

    public void destroyHandAnim() => Destroy(Object);
}

/// <summary>Leads a hand from one cell to another, over and over, also while the game's time stands still.</summary>
public sealed class HandAnim : Component
{
    public SceneObject? hand, block1, block2;

    /// <summary>From a cell to the hand on it, and the hand's way after it has let go.</summary>
    public float xValue, yValue, releaseX, releaseY;

    public void StartHandAnim(SceneObject block1, SceneObject block2, SceneObject hand, float xValue, float yValue, float releaseX, float releaseY)
    {
        (this.block1, this.block2, this.hand) = (block1, block2, hand);
        (this.xValue, this.yValue, this.releaseX, this.releaseY) = (xValue, yValue, releaseX, releaseY);
        StartRoutine(handDragAnim());
    }

    public IEnumerator<Wait> handDragAnim()
    {
        yield return Wait.Seconds(0.5f * Clock.Scale);
        if (hand == null || block1 == null || block2 == null) yield break;
        hand!.LocalPosition = block1!.LocalPosition with { X = block1.LocalPosition.X + xValue, Y = block1.LocalPosition.Y + yValue, Z = -8 };
        Lead(block2!.LocalPosition.X + xValue, block2.LocalPosition.Y + yValue, 1, nameof(handReleaseAnim));
    }

    public void handReleaseAnim()
    {
        if (hand != null) Lead(hand.LocalPosition.X + releaseX, hand.LocalPosition.Y + releaseY, 0.5f, nameof(handDragAnim));
    }

    private void Lead(float x, float y, float time, string next) => Tween.MoveTo(hand!, new TweenArgs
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
