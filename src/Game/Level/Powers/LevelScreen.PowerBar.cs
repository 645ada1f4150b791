using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The bar of powers at the edge of the screen: shows which ones a level offers and how many there are, and answers
/// taps on them.
/// </summary>
public partial class LevelScreen
{
    private const float TapTime = 0.5f,
        PulseDelay = 2,
        PulseTime = 3,
        PulsePause = 5,
        ShineTime = 0.2f;

    /// <summary>Parts of a power's button, as the screen's template calls them.</summary>
    private const string Rays = "Image-rays",
        Dots = "Image-dots",
        CountOfPower = "power-count-bg/count";

    /// <summary>The card that explains the armed power.</summary>
    public SceneObject? ArmedPowerCard;

    /// <summary>All powers of the bar.</summary>
    public List<int> BarPowers { get; } =
    [.. Power.All.Where(power => power.IsInBar is not null).Select(power => power.Id)];

    /// <summary>The button that draws attention to a power of use; null while none does.</summary>
    private SceneObject? pulsingButton;

    /// <summary>Fills the bar with the powers that help with the goals of the level.</summary>
    private void OfferPowers()
    {
        var board = Board.Instance!;
        foreach (var power in Power.All)
        {
            if (power.IsInBar is not { } isInBar)
                continue;
            var isShown = isInBar(board);
            ShowPower(power.Id, isShown);
            // Any other power is unlocked by reaching a certain level.
            if (isShown && power.Id == PowerIds.WateringCan)
                Settings.SetInt(PowerStatus.Key(power.Id), 1);
        }

        ShowPowerCounts();
    }

    private void EmptyPowerBar()
    {
        StopPulse();
        foreach (var id in BarPowers)
        {
            ShowPower(id, false);
            Shine(ButtonOf(id), false);
        }

        Show(ArmedPowerCard, false);
    }

    private void ShowPower(int id, bool shown)
    {
        if (ButtonOf(id) is { } button)
            button.SetActive(shown);
    }

    /// <summary>The shop has sold something. A bundle may hold powers.</summary>
    public static void Bought(BoughtProduct purchase)
    {
        if (purchase.Product.IsBundle && Instance != null && Instance.IsLevelRunning)
            Instance.ShowPowerCounts();
    }

    public void ShowPowerCounts()
    {
        foreach (var id in BarPowers)
            ShowPowerCount(id);
    }

    public void ShowUnlockedPowers()
    {
        foreach (var id in BarPowers)
        {
            if (ButtonOf(id) is not { } button)
                continue;
            button.ShowPart("power-lock", !IsUnlocked(id));
            button.ShowPart("power-img", IsUnlocked(id));
        }

        var last = ButtonOf(IsUnlocked(PowerIds.RocketBox) ? PowerIds.FillTray : PowerIds.RocketBox);
        if (last != null)
            last.SetLastSibling();
    }

