using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows what a step of a lesson says, and the button that ends the lesson. Both move when the window gets another
/// shape.
/// </summary>
public partial class LessonRunner
{
    /// <summary>Name of <see cref="SkipButton"/>, by which a touch finds it.</summary>
    private const string SkipName = "SkipBtn";

    /// <summary>Depths that bring both in front of the darkness.</summary>
    private const float TextBoxDepth = -7.6f,
        ButtonDepth = -210;

    /// <summary>
    /// Seconds until the button appears; after a tap on it, until the input opens again, and until the lesson ends.
    /// </summary>
    private const float ButtonDelay = 0.1f,
        TimeWithoutInput = 0.5f,
        TimeUntilEnd = 0.3f;

    /// <summary>A tapped button shrinks to this part of its size, and grows again.</summary>
    private const float TappedScale = 0.9f,
        ShrinkTime = 0.1f;

    private SceneObject? textBox;

    /// <summary>Ends the whole lesson. In a step that only tells something it reads "OK".</summary>
    internal SceneObject? SkipButton { get; private set; }

    private static int Orientation => OrientationDetector.Instance.CurrentOrientation;

    public IEnumerator<Wait> ShowTextBox(LessonText content)
    {
        yield return Wait.Frame;
        if (lessonRoot == null || Templates.Load("Prefabs/GamePlay/HelpBox1") is not { } template)
            yield break;
        var box = template.Spawn(lessonRoot);
        textBox = box;
        box.LocalPosition = box.LocalPosition with { Z = TextBoxDepth };
        var text = box.Require("HelpText");
        text.GetOrAdd<LocaleLabel>();
        text.Require<TextView>().SetTextById(content.TextId);
        box.AnchoredPosition = content.Place.For(Orientation);
        Hand = box.Find("handParent");
        GirlCharacter.SetHidden(true);
    }

    // ---- The button that ends the lesson ----

    public IEnumerator<Wait> AddSkipButton(OrientedPlace place)
    {
        yield return Wait.Seconds(ButtonDelay);
        if (lessonRoot == null || Templates.Load("Prefabs/GamePlay/btnSkip") is not { } template)
            yield break;
        var button = template.Spawn(lessonRoot, active: false);
        SkipButton = button;
        button.Name = SkipName;
        if (CurrentStep is { IsHint: true })
            button.Require("btnTxt").Require<LocaleLabel>().TextId = "ok";
        button.AnchoredPosition3 = new Vector3(place.For(Orientation), ButtonDepth);
        button.SetActive(true);
    }

    public void OnTouchUp(Touch touch)
    {
        if (SkipButton == null || !InputController.IsInputEnabled)
            return;
        if (ScreenStack.Instance.PeekScreenName() != ScreenNames.Level)
            return;
        if (!IsOnSkipButton(touch))
            return;

        SkipButton.DoScale(TappedScale, ShrinkTime).SetLoops(2, LoopKind.PingPong);
        GameUIController.Instance.OnButtonTap(SkipButton);
        InputController.Instance.DisableInputFor(TimeWithoutInput);
        CallLater(nameof(FinishLesson), TimeUntilEnd);
    }

    private static bool IsOnSkipButton(Touch touch)
    {
        const int layersToSearch = 1 << SceneLayers.Flight;
        var hit = HitArea.At(touch.Position, layersToSearch);
        return hit != null && hit.Object.Name == SkipName;
    }

    // ---- Another shape of the window ----

    private bool wasPaused;

    public void OnOrientationChanged(int orientation)
    {
        if (CurrentStep is null)
            return;
        if (textBox != null)
            textBox.AnchoredPosition = CurrentStep.TextBox.Place.For(orientation);
        if (SkipButton != null)
            SkipButton.AnchoredPosition = CurrentStep.SkipButtonPlace.For(orientation);
    }

    /// <summary>The player has left the game or comes back. The window may have another shape then.</summary>
    public void OnPauseChanged(bool isPaused)
    {
        if (isPaused == wasPaused)
            return;
        wasPaused = isPaused;
        if (!isPaused && Board != null)
            OnOrientationChanged(Orientation);
    }
}
