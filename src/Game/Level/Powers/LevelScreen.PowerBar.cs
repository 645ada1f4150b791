using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The bar of powers at the edge of the screen: shows which ones a level offers, and how many there are.
/// </summary>
public partial class LevelScreen
{
    /// <summary>Parts of a power's button, as the screen's template calls them.</summary>
    private const string CountBadge = "power-count-bg",
        CountOfPower = CountBadge + "/count",
        ShopBadge = "power-count-plus",
        Lock = "power-lock",
        PictureOfPower = "power-img";

    /// <summary>Seconds until the shop has gone, and the player sees the bar again.</summary>
    private const float ShopClosing = 0.8f;

    private readonly PowerReminder powerReminder;

    /// <summary>All powers of the bar.</summary>
    public List<int> BarPowers { get; } =
    [.. Power.All.Where(power => power.IsInBar is not null).Select(power => power.Id)];

    public SceneObject? ButtonOf(int id) =>
        PowerPanelBottom == null ? null : PowerPanelBottom.Find("Power-" + id.ToString(CultureInfo.InvariantCulture));

    internal static bool IsUnlocked(int id) => Settings.GetInt(PowerStatus.Key(id)) != 0;

    // ---- Which powers ----

    /// <summary>Fills the bar with the powers that help with the goals of the level.</summary>
    private void OfferPowers()
    {
        var board = Board.Instance!;
        foreach (var power in Power.All)
        {
            if (power.IsInBar is not { } isInBar)
                continue;
            var isShown = isInBar(board);
            ShowButton(power.Id, isShown);
            // Any other power is unlocked by reaching a certain level.
            if (isShown && power.Id == PowerIds.WateringCan)
                Settings.SetInt(PowerStatus.Key(power.Id), 1);
        }

        ShowPowerCounts();
    }

    private void EmptyPowerBar()
    {
        powerReminder.Stop();
        foreach (var id in BarPowers)
        {
            ShowButton(id, false);
            Shine(ButtonOf(id), false);
        }

        Show(ArmedPowerCard, false);
    }

    private void ShowButton(int id, bool shown)
    {
        if (ButtonOf(id) is { } button)
            button.SetActive(shown);
    }

    public void ShowUnlockedPowers()
    {
        foreach (var id in BarPowers)
            if (ButtonOf(id) is { } button)
                ShowLock(button, IsUnlocked(id));

        var last = ButtonOf(IsUnlocked(PowerIds.RocketBox) ? PowerIds.FillTray : PowerIds.RocketBox);
        if (last != null)
            last.SetLastSibling();
    }

    private static void ShowLock(SceneObject button, bool isUnlocked)
    {
        button.ShowPart(Lock, !isUnlocked);
        button.ShowPart(PictureOfPower, isUnlocked);
    }

    // ---- How many ----

    public void ShowPowerCounts()
    {
        foreach (var id in BarPowers)
            ShowPowerCount(id);
    }

    /// <summary>Shows on its button how many of a power the player has.</summary>
    /// <param name="isFromVideo">If none is left, the button offers a clip that brings one, and not the shop.</param>
    public void ShowPowerCount(int powerId, bool isFromVideo = false)
    {
        if (ButtonOf(powerId) is not { } button)
            return;
        var isUnlocked = IsUnlocked(powerId);
        // An armed power is still in the stock, but the player sees it as taken.
        var board = Board.Instance;
        var isTaken = board != null && board.PowerUse.ArmedPower == powerId && board.TaughtPower != powerId;
        var count = UserProfile.Instance.GetPowerCount(powerId) - (isTaken ? 1 : 0);

        ShowLock(button, isUnlocked);
        var badgeIfEmpty = isFromVideo ? VideoBadge : ShopBadge;
        var badge = count > 0 ? CountBadge : badgeIfEmpty;
        foreach (var one in (string[])[CountBadge, ShopBadge, VideoBadge])
            button.ShowPart(one, isUnlocked && one == badge);
        if (button.Find(CountOfPower) is { } label)
            label.Require<TextView>().Text = count.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>The shop has sold something. A bundle may hold powers.</summary>
    public static void Bought(BoughtProduct purchase)
    {
        if (purchase.Product.IsBundle && Instance != null && Instance.IsLevelRunning)
            Instance.ShowPowerCounts();
    }

    /// <summary>The player has just bought some of a power: shows the new number, with a sparkle.</summary>
    public void OnPowerBought(int powerId)
    {
        if (ButtonOf(powerId) != null)
            StartRoutine(ShowBoughtPower(powerId));
    }

    public IEnumerator<Wait> ShowBoughtPower(int powerId)
    {
        yield return Wait.Seconds(ShopClosing);
        ShowPowerCount(powerId);
        if (ButtonOf(powerId) is { } button && button.Find(CountOfPower) is { } label)
            Sparkle(label);
    }

    private static void Sparkle(SceneObject part)
    {
        if (part != null)
            ParticleSpawner.ParticlePool.Spawn("power_purchase_ingame", part, part.Position);
    }
}
