using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The bar of powers at the edge of the level's screen: shows which ones a level offers, and how many the player has.
/// </summary>
internal sealed class PowerBar
{
    private readonly LevelScreen screen;

    internal PowerBar(LevelScreen screen)
    {
        this.screen = screen;
        Reminder = new PowerReminder(screen, this);
        Armed = new ArmedPowerSign(screen, this);
    }

    /// <summary>The ids of all powers that the bar can show. Each level shows some of them.</summary>
    internal List<int> Ids { get; } =
    [.. Power.All.Where(power => power.IsInBar is not null).Select(power => power.Id)];

    /// <summary>Lets the button of a power that would help shine, once few moves are left.</summary>
    internal PowerReminder Reminder { get; }

    /// <summary>Shows which power waits for a cell.</summary>
    internal ArmedPowerSign Armed { get; }

    internal SceneObject? ButtonOf(int id) =>
        screen.PowerPanelBottom == null
            ? null
            : screen.PowerPanelBottom.Find("Power-" + id.ToString(CultureInfo.InvariantCulture));

    // ---- Which powers ----

    /// <summary>The level begins: shows the powers that it offers.</summary>
    internal void Fill(Board board)
    {
        var offered = Power.All.Where(power => power.IsInBar is { } isInBar && isInBar(board)).ToList();
        foreach (var id in Ids)
            ShowButton(id, offered.Exists(power => power.Id == id));

        // The first level that offers the watering can unlocks it; other powers come by reaching a certain level.
        if (offered.Exists(power => power.Id == PowerIds.WateringCan))
            PowerStatus.Unlock(PowerIds.WateringCan);
        ShowCounts();
    }

    internal void Clear()
    {
        Reminder.Stop();
        foreach (var id in Ids)
            ShowButton(id, false);
        Armed.Remove();
    }

    /// <summary>A lesson begins to teach a power, which stays unlocked from now on.</summary>
    internal void Unlock(int id)
    {
        PowerStatus.Unlock(id);
        ShowCount(id);
    }

    private void ShowButton(int id, bool shown)
    {
        if (ButtonOf(id) is { } button)
            button.SetActive(shown);
    }

    /// <summary>Puts a lock on the powers that the player has not reached yet, and takes it from the others.</summary>
    internal void ShowLocks()
    {
        foreach (var id in Ids)
            if (ButtonOf(id) is { } button)
                PowerButton.ShowLock(button, PowerStatus.IsUnlocked(id));

        // The rocket box stands at the end of the bar while it is locked, and later the power for trays.
        var last = PowerStatus.IsUnlocked(PowerIds.RocketBox) ? PowerIds.FillTray : PowerIds.RocketBox;
        if (ButtonOf(last) is { } lastButton)
            lastButton.SetLastSibling();
    }

    // ---- How many ----

    internal void ShowCounts()
    {
        foreach (var id in Ids)
            ShowCount(id);
    }

    /// <param name="isFromClip">If the player has none left, more come from a clip, and not from the shop.</param>
    internal void ShowCount(int id, bool isFromClip = false)
    {
        if (ButtonOf(id) is { } button)
            PowerButton.ShowCount(button, PowerStatus.IsUnlocked(id), CountLeft(id), isFromClip);
    }

    /// <summary>
    /// An armed power is still in the stock, but the player sees it as taken. One that a lesson gives away is not.
    /// </summary>
    private static int CountLeft(int id)
    {
        var owned = OwnedPowers.CountOf(id);
        var board = Board.Instance;
        var isTaken = board != null && board.PowerUse.ArmedPower == id && board.LessonCourse.TaughtPower != id;
        return isTaken ? owned - 1 : owned;
    }
}
