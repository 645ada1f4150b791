using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The player's stock of powers, in the game and in the file, and the rewards that fill it.</summary>
public sealed partial class UserProfile
{
    public const string PowerElement = "Power";

    private const int SecondsPerHour = 3600;

    public List<PowerStock> Powers { get; } = [];

    public int GetPowerCount(int powerId) => FindPower(powerId)?.Count ?? 0;

    public PowerStock? FindPower(int powerId) => Powers.Find(p => p.Id == powerId);

    /// <summary>Sets the stock of a power that the player knows; others are left alone.</summary>
    public void SetPowerCount(int powerId, int count, bool isPowerUsed = false)
    {
        if (FindPower(powerId) is not { } power) return;
        // As with lives: whoever makes levels tries them again and again.
        if (isPowerUsed && GameEditor.IsMakingLevels) return;
        power.Count = count;
        foreach (var element in UserDocument?.Root?.Descendants(PowerElement) ?? [])
            if (Number(element, "id") == powerId) element.SetAttributeValue("value", count);
        if (isPowerUsed) Settings.CountUp($"TotalPower{powerId}Used");
        SaveUserFile();
    }

    /// <summary>Notes free powers on the newest level; not during special content, unless told so.</summary>
    public void CountFreePowers(int count, bool alsoDuringEvents)
    {
        if (!alsoDuringEvents && PlayedEventName.Length > 0) return;
        if (GetLevelRecord(lastUnlockedLevel, "") is not { } record) return;
        record.FreePowers += count;
        UpdateLevelRecord(record, true, "");
    }

    // ---- Rewards ----

    /// <summary>Whether the game can hand over this kind. Others are neither shown nor paid.</summary>
    public static bool IsPayable(GameRewardType kind) => kind is GameRewardType.Coin or GameRewardType.InfiniteLife || BroughtBy(kind) is not null;

    private static Power? BroughtBy(GameRewardType reward) => Array.Find(Power.All, power => power.Reward == reward);

    public void GiveReward(GameRewardType reward, int count, int minutesForLife)
    {
        switch (reward)
        {
            case GameRewardType.Coin:
                AddCoins(count, source: FreeCoinsSource);
                return;
            case GameRewardType.InfiniteLife:
                GiveInfiniteLives(minutesForLife != 0 ? minutesForLife * 60 : count * SecondsPerHour);
                return;
        }

        if (BroughtBy(reward) is { Id: var power }) SetPowerCount(power, GetPowerCount(power) + count);
        CountFreePowers(count, true);
    }

    /// <summary>Starts a time without loss of lives, or makes the running one longer.</summary>
    public void GiveInfiniteLives(int seconds)
    {
        var now = UnixTime.Now;
        var end = UnixTime.Stored(InfiniteLives.EndKey);
        if (end < now) end = 0;
        if (Settings.GetText(InfiniteLives.StateKey) == InfiniteLives.Started && end >= 1)
        {
            end += seconds;
        }
        else
        {
            UnixTime.Store(InfiniteLives.StartKey, now - InfiniteLives.Tolerance);
            end = now + seconds;
        }

        UnixTime.Store(InfiniteLives.EndKey, end);
        Settings.SetText(InfiniteLives.StateKey, InfiniteLives.Started);
        UnixTime.Store(InfiniteLives.LastSeenKey, now - InfiniteLives.Tolerance);
        if (LifeController.Instance != null) LifeController.Instance.RefillForInfiniteLives();
        RestartInfiniteLifeTimer();
    }

    /// <summary>The map's header looks anew at how long they last.</summary>
    internal static void RestartInfiniteLifeTimer()
    {
        var button = Stage.Current.Find("EpisodeScreen/SafeArea/Top-Panel/life-button-panel/btn-life");
        if (button != null) button.Call("Restart");
    }

    /// <summary>Reads texts such as "HammerPower_2".</summary>
    public List<RewardItem> ReadRewards(string[] rewards) => CloudGateway.ReadRewards(rewards);

    // ---- What came later ----

    private IEnumerator<Wait> AddLaterFeatures()
    {
        const string treasuresKey = "EpisodeRewardPrefsSet";
        AddLaterPowers();
        if (Settings.GetInt(treasuresKey) == 0)
        {
            // Episodes finished before there were treasures do not pay one later.
            var episode = GetEpisodeNumber(lastUnlockedLevel, "");
            for (var n = 1; n < episode; n++) Settings.SetInt(EpisodeRewards.TakenKey(n), 1);
            Settings.SetInt(treasuresKey, 1);
        }

        yield return Wait.Frame;
    }

    /// <summary>Whoever lacks a power that came after the first versions gets it now. Missing powers of the first versions are not added here.</summary>
    private void AddLaterPowers()
    {
        if (UserDocument?.Root?.Element(PowerElement) is null) return;
        var isAdded = false;
        foreach (var power in Power.All.Where(power => power.Id >= PowerIds.ColourBomb)) isAdded |= DataPatches.AddPower(UserDocument, power.Id);
        if (isAdded) SaveUserFile();
    }

    private static XElement Require(XElement root, string name)
    {
        if (root.Element(name) is { } found) return found;
        var made = new XElement(name);
        root.Add(made);
        return made;
    }
}
