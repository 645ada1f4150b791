using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows what a step of a lesson says, and the button that ends the whole lesson. It is on the object that holds the
/// lesson, and goes with it.
/// </summary>
public sealed class LessonBox : Component
{
    private const float ButtonDelay = 0.1f;

    /// <summary>Seconds without input after a tap on the button.</summary>
    private const float TimeWithoutInput = 0.5f;

    /// <summary>The player has tapped the button: the lesson has to end.</summary>
    internal event Action? Skipped;

    private LessonStep? step;

    private SceneObject? textBox;

    /// <summary>In a step that only tells something it reads "OK".</summary>
    internal SceneObject? SkipButton { get; private set; }

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += Place;
        Touches.Up += OnTouchUp;
    }

    protected override void OnDisable()
    {
        OrientationDetector.OnOrientationChanged -= Place;
        Touches.Up -= OnTouchUp;
    }

    /// <param name="hand">Comes out of the text box.</param>
    internal void Show(LessonStep shownStep, LessonHand hand)
    {
        step = shownStep;
        if (step.HasTextBox)
            StartRoutine(ShowText(step.TextBox.TextId, hand));
        if (step.HasSkipButton)
            CallLater(nameof(ShowSkipButton), ButtonDelay);
    }

    private IEnumerator<Wait> ShowText(string textId, LessonHand hand)
    {
        // The screen begins to darken first.
        yield return Wait.Frame;
        textBox = Templates.Load("Prefabs/GamePlay/HelpBox1")?.Spawn(Object);
        if (textBox == null)
            yield break;
        var text = textBox.Require("HelpText");
        // If the player changes the language, this label shows the text in it.
        text.GetOrAdd<LocaleLabel>();
        text.Require<TextView>().SetTextById(textId);
        Place(OrientationDetector.Instance.CurrentOrientation);
        hand.FindIn(textBox);
        GirlCharacter.SetHidden(true);
    }

    public void ShowSkipButton()
    {
        SkipButton = Templates.Load("Prefabs/GamePlay/btnSkip")?.Spawn(Object, active: false);
        if (SkipButton == null)
            return;
        if (step!.IsHint)
            SkipButton.Require("btnTxt").Require<LocaleLabel>().TextId = "ok";
        Place(OrientationDetector.Instance.CurrentOrientation);
        SkipButton.SetActive(true);
    }

    /// <summary>Called again when the window gets another shape.</summary>
    private void Place(Orientation orientation)
    {
        if (textBox != null)
            textBox.AnchoredPosition = step!.TextBox.Place.For(orientation);
        if (SkipButton != null)
            SkipButton.AnchoredPosition = step!.SkipButtonPlace.For(orientation);
    }

    // ---- A tap on the button ----

    private void OnTouchUp(Touch touch)
    {
        const float tappedScale = 0.9f,
            shrinkTime = 0.1f;
        var takesTap = InputController.IsInputEnabled && ScreenStack.Instance.PeekScreenName() == ScreenNames.Level;
        if (!takesTap || SkipButton == null || !IsOnSkipButton(touch))
            return;
        SkipButton.DoScale(tappedScale, shrinkTime).SetLoops(2, LoopKind.PingPong);
        GameUIController.Instance.PlayTapSound(SkipButton);
        InputController.Instance.DisableInputFor(TimeWithoutInput);
        Skipped?.Invoke();
    }

    /// <summary>The button has a <see cref="HitArea"/>, as the cells of the board have.</summary>
    private bool IsOnSkipButton(Touch touch)
    {
        const int layersToSearch = 1 << SceneLayers.Flight;
        var hit = HitArea.At(touch.Position, layersToSearch);
        return hit != null && hit.Object == SkipButton;
    }
}
