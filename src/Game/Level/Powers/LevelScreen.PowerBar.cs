using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The bar of powers: which ones a level offers, how many there are, and what a tap on one does.</summary>
public partial class LevelScreen
{
    private const float TapTime = 0.5f, PulseDelay = 2, PulseTime = 3, PulsePause = 5, ShineTime = 0.2f;
    private const string Rays = "Image-rays", Dots = "Image-dots", CountOfPower = "power-count-bg/count";

    /// <summary>The card that explains the armed power.</summary>
    public SceneObject? ArmedPowerCard;

    /// <summary>All powers of the bar.</summary>
    public List<int> BarPowers { get; } = [.. Power.All.Where(power => power.IsInBar is not null).Select(power => power.Id)];

    /// <summary>The rays of the power that pulses.</summary>
    private SceneObject? pulsingRays;

    /// <summary>The goals of the level decide which powers are in the bar.</summary>
    private void OfferPowers()
    {
        var board = Board.Instance!;
        foreach (var power in Power.All)
        {
            if (power.IsInBar is not { } isInBar) continue;
            var isShown = isInBar(board);
            ShowPower(power.Id, isShown);
            // The others open with a level of their own.
            if (isShown && power.Id == PowerIds.WateringCan) Settings.SetInt(PowerStatus.Key(power.Id), 1);
        }

        ShowPowerCounts();
    }

    private void ShowPower(int id, bool shown)
    {
        if (ButtonOf(id) is { } button) button.SetActive(shown);
    }

    public static void Bought(BoughtProduct purchase)
    {
        if (purchase.Product.IsBundle && Instance != null && Instance.IsLevelRunning) Instance.ShowPowerCounts();
    }

    public void ShowPowerCounts()
    {
        foreach (var id in BarPowers) ShowPowerCount(id);
    }

    /// <summary>Shows which powers are unlocked.</summary>
    public void ShowUnlockedPowers()
    {
        foreach (var id in BarPowers)
        {
            if (ButtonOf(id) is not { } button) continue;
            button.ShowPart("power-lock", !IsUnlocked(id));
            button.ShowPart("power-img", IsUnlocked(id));
        }

        var last = ButtonOf(IsUnlocked(PowerIds.RocketBox) ? PowerIds.FillTray : PowerIds.RocketBox);
        if (last != null) last.SetLastSibling();
    }

