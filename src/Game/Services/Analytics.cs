namespace Pelloria.Game;

public enum VirtualCurrency
{
    Coin = 0,
}

public enum UserProperty
{
    EventPlayers = 0,
    AdWatcher = 1,
    RescueUser = 2,
    current_level = 3,
    Ads_UserType = 4,
    GDPR_UserType = 5,
}

/// <summary>Events that tell how the game is played. They are kept on this machine, once the player has agreed.</summary>
public sealed class Analytics : QuietService<Analytics>
{
    protected override void Note(string call)
    {
        base.Note(call);
        Online.Measure.Event(call);
    }

    public void LogScreenName(string name) => Note($"Screen {name}");

    public void LogVirtualCurrencyEarn(VirtualCurrency currency, int value) => Note($"Earn {currency} {value}");

    public void SetUserProperty(UserProperty property, string value) => Note($"{property} = {value}");

    public void BeginTutorial() => Note("Tutorial begins");

    public void EndTutorial() => Note("Tutorial ends");

    public void LogLevelStart(int level) => Note($"Level {level} starts");

    public void LogLevelEnd(int level) => Note($"Level {level} ends");

    public void LevelFailed(int level) => Note($"Level {level} failed");

    public void Rescue_Used(int level) => Note($"Rescue in level {level}");

    public void Level_5_Event_Level_End(int level, int part, int slot) => Note($"Five levels: {level} ends ({part}, {slot})");

    public void Level_10_Event_Level_End(int level, int part, int slot) => Note($"Ten levels: {level} ends ({part}, {slot})");

    public void SetUserProperty_New(string name, string value) => Note($"{name} = {value}");

    public void LogVirtualCurrencySpent(VirtualCurrency currency, string place, int value) => Note($"Spend {currency} {value}: {place}");

    public void LogVideoAdsFailInfo(string domain, int code, string text) => Note($"No clip: {domain} {code} {text}");

    /// <summary>One more clip was seen to its end in this session.</summary>
    public void Firebase_SetuserAdwatchCount(bool isWatched) => Note($"Clip seen: {isWatched}");

    public void Firebase_UpdateAdLoadedFlag() => Note("There was a clip in this session");

    public void LogSpecurrencyForPowers(int power, int price) => Note($"Spend {price}: boost {power}");

    public void Watch_video_popup_display(string level) => Note($"Clips for powers explained in level {level}");

    public void Watch_video_popup_claim(string level, string power) => Note($"Clip in level {level} brings {power}");

    public void ComboPowerUsed(string kind) => Note($"combo_power_used_{kind}");
    public void Gift_Achieved(string gift) => Note($"Gift {gift}");

    public void Log_WatchVideoLocations(string place) => Note($"Video: {place}");
}
