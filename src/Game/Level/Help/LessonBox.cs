using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows what a step of a lesson says, and the button that ends the whole lesson.</summary>
/// <param name="root">The object that holds the lesson. It may be gone before the step is shown.</param>
internal sealed class LessonBox(SceneObject root)
{
    /// <summary>Name of <see cref="SkipButton"/>, by which a touch finds it.</summary>
    private const string SkipName = "SkipBtn";

    /// <summary>Depths that bring both in front of the darkness.</summary>
    private const float TextBoxDepth = -7.6f,
        ButtonDepth = -210;

    private const float ButtonDelay = 0.1f;

    private SceneObject? textBox;

    /// <summary>In a step that only tells something it reads "OK".</summary>
    internal SceneObject? SkipButton { get; private set; }

    private static int Orientation => OrientationDetector.Instance.CurrentOrientation;

    /// <param name="hand">Comes out of the text box.</param>
    internal IEnumerator<Wait> ShowText(LessonText content, LessonHand hand)
    {
        yield return Wait.Frame;
        if (root == null || Templates.Load("Prefabs/GamePlay/HelpBox1") is not { } template)
            yield break;
        var box = template.Spawn(root);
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
        if (root == null || Templates.Load("Prefabs/GamePlay/btnSkip") is not { } template)
            yield break;
        var button = template.Spawn(root, active: false);
        SkipButton = button;
        button.Name = SkipName;
        if (step.IsHint)
            button.Require("btnTxt").Require<LocaleLabel>().TextId = "ok";
        button.AnchoredPosition3 = new Vector3(step.SkipButtonPlace.For(Orientation), ButtonDepth);
        button.SetActive(true);
    }

    /// <summary>The window has another shape: text and button move to their other places.</summary>
    internal void PlaceParts(LessonStep step)
    {
        if (textBox != null)
            textBox.AnchoredPosition = step.TextBox.Place.For(Orientation);
        if (SkipButton != null)
            SkipButton.AnchoredPosition = step.SkipButtonPlace.For(Orientation);
    }

    internal bool IsOnSkipButton(Touch touch)
    {
        const int layersToSearch = 1 << SceneLayers.Flight;
        if (SkipButton == null)
            return false;
        var hit = HitArea.At(touch.Position, layersToSearch);
        return hit != null && hit.Object.Name == SkipName;
    }

    /// <summary>The player has tapped the button: it shrinks, and grows again.</summary>
    internal void ShowTap()
    {
        const float tappedScale = 0.9f,
            shrinkTime = 0.1f;
        SkipButton!.DoScale(tappedScale, shrinkTime).SetLoops(2, LoopKind.PingPong);
        GameUIController.Instance.OnButtonTap(SkipButton);
    }
}
