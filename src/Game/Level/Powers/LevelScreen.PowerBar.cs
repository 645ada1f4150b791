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

    /// <summary>Lets the button of a power that would help shine, once few moves are left.</summary>
    private readonly PowerReminder powerReminder;

    /// <summary>The ids of all powers that the bar can show. Each level shows some of them.</summary>
    public List<int> BarPowers { get; } =
    [.. Power.All.Where(power => power.IsInBar is not null).Select(power => power.Id)];

    public SceneObject? ButtonOf(int id) =>
        PowerPanelBottom == null ? null : PowerPanelBottom.Find("Power-" + id.ToString(CultureInfo.InvariantCulture));

    internal static bool IsUnlocked(int id) => Settings.GetInt(PowerStatus.Key(id)) != 0;

    // ---- Which powers ----

    /// <summary>The level begins: fills the bar with the powers that help with its goals.</summary>
    private void FillPowerBar(Board board)
    {
        var offered = PowersFor(board);
        foreach (var id in BarPowers)
            ShowButton(id, offered.Contains(id));

        // Before the counts are shown, as a locked power shows a lock instead.
        if (offered.Contains(PowerIds.WateringCan))
            UnlockWateringCan();
        ShowPowerCounts();
    }

    /// <summary>
    /// The watering can is unlocked by the first level that offers it; other powers by reaching a certain level.
    /// </summary>
    private static void UnlockWateringCan() => Settings.SetInt(PowerStatus.Key(PowerIds.WateringCan), 1);

    private static List<int> PowersFor(Board board) =>
        [.. Power.All.Where(power => power.IsInBar is { } isInBar && isInBar(board)).Select(power => power.Id)];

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

    /// <summary>Puts a lock on the powers that the player has not reached yet, and takes it from the others.</summary>
    public void ShowUnlockedPowers()
    {
        foreach (var id in BarPowers)
            if (ButtonOf(id) is { } button)
                ShowLock(button, IsUnlocked(id));

        // A locked rocket box stands at the end of the bar.
        var last = IsUnlocked(PowerIds.RocketBox) ? PowerIds.FillTray : PowerIds.RocketBox;
        if (ButtonOf(last) is { } lastButton)
            lastButton.SetLastSibling();
    }

    private static void ShowLock(SceneObject button, bool isUnlocked)
    {
        button.ShowPart(Lock, !isUnlocked);
        button.ShowPart(PictureOfPower, isUnlocked);
    }

    // ---- The button of a power ----

    public void ShowPowerCounts()
    {
        foreach (var id in BarPowers)
            ShowPowerCount(id);
    }

    /// <summary>
    /// Brings the button of a power up to date: a lock, or a badge with the number that the player has. If that is 0,
    /// the badge says where to get more.
    /// </summary>
    /// <param name="isFromVideo">More come from a clip, and not from the shop.</param>
    public void ShowPowerCount(int powerId, bool isFromVideo = false)
    {
        if (ButtonOf(powerId) is not { } button)
            return;
        var isUnlocked = IsUnlocked(powerId);
        ShowLock(button, isUnlocked);

        var count = CountToShow(powerId);
        if (button.Find(CountOfPower) is { } label)
            label.Require<TextView>().Text = count.ToString(CultureInfo.InvariantCulture);

        var badgeIfEmpty = isFromVideo ? VideoBadge : ShopBadge;
        var badge = count > 0 ? CountBadge : badgeIfEmpty;
        ShowBadge(button, isUnlocked ? badge : null);
    }

    /// <summary>An armed power is still in the stock, but the player sees it as taken.</summary>
    private static int CountToShow(int powerId)
    {
        var owned = OwnedPowers.CountOf(powerId);
        var board = Board.Instance;
        var isTaken = board != null && board.PowerUse.ArmedPower == powerId && board.TaughtPower != powerId;
        return isTaken ? owned - 1 : owned;
    }

    /// <summary>Shows one of the three badges of a button, or none, and hides the others.</summary>
    private static void ShowBadge(SceneObject button, string? shown)
    {
        foreach (var badge in (string[])[CountBadge, ShopBadge, VideoBadge])
            button.ShowPart(badge, badge == shown);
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

    /// <summary>Does nothing if the part has been removed meanwhile.</summary>
    private static void Sparkle(SceneObject part)
    {
        if (part != null)
            ParticleSpawner.ParticlePool.Spawn("power_purchase_ingame", part, part.Position);
    }
}