    /// <summary>Shows on its button how many of a power the player has.</summary>
    /// <param name="isFromPurchase">The player has just bought some: the new number comes a moment later, with a
    /// sparkle.</param>
    /// <param name="isFromVideo">If none is left, the button offers a clip that brings one, and not the shop.</param>
    public void ShowPowerCount(int powerId, bool isFromPurchase = false, bool isFromVideo = false)
    {
        if (ButtonOf(powerId) is not { } button)
            return;
        if (isFromPurchase && !isFromVideo)
        {
            StartRoutine(ShowBoughtPower(powerId));
            return;
        }

        var isOpen = IsUnlocked(powerId);
        // An armed power is still in the stock, but the player sees it as taken.
        var isArmed =
            Board.Instance != null
            && Board.Instance!.PowerUse.ArmedPower == powerId
            && Board.Instance!.TaughtPower != powerId;
        var count = UserProfile.Instance.GetPowerCount(powerId) - (isArmed ? 1 : 0);
        button.ShowPart("power-lock", !isOpen);
        button.ShowPart("power-img", isOpen);
        button.ShowPart("power-count-bg", isOpen && count > 0);
        button.ShowPart("power-count-plus", isOpen && count < 1 && !isFromVideo);
        button.ShowPart(VideoBadge, isOpen && count < 1 && isFromVideo);
        if (button.Find(CountOfPower) is { } label)
            label.Require<TextView>().Text = count.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Waits until the shop has gone.</summary>
    public IEnumerator<Wait> ShowBoughtPower(int powerId)
    {
        yield return Wait.Seconds(0.8f);
        ShowPowerCount(powerId);
        if (ButtonOf(powerId) is { } button && button.Find(CountOfPower) is { } label)
            Sparkle(label);
    }

    private static void Sparkle(SceneObject part)
    {
        if (part != null)
            ParticleSpawner.ParticlePool.Spawn("power_purchase_ingame", part, part.Position);
    }

    // ---- Taps ----

    public void OnPowerSelected(Button button)
    {
        var (level, board) = (LevelController.Instance, Board.Instance);
        if (level == null || board == null)
            return;
        // The button is called "Power-3".
        var id = button.Object.Name[(button.Object.Name.IndexOf('-') + 1)..].ToIntOrDefault(0);
        // A lesson shuts everything but the power that it teaches.
        var isTaught = id == board.TaughtPower;
        if (!isTaught && !(IsUnlocked(id) && HearsPowerTaps(board)))
            return;
        var isOtherInUse = IsPowerInUse && id != board.PowerUse.ArmedPower;
        if (isOtherInUse)
            return;
        if (button.Object.Find(VideoBadge) is { ActiveSelf: true })
        {
            RequestVideoAd(button, AdMobController.AdPlacement.FreePower, id);
            return;
        }

        FirebaseController.Instance.LogForCrashReport($"{ScreenStack.Instance.PeekScreenName()}_{button.Object.Name}");
        StopPulse();
        GameUIController.Instance.Object.PlaySound(GameUIController.Instance.RoundButtonSound);
        board.PowerUse.TriggerPower(id);
        if (InputController.IsInputEnabled)
            InputController.Instance.DisableInputFor(TapTime);
    }

    private bool HearsPowerTaps(Board board) =>
        InputController.IsInputEnabled && CloudGateway.AllowsTouch && HasOpened && !IsHelpOpen && board.AcceptsMoves;

    /// <summary>A lesson begins to teach a power, which stays unlocked from now on.</summary>
    /// <returns>Its button; null if the bar has none.</returns>
    internal SceneObject? Teach(int id)
    {
        Settings.SetInt(PowerStatus.Key(id), 1);
        ShowPowerCount(id);
        ShowPowerPanel();
        return ButtonOf(id);
    }

    // ---- The armed power ----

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

    private static void Shine(SceneObject? button, bool shines, bool canBePutBack = false)
    {
        if (button == null || button.Find(Rays) is not { } rays)
            return;
        button.ShowPart(Dots, shines);
        button.ShowPart("put-back", canBePutBack);
        if (shines)
        {
            Tween.Stop(rays);
            rays.FadeIn(ShineTime);
            rays.DoLocalRotate(-1800, 10, wholeTurn: true).SetEase(Ease.Linear).SetLoops(-1);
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

    // ---- A hint when moves run low ----

    /// <summary>Lets the button of a power that would help shine now and then, until the player uses one.</summary>
    public IEnumerator<Wait> PulseUsefulPower()
    {
        while (MayPulse)
        {
            yield return Wait.Seconds(PulseDelay);
            var owned = BarPowers.FindAll(id =>
                IsUnlocked(id) && UserProfile.Instance.GetPowerCount(id) > 0 && ButtonOf(id) is { ActiveInTree: true }
            );
            if (owned.Count == 0 || !MayPulse)
                yield break;
            // There is nothing to use them on, but the next moves may bring it.
            if (owned.FindAll(Board.Instance!.PowerUse.IsOfUse) is not { Count: > 0 } usable)
                continue;
            pulsingButton = ButtonOf(Chance.Pick(usable));
            Shine(pulsingButton, true);
            yield return Wait.Seconds(PulseTime);
            Shine(pulsingButton, false);
            pulsingButton = null;
            yield return Wait.Seconds(PulsePause);
        }
    }

    private bool MayPulse =>
        !IsPowerInUse
        && Board.Instance != null
        && !Board.Instance.IsWon
        && MovesText != null
        && MovesText.Text.ToIntOrDefault(0) is >= 1 and <= MovesForPowerHint;

    private void StopPulse()
    {
        StopRoutine(nameof(PulseUsefulPower));
        Shine(pulsingButton, false);
        pulsingButton = null;
    }

    // ---- What there is ----

    public SceneObject? ButtonOf(int id) =>
        PowerPanelBottom == null ? null : PowerPanelBottom.Find("Power-" + id.ToString(CultureInfo.InvariantCulture));

    private static bool IsUnlocked(int id) => Settings.GetInt(PowerStatus.Key(id)) != 0;
}
