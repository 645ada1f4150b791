using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The ways out of the offer to play on that don't take it: the player gives the level up, looks at the board first, or
/// visits another window.
/// </summary>
public sealed partial class RescueScreen
{
    // ---- Giving up ----

    /// <summary>Played for each event that bursts.</summary>
    [Names(NameOf.Sound)]
    public string PuffSound = "";

    public void OnCloseButtonPress(Button button)
    {
        if (IsAnswered || !ButtonTaps.TryTap(button, inputPause: null))
            return;
        answer = Answer.Decided;
        StartRoutine(GiveUp());
    }

    /// <summary>What the player loses with this level bursts, one after the other. Then the window closes.</summary>
    public IEnumerator<Wait> GiveUp()
    {
        const float untilStripHasSunk = RescueLayout.TimeUntilSunk + 0.4f;
        if (HasEvents)
        {
            this.SetAllUsable(false);
            foreach (var wait in EventBursts.Play(EventRows, () => Object.PlaySound(PuffSound)))
                yield return wait;
            layout?.SinkStrip();
            yield return Wait.Seconds(untilStripHasSunk);
        }

        OnClose();
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);

    // ---- Stepping aside ----

    /// <summary>For a look at the board. A tap there brings the offer back.</summary>
    public void OnMinimizeButtonPress(Button button)
    {
        if (IsAnswered || !ButtonTaps.TryTap(button, inputPause: 1))
            return;
        answer = Answer.Postponed;
        CallLater(nameof(Minimize), ShortPause);
    }

    public void Minimize()
    {
        // Whoever hears that a window has closed knows it by its name. As the offer isn't over, it closes under
        // another.
        Object.Name = MinimizedRescue.ScreenName;
        ScreenStack.Instance.Close(Object);
        ScreenStack.Instance.OpenScreen(MinimizedRescue.ScreenName);
        GirlCharacter.SetHidden(false);
    }

    /// <summary>
    /// For the shop, the wheel or a notice. The offer comes back once they have closed, unless the wheel has rescued
    /// the level.
    /// </summary>
    private static void StepAsideForWindow() =>
        ScreenStack.Instance.SuspendTopWindow(
            () =>
            {
                if (Board.Instance != null)
                    Screen.Rescue.Open();
            },
            () => Screen.Rescue.IsAnswered
        );
}
