using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows what a step of a lesson says, the hand that shows its swap, and the button that ends the lesson.
/// </summary>
public partial class LessonRunner
{
    /// <summary>Sorting order of the hand: above the text and the bright sweets.</summary>
    private const int HandOrder = 2;

    /// <summary>Name of the button, by which a touch finds it.</summary>
    private const string SkipName = "SkipBtn";

    /// <summary>How far the hand drags a sweet, in the measure of the board.</summary>
    private Vector2 DragWay => isVertical ? new Vector2(0, -0.75f) : new Vector2(0.75f, 0.3f);

    public IEnumerator<Wait> ShowTextBox(LessonText content)
    {
        yield return Wait.Frame;
        if (lessonRoot == null || Templates.Load("Prefabs/GamePlay/HelpBox1") is not { } template)
            yield break;
        var box = template.Spawn(lessonRoot);
        textBox = box;
        box.LocalPosition = box.LocalPosition with { Z = -7.6f };
        var text = box.Require("HelpText");
        text.GetOrAdd<LocaleLabel>();
        text.Require<TextView>().SetTextById(content.TextID);
        box.AnchoredPosition = content.BoxPosition.For(OrientationDetector.Instance.CurrentOrientation);
        Hand = box.Find("handParent");
        GirlCharacter.SetHidden(true);
    }

    // ---- The hand ----

    /// <summary>Takes the hand out of the text box and lets it show the swap, again and again.</summary>
    public IEnumerator<Wait> ShowHand()
    {
        yield return Wait.Seconds(0.3f);
        if (Hand == null)
            yield break;
        Hand!.SetActive(true);
        HandPictures.Prepare(Hand, textBox == null ? "" : textBox.Require<LessonTextBox>().HandDownSprite);
        if (isVertical)
            HandPictures.Lean(Hand);
        if (handParent != null)
            Hand.SetParent(handParent);
        Hand.AnchoredPosition3 = new Vector3(0, isVertical ? 0 : 0.3f, 0);
        Hand.LocalAngle = 0;
        Hand.GetOrAdd<SortingGroup>().SortingOrder = HandOrder;
        Hand.SetLayer(SceneLayers.Lifted, withChildren: true);
        MoveHand();
    }

    public void MoveHand()
    {
        if (Hand == null)
            return;
        HandPictures.Press(Hand!, true);
        Tween.MoveTo(Hand!, HandPictures.Drag(DragWay, Object, Hand!.LocalPosition));
    }

    /// <summary>The hand has shown the swap: goes back to where it began.</summary>
    public IEnumerator<Wait> ReturnHand(Vector3 startPosition)
    {
        yield return Wait.Seconds(0.1f);
        if (Hand == null)
            yield break;
        HandPictures.Press(Hand!, false);
        yield return Wait.Seconds(0.5f);
        if (Hand == null)
            yield break;
        Tween.MoveTo(
            Hand!,
            new TweenArgs
            {
                X = startPosition.X,
                Y = startPosition.Y,
                IsLocal = true,
                Time = 0.3f,
                Ease = Ease.Linear,
            }
        );
        yield return Wait.Seconds(0.3f);
        CallLater(nameof(MoveHand), 0.5f);
    }

    // ---- The button that ends the lesson ----

    public IEnumerator<Wait> AddSkipButton(OrientedPlace place)
    {
        yield return Wait.Seconds(0.1f);
        if (lessonRoot == null || Templates.Load("Prefabs/GamePlay/btnSkip") is not { } template)
            yield break;
        var button = template.Spawn(lessonRoot, active: false);
        OkButton = button;
        button.Name = SkipName;
        if (CurrentStep is { isHint: true })
            button.Require("btnTxt").Require<LocaleLabel>().TextId = "ok";
        button.AnchoredPosition3 = new Vector3(place.For(OrientationDetector.Instance.CurrentOrientation), -210);
        button.SetActive(true);
    }

    public void OnTouchUp(Touch touch)
    {
        if (
            OkButton == null
            || !InputController.IsInputEnabled
            || ScreenStack.Instance.PeekScreenName() != ScreenNames.Level
        )
            return;
        var hit = HitArea.At(touch.Position, 1 << SceneLayers.Flight);
        if (hit == null || hit.Object.Name != SkipName)
            return;
        OkButton!.DoScale(0.9f, 0.1f).SetLoops(2, LoopKind.PingPong);
        GameUIController.Instance.OnButtonTap(OkButton);
        InputController.Instance.DisableInputFor(0.5f);
        CallLater(nameof(FinishLesson), 0.3f);
    }

    // ---- Another shape of the window ----

    private bool wasPaused;

    public void OnOrientationChanged(int orientation)
    {
        if (CurrentStep is null)
            return;
        if (textBox != null)
            textBox.AnchoredPosition = CurrentStep._TextBox.BoxPosition.For(orientation);
        if (OkButton != null)
            OkButton.AnchoredPosition = CurrentStep.SkpiButtonPossition.For(orientation);
    }

    /// <summary>The player has left the game or comes back. The window may have another shape then.</summary>
    public void OnPauseChanged(bool isPaused)
    {
        if (isPaused == wasPaused)
            return;
        wasPaused = isPaused;
        if (!isPaused && Board != null)
            OnOrientationChanged(OrientationDetector.Instance.CurrentOrientation);
    }
}
