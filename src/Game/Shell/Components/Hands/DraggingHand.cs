using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Hangs a hand on an object and shows over and over where the player can drag it. There is one such hand at a time.
/// </summary>
public sealed class DraggingHand : Component
{
    /// <summary>
    /// The hand's template is as large as an interface element. Objects of the board have units of their own.
    /// </summary>
    private const float ScaleOnBoard = 0.01136f;

    public static DraggingHand? Instance;

    /// <summary>The hand while it presses.</summary>
    public string HandDownSprite = "";

    /// <summary>The way to drag, in the object's own units.</summary>
    public float DragX,
        DragY;

    protected override void OnCreate()
    {
        if (Instance != null && Instance != this)
            Destroy(Object);
        else
            Instance = this;
    }

    /// <param name="x">The way to drag. If it is 0, and <paramref name="y"/> too, the hand only points at the
    /// object.</param>
    /// <param name="y">The way up.</param>
    /// <param name="removeTime">Seconds after which a hand that only points goes.</param>
    public void StartDragging(SceneObject piece, float x, float y, float removeTime)
    {
        Object.SetActive(true);
        Object.SetParent(piece);
        Object.AnchoredPosition3 = Vector3.Zero;
        Object.LocalScale = new Vector3(ScaleOnBoard);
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

    /// <summary>Called by its name when a drag has ended; see <see cref="HandPictures.Drag"/>.</summary>
    public IEnumerator<Wait> ReturnHand()
    {
        yield return Wait.Seconds(0.1f);
        HandPictures.Press(Object, false);
        yield return Wait.Seconds(0.5f);
        Tween.MoveTo(
            Object,
            new TweenArgs
            {
                X = 0,
                Y = 0,
                IsLocal = true,
                Time = 0.3f,
                Ease = Ease.Linear,
            }
        );
        yield return Wait.Seconds(0.3f);
        CallLater(nameof(Drag), 0.5f);
    }

    public void DestroyHand() => Destroy(Object);
}
