using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Answers taps on the bar of powers. A tapped power is armed: its button shines until the player has chosen a cell for
/// it.
/// </summary>
public partial class LevelScreen
{
    private const float TapTime = 0.5f,
        ShineTime = 0.2f;

    /// <summary>The rays of a shining button turn by so many degrees in so many seconds, again and again.</summary>
    private const float RaysTurn = -1800,
        RaysTime = 10;

    /// <summary>Parts of a shining button, as the screen's template calls them.</summary>
    private const string Rays = "Image-rays",
        Dots = "Image-dots";

    /// <summary>The card that explains the armed power.</summary>
    public SceneObject? ArmedPowerCard;

    public void OnPowerSelected(Button button)
    {
        var board = Board.Instance;
        if (LevelController.Instance == null || board == null)
            return;
        var id = PowerOf(button);
        if (!HearsTapOn(id, board))
            return;
        var offersClip = button.Object.Find(VideoBadge) is { ActiveSelf: true };
        if (offersClip)
        {
            RequestVideoAd(button, AdMobController.AdPlacement.FreePower, id);
            return;
        }

        FirebaseController.Instance.LogForCrashReport($"{ScreenStack.Instance.PeekScreenName()}_{button.Object.Name}");
        powerReminder.Stop();
        GameUIController.Instance.Object.PlaySound(GameUIController.Instance.RoundButtonSound);
        board.PowerUse.TriggerPower(id);
        if (InputController.IsInputEnabled)
            InputController.Instance.DisableInputFor(TapTime);
    }

    /// <summary>The button of power 3 is called "Power-3".</summary>
    private static int PowerOf(Button button)
    {
        var name = button.Object.Name;
        return name[(name.IndexOf('-') + 1)..].ToIntOrDefault(0);
    }

    private bool HearsTapOn(int id, Board board)
    {
        // A second tap on the armed power puts it back. Until then the others do nothing.
        var isOtherInUse = IsPowerInUse && id != board.PowerUse.ArmedPower;
        if (isOtherInUse)
            return false;
        // A lesson shuts everything but the power that it teaches.
        if (id == board.TaughtPower)
            return true;
        var hasPlayerTheBoard = InputController.IsInputEnabled && CloudWait.AllowsTouch && board.AcceptsMoves;
        return hasPlayerTheBoard && HasOpened && !IsHelpOpen && IsUnlocked(id);
    }

    /// <summary>A lesson begins to teach a power, which stays unlocked from now on.</summary>
    /// <returns>Its button; null if the bar has none.</returns>
    internal SceneObject? Teach(int id)
    {
        Settings.SetInt(PowerStatus.Key(id), 1);
        ShowPowerCount(id);
        ShowPowerPanel();
        return ButtonOf(id);
    }

    /// <summary>
    /// The player has tapped a power and now chooses a cell: its button shines, and a card explains it.
    /// </summary>
    internal void ShowArmed(int id)
    {
        // A power that is taught cannot be put back: the lesson's hand says what to tap.
        Shine(ButtonOf(id), true, canBePutBack: Board.Instance!.TaughtPower != id);
        if (ArmedPowerCard != null)
            ArmedPowerCard.Require<PowerCard>().Explain(id);
    }

    internal void HideArmed()
    {
        foreach (var id in BarPowers)
            Shine(ButtonOf(id), false);
        if (ArmedPowerCard != null && ArmedPowerCard.ActiveInTree)
            ArmedPowerCard.Require<PowerCard>().SlideOut();
    }

    /// <param name="canBePutBack">The button says that another tap puts the power back.</param>
    internal static void Shine(SceneObject? button, bool shines, bool canBePutBack = false)
    {
        if (button == null || button.Find(Rays) is not { } rays)
            return;
        button.ShowPart(Dots, shines);
        button.ShowPart("put-back", canBePutBack);
        if (shines)
        {
            Tween.Stop(rays);
            rays.FadeIn(ShineTime);
            rays.DoLocalRotate(RaysTurn, RaysTime, wholeTurn: true).SetEase(Ease.Linear).SetLoops(-1);
        }
        else if (rays.ActiveSelf)
        {
            rays.GetOrAdd<GroupAlpha>()
                .DoFade(0, ShineTime)
                .OnComplete(() =>
                {
                    Tween.Stop(rays);
                    rays.SetActive(false);
                });
        }
    }
}