    /// <param name="isFromPurchase">The new number comes a moment later, with a sparkle.</param>
    /// <param name="isFromVideo">With none left, a clip can bring one.</param>
    public void ShowPowerCount(int powerId, bool isFromPurchase = false, bool isFromVideo = false)
    {
        if (ButtonOf(powerId) is not { } button) return;
        if (isFromPurchase && !isFromVideo)
        {
            StartRoutine(ShowBoughtPower(powerId));
            return;
        }

        var isOpen = IsUnlocked(powerId);
        // The armed one has left the bar, though not the stock.
        var isArmed = Board.Instance != null && Board.Instance!.PowerUse.ArmedPower == powerId && Board.Instance!.TaughtPower != powerId;
        var count = UserProfile.Instance.GetPowerCount(powerId) - (isArmed ? 1 : 0);
        button.ShowPart("power-lock", !isOpen);
        button.ShowPart("power-img", isOpen);
        button.ShowPart("power-count-bg", isOpen && count > 0);
        button.ShowPart("power-count-plus", isOpen && count < 1 && !isFromVideo);
        button.ShowPart(VideoBadge, isOpen && count < 1 && isFromVideo);
        if (button.Find(CountOfPower) is { } label) label.Require<TextView>().Text = count.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>The badge comes with its number, when the shop has gone.</summary>
    public IEnumerator<Wait> ShowBoughtPower(int powerId)
    {
        yield return Wait.Seconds(0.8f);
        ShowPowerCount(powerId);
        if (ButtonOf(powerId) is { } button && button.Find(CountOfPower) is { } label) Sparkle(label);
    }

    private static void Sparkle(SceneObject label)
    {
        if (label != null) ParticleSpawner.ParticlePool.Spawn("power_purchase_ingame", label, label.Position);
    }

    // ---- Taps ----

    public void OnPowerSelected(Button button)
    {
        var (level, board) = (LevelController.Instance, Board.Instance);
        if (level == null || board == null) return;
        var id = button.Object.Name[(button.Object.Name.IndexOf('-') + 1)..].ToIntOrDefault(0);
        var isTaught = id == board.TaughtPower;
        if (!isTaught && (!InputController.IsInputEnabled || !CloudGateway.AllowsTouch || !HasOpened || IsHelpOpen || !board.AcceptsMoves)) return;
        if ((IsPowerInUse && id != board.PowerUse.ArmedPower) || (!isTaught && !IsUnlocked(id))) return;
        if (button.Object.Find(VideoBadge) is { ActiveSelf: true })
        {
            RequestVideoAd(button, AdMobController.AdPlacement.FreePower, id);
            return;
        }

        FirebaseController.Instance.LogForCrashReport($"{ScreenStack.Instance.PeekScreenName()}_{button.Object.Name}");
        StopPulse();
        GameUIController.Instance.Object.PlaySound(GameUIController.Instance.RoundButtonSound);
        board.PowerUse.TriggerPower(id);
        if (InputController.IsInputEnabled) InputController.Instance.DisableInputFor(TapTime);
    }

    /// <summary>A lesson offers a power: it is open from now on.</summary>
    internal SceneObject? Teach(int id)
    {
        Settings.SetInt(PowerStatus.Key(id), 1);
        ShowPowerCount(id);
        ShowPowerPanel();
        return ButtonOf(id);
    }

    // ---- The armed power ----

    /// <summary>The button of the armed power shines, and a card explains it.</summary>
    internal void ShowArmed(int id)
    {
        // In a lesson the hand says what to tap.
        Shine(ButtonOf(id), true, canBePutBack: Board.Instance!.TaughtPower != id);
        if (ArmedPowerCard != null) ArmedPowerCard.Require<PowerCard>().Explain(id);
    }

    internal void HideArmed()
    {
        foreach (var id in BarPowers) Shine(ButtonOf(id), false);
        if (ArmedPowerCard != null && ArmedPowerCard.ActiveInTree) ArmedPowerCard.Require<PowerCard>().SlideOut();
    }

    private static void Shine(SceneObject? button, bool shines, bool canBePutBack = false)
    {
        if (button == null || button.Find(Rays) is not { } rays) return;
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
            rays.GetOrAdd<GroupAlpha>().DoFade(0, ShineTime).OnComplete(() =>
            {
                Tween.Stop(rays);
                rays.SetActive(false);
            });
        }
    }

    // ---- A hint when moves run low ----

    /// <summary>Draws attention to a power that would help.</summary>
    public IEnumerator<Wait> PulseUsefulPower()
    {
        while (MayPulse)
        {
            yield return Wait.Seconds(PulseDelay);
            var owned = BarPowers.FindAll(id => IsUnlocked(id) && UserProfile.Instance.GetPowerCount(id) > 0 && ButtonOf(id) is { ActiveInTree: true });
            if (owned.Count == 0 || !MayPulse) yield break;
            // Something to use them on may still appear.
            if (owned.FindAll(Board.Instance!.PowerUse.IsOfUse) is not { Count: > 0 } usable) continue;
            var button = ButtonOf(Chance.Pick(usable))!;
            pulsingRays = button.Find(Rays);
            Shine(button, true);
            yield return Wait.Seconds(PulseTime);
            Shine(button, false);
            pulsingRays = null;
            yield return Wait.Seconds(PulsePause);
        }
    }

    private bool MayPulse => !IsPowerInUse && Board.Instance != null && !Board.Instance.IsWon
        && MovesText != null && MovesText.Text.ToIntOrDefault(0) is >= 1 and <= MovesForPowerHint;

    private void StopPulse()
    {
        StopRoutine(nameof(PulseUsefulPower));
        if (pulsingRays != null) Shine(pulsingRays.Parent, false);
        pulsingRays = null;
    }

    // ---- What there is ----

    public SceneObject? ButtonOf(int id) =>
        PowerPanelBottom == null ? null : PowerPanelBottom.Find("Power-" + id.ToString(CultureInfo.InvariantCulture));

    private static bool IsUnlocked(int id) => Settings.GetInt(PowerStatus.Key(id)) != 0;
}
