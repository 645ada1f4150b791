using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows what a step of a lesson says, and the button that ends the whole lesson. It is on the object that holds the
/// lesson, and goes with it.
/// </summary>
public sealed class LessonBox : Component
{
    /// <summary>Name of <see cref="SkipButton"/>, by which a touch finds it.</summary>
    private const string SkipName = "SkipBtn";

    /// <summary>Depths that bring both in front of the darkness.</summary>
    private const float TextBoxDepth = -7.6f,
        ButtonDepth = -210;

    private const float ButtonDelay = 0.1f;

    /// <summary>Seconds from a tap on the button until the lesson ends, and until the input opens again.</summary>
    private const float SkipDelay = 0.3f,
        TimeWithoutInput = 0.5f;

    /// <summary>Set by the lesson, as soon as this box has been made.</summary>
    internal LessonRunner Runner = null!;

    private SceneObject? textBox;

    /// <summary>The player has left the game.</summary>
    private bool isPaused;

    /// <summary>In a step that only tells something it reads "OK".</summary>
    internal SceneObject? SkipButton { get; private set; }

    private static int Orientation => OrientationDetector.Instance.CurrentOrientation;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        OrientationDetector.OnAppPauseChanged += OnPauseChanged;
        Touches.Up += OnTouchUp;
    }

    protected override void OnDisable()
    {
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
        OrientationDetector.OnAppPauseChanged -= OnPauseChanged;
        Touches.Up -= OnTouchUp;
    }

    /// <param name="hand">Comes out of the text box.</param>
    internal IEnumerator<Wait> ShowText(LessonText content, LessonHand hand)
    {
        yield return Wait.Frame;
        if (Object == null || Templates.Load("Prefabs/GamePlay/HelpBox1") is not { } template)
            yield break;
        var box = template.Spawn(Object);
        textBox = box;
        box.LocalPosition = box.LocalPosition with { Z = TextBoxDepth };
        var text = box.Require("HelpText");
        text.GetOrAdd<LocaleLabel>();
        text.Require<TextView>().SetTextById(content.TextId);
        box.AnchoredPosition = content.Place.For(Orientation);
        hand.TakeFrom(box);
        GirlCharacter.SetHidden(true);
    }

    internal IEnumerator<Wait> AddSkipButton(LessonStep step)
    {
        yield return Wait.Seconds(ButtonDelay);
        if (Object == null || Templates.Load("Prefabs/GamePlay/btnSkip") is not { } template)
            yield break;
        var button = template.Spawn(Object, active: false);
        SkipButton = button;
        button.Name = SkipName;
        if (step.IsHint)
            button.Require("btnTxt").Require<LocaleLabel>().TextId = "ok";
        button.AnchoredPosition3 = new Vector3(step.SkipButtonPlace.For(Orientation), ButtonDepth);
        button.SetActive(true);
    }

    // ---- Another shape of the window ----

    private void OnOrientationChanged(int orientation)
    {
        if (Runner.CurrentStep is not { } step)
            return;
        if (textBox != null)
            textBox.AnchoredPosition = step.TextBox.Place.For(orientation);
        if (SkipButton != null)
            SkipButton.AnchoredPosition = step.SkipButtonPlace.For(orientation);
    }

    /// <summary>The player has left the game or comes back. The window may have another shape then.</summary>
    private void OnPauseChanged(bool isPausedNow)
    {
        var hasComeBack = isPaused && !isPausedNow;
        isPaused = isPausedNow;
        if (hasComeBack)
            OnOrientationChanged(Orientation);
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
        Runner.CallLater(nameof(Runner.FinishLesson), SkipDelay);
    }

    private static bool IsOnSkipButton(Touch touch)
    {
        const int layersToSearch = 1 << SceneLayers.Flight;
        var hit = HitArea.At(touch.Position, layersToSearch);
        return hit != null && hit.Object.Name == SkipName;
    }
}
