/*
 * Spawns the text box and the ending button of a step under helpRoot and moves the hand that shows
 * a swap. StartHelp starts the three routines by name, and their waits set the order:
 * SetHelpTextBox finds the hand in its box after one frame, and SetHandAnim uses it after 0.3
 * seconds. From then on OnAnimComplete calls CallHandAnim again, until the hand is gone. A tap on
 * the button leads to finishThisHelp.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What a step says, the hand that shows its swap, and the button that ends the lesson.</summary>
public partial class ReadHelp
{
    private const int HandOrder = 2;
    private const string SkipName = "SkipBtn";

    /// <summary>Where the hand drags to, from the sweet that it hangs on.</summary>
    public float xPos, yPos;

    public IEnumerator<Wait> SetHelpTextBox(TextBox Tcontent)
    {
        yield return Wait.Frame;
        if (helpRoot == null || Templates.Load("Prefabs/GamePlay/HelpBox1") is not { } template) yield break;
        var box = template.Spawn(helpRoot);
        helpDialog = box;
        box.LocalPosition = new Vector3(-100, 320, -7.6f);
        var text = box.Require("HelpText");
        text.GetOrAdd<LocaleText_uGUI>();
        text.Require<TextView>().setTextWithID(Tcontent.TextID, false);
        box.AnchoredPosition = Tcontent.BoxPosition.For(OrientationDetector.instance.currentOrientation);
        // The hand belongs to the box just spawned, so if the template fails to load, this step
        // gets no new hand.
        hand = box.Find("handParent");
        Girl_Character.SetHidden(true);
    }

    // ---- The hand ----

    public IEnumerator<Wait> SetHandAnim()
    {
        yield return Wait.Seconds(0.3f);
        if (hand == null) yield break;
        hand!.SetActive(true);
        HandPictures.Prepare(hand, helpDialog == null ? "" : helpDialog.Require<helpBox>().handDownSprite);
        if (isVerDir) HandPictures.Lean(hand);
        if (HandParent != null) hand.SetParent(HandParent);
        // A sideways drag starts at height 0.3 and ends at (0.75, 0.3), so it stays level; a
        // vertical one runs from 0 down to -0.75.
        hand.AnchoredPosition3 = new Vector3(0, isVerDir ? 0 : 0.3f, 0);
        hand.LocalAngle = 0;
        hand.GetOrAdd<SortingGroup>().SortingOrder = HandOrder;
        hand.SetLayer(SceneLayers.Lifted, true);
        (xPos, yPos) = isVerDir ? (0, -0.75f) : (0.75f, 0.3f);
        CallHandAnim();
    }

    public void CallHandAnim()
    {
        if (hand == null) return;
        HandPictures.Press(hand!, true);
        Tween.MoveTo(hand!, HandPictures.Drag(new Vector2(xPos, yPos), Object, hand!.LocalPosition));
    }

    /// <summary>
    /// From the end of one drag to the next press takes 0.1 + 0.5 + 0.3 + 0.5 = 1.4 seconds. The
    /// step may end during a wait, so the hand is checked again before it is touched.
    /// </summary>
    public IEnumerator<Wait> OnAnimComplete(Vector3 startPos)
    {
        yield return Wait.Seconds(0.1f);
        if (hand == null) yield break;
        HandPictures.Press(hand!, false);
        yield return Wait.Seconds(0.5f);
        if (hand == null) yield break;
        Tween.MoveTo(hand!, new TweenArgs { X = startPos.X, Y = startPos.Y, IsLocal = true, Time = 0.3f, Ease = Ease.Linear });
        yield return Wait.Seconds(0.3f);
        CallLater(nameof(CallHandAnim), 0.5f);
    }

    // ---- The button ----

    public IEnumerator<Wait> GenerateSkipBtn(MyPosition pos)
    {
        yield return Wait.Seconds(0.1f);
        if (helpRoot == null || Templates.Load("Prefabs/GamePlay/btnSkip") is not { } template) yield break;
        // Spawned inactive, so that label and position are set before the button shows.
        var button = template.Spawn(helpRoot, active: false);
        okBtn = button;
        button.Name = SkipName;
        if (isHintLevel) button.Require("btnTxt").Require<LocaleText_uGUI>().txtID = "ok";
        button.AnchoredPosition3 = new Vector3(0, -495, -210);
        button.AnchoredPosition = pos.For(OrientationDetector.instance.currentOrientation);
        button.SetActive(true);
    }

    public void OnTouchUpEvent(Touch pos)
    {
        // With another screen on top of the stack, or the input shut, the tap is not for this
        // button.
        if (okBtn == null || !InputController.canInput || StackManager.instance.PeekScreenName() != ScreenNames.GamePlay) return;
        var hit = HitArea.At(pos.Position, 1 << SceneLayers.Flight);
        if (hit == null || hit.Object.Name != SkipName) return;
        okBtn!.DoScale(0.9f, 0.1f).SetLoops(2, LoopKind.PingPong);
        GameUIController.instance.OnButtonTap(okBtn, GameUIController.ButtonTypes.green_button_type_2, true);
        // The 0.5 seconds outlast the 0.3 until finishThisHelp, which keeps a second tap out of
        // the gap.
        InputController.instance.DisableInputForDelay(0.5f);
        CallLater(nameof(finishThisHelp), 0.3f);
    }

    // ---- Another layout ----

    public void OnOrientationChangedEvent(int orientation)
    {
        if (CurrentStep is null) return;
        if (helpDialog != null) helpDialog.AnchoredPosition = CurrentStep._TextBox.BoxPosition.For(orientation);
        if (okBtn != null) okBtn.AnchoredPosition = CurrentStep.SkpiButtonPossition.For(orientation);
    }

    /// <summary>The window may have another shape when the player comes back.</summary>
    public void CallFromPause(bool IsPaused)
    {
        // Only a change counts: PauseCalled starts false, so a resume without a pause before it
        // does nothing.
        if (IsPaused == PauseCalled) return;
        PauseCalled = IsPaused;
        if (!IsPaused && Board != null) OnOrientationChangedEvent(OrientationDetector.instance.currentOrientation);
    }
}
