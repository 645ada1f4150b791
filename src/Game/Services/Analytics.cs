using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reports how the game is played: each method tells of one event. Reports wait until the player has agreed to them,
/// and then stay on this machine. After a refusal they are dropped.
/// </summary>
public sealed class Analytics : RemoteService<Analytics>
{
    /// <summary>Settings keys: 1 once this was reported.</summary>
    private const string InstallationKey = "Analytics_AttemptEvent_Logged",
        TutorialBeginKey = "fbase_begin_tut",
        TutorialEndKey = "fbase_end_tut";

    /// <summary>Settings keys: the highest level whose start or end was reported.</summary>
    private const string LastStartKey = "fbase_levelstart",
        LastEndKey = "fbase_levelend";

    /// <summary>
    /// Settings keys, and names of the events for the first levels: again the highest level that was reported.
    /// </summary>
    private const string TutorialStart = "a0_tutorial_level_start",
        TutorialEnd = "a0_tutorial_level_end";

    private const string LevelName = "level_name";
    private const int TutorialLevels = 5;

    /// <summary>Reports an event without any values.</summary>
    internal override void Note(string call)
    {
        base.Note(call);
        Online.Telemetry.Event(call);
    }

    /// <summary>Reports an event with values, such as the level in which it has happened.</summary>
    private void Send(string name, params (string Name, object Value)[] values)
    {
        var texts = values.Select(one => FormattableString.Invariant($"{one.Name}={one.Value}"));
        base.Note(string.Join(' ', [name, .. texts]));
        Online.Telemetry.Event(name, values);
    }

    public void LogScreen(string name) => Note($"Screen {name}");

    /// <summary>Reports a new installation, once.</summary>
    public void LogInstallation()
    {
        if (TryMarkReported(InstallationKey))
            Send("a0_ads_attempt_build");
    }

    // ---- Levels: a level that is played again reports nothing ----

    public void BeginTutorial()
    {
        if (TryMarkReported(TutorialBeginKey))
            Send("tutorial_begin");
    }

    public void EndTutorial()
    {
        if (Settings.Has(TutorialBeginKey) && TryMarkReported(TutorialEndKey))
            Send("tutorial_complete");
    }

    public void LogLevelStart(int level)
    {
        SendTutorial(TutorialStart, level);
        if (!TryRaiseReportedLevel(LastStartKey, level))
            return;
        SetUserProperty(UserProperty.current_level, level.ToString(CultureInfo.InvariantCulture));
        Send("level_start", ("level", level), (LevelName, $"Level_{level}"));
    }

    public void LogLevelEnd(int level)
    {
        SendTutorial(TutorialEnd, level);
        if (!TryRaiseReportedLevel(LastEndKey, level))
            return;
        Send("level_end", ("level", level), (LevelName, $"Level_{level}"));
        Send("level_up", ("level", level), (LevelName, $"Level_{level}"));
    }

    public void LogLevelFailed(int level) => Send("a0_level_fail", ("level", level), (LevelName, $"Level_{level}"));

    public void LogRescue(int level) => Send("a0_rescue_used", (LevelName, $"Level_{level}"));

    private void SendTutorial(string name, int level)
    {
        if (level <= TutorialLevels && TryRaiseReportedLevel(name, level))
            Send(name, ("Level", $"Level-{level}"));
    }

    public void LogComboPower(string kind) => LogEvent($"combo_power_used_{kind}");

    // ---- Coins ----

    public void LogCoinsEarned(VirtualCurrency currency, int value) =>
        Send("earn_virtual_currency", ("virtual_currency_name", currency), ("value", value));

    public void LogCoinsSpent(VirtualCurrency currency, VirtualItem item, int value) =>
        LogCoinsSpent(currency, item.ToString(), value);

    public void LogCoinsSpent(VirtualCurrency currency, string place, int value) =>
        Send("spend_virtual_currency", ("virtual_currency_name", currency), ("item_name", place), ("value", value));

    public void LogPowerPurchase(int power, int price)
    {
        if (Power.Of(power)?.Item is { } item)
            LogCoinsSpent(VirtualCurrency.Coin, item, price);
    }

    public void LogShopOpened() => Send("a0_shop_open_count");

    // ---- Clips ----

    public void LogVideoPlace(string place) => Send("a0_watch_video_location", ("Location", place));

    public void LogVideoPopupShown(string level) => Send("a0_watchvideo_gameplay_popup", (LevelName, $"Level_{level}"));

    public void LogVideoPopupClaimed(string level, string power) =>
        Send("a0_watchvideo_gameplay_claim", (LevelName, $"Level_{level}"), ("item_name", power));

    public void LogVideoFailure(string domain, int code, string text) => SendAdFault("video", domain, code, text);

    public void LogBannerFailure(string domain, int code, string text) => SendAdFault("banner", domain, code, text);

    public void LogInterstitialFailure(string domain, int code, string text) =>
        SendAdFault("interstitial", domain, code, text);

    private void SendAdFault(string kind, string domain, int code, string text)
    {
        if (domain.Length > 0 && text.Length > 0)
            Send($"adfailinfo_{kind}", ("domain", domain), ("code", code), ("message", text));
    }

    // ---- Events ----

    public void LogLeague(string league) => Send("a0_league_users", ("League", league));

    public void LogGift(string gift) => Send("a0_gift_achieved", ("gift_number", gift));

    public void LogRepeatEventUnlocked(string method, string name) =>
        Send($"a0_repeat_event_{name}", ("unlock_method", method));

    public void LogFiveLevelEventStart(int part, int slot) => SendSlot("5_start", part, slot);

    public void LogTenLevelEventStart(int part, int slot) => SendSlot("10_start", part, slot);

    public void LogFiveLevelEventEnd(int part, int slot) => SendSlot("5_end", part, slot);

    public void LogTenLevelEventEnd(int part, int slot) => SendSlot("10_end", part, slot);

    public void LogFiveLevelEventLevel(int level, int part, int slot) => SendEventLevel("5", level, part, slot);

    public void LogTenLevelEventLevel(int level, int part, int slot) => SendEventLevel("10", level, part, slot);

    private void SendSlot(string name, int part, int slot) =>
        Send($"a0_levelevent_{name}", ("Level_Slot", $"p{part}_s{slot}"));

    private void SendEventLevel(string name, int level, int part, int slot) =>
        Send($"a0_levelevent_{name}_level_end", (LevelName, $"Level_{level}_p{part}_s{slot}"));

    // ---- Anything else ----

    public void LogEvent(string name) => Send(name);

    public void SetUserProperty(UserProperty property, string value) => SendUserProperty(property.ToString(), value);

    public void SendUserProperty(string name, string value) => Send("user_property", (name, value));

    // ---- What was reported already ----

    /// <summary>Marks an event as reported.</summary>
    /// <returns>False if it was marked before.</returns>
    private static bool TryMarkReported(string key)
    {
        if (Settings.GetInt(key) != 0)
            return false;
        Settings.SetInt(key, 1);
        return true;
    }

    /// <summary>Notes the highest level for which an event was reported.</summary>
    /// <returns>False if the event was reported for this level, or a later one.</returns>
    private static bool TryRaiseReportedLevel(string key, int level)
    {
        if (Settings.GetInt(key) >= level)
            return false;
        Settings.SetInt(key, level);
        return true;
    }
}
