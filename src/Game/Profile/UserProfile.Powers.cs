using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The player's stock of powers, in the game and in the file, and the rewards that fill it.</summary>
public sealed partial class UserProfile
{
    public const string PowerElement = "Power";

    private const int SecondsPerHour = 3600;

    /// <summary>How often a set of powers may be offered for a video in this session; counted up by each offer taken.</summary>
    public int PowerComboPerSessionCount = 1;

    public int ComboPowerRewardedMoves;
    public bool isComboPowerAvailale;

    public List<PowerData> PowerDetails { get; } = [];

    public int GetPowerCount(int PowerId) => GetPowerDetails(PowerId)?._powerCount ?? 0;

    public PowerData? GetPowerDetails(int PowerId) => PowerDetails.Find(p => p._powerId == PowerId);

    /// <summary>Sets the stock of a power that the player knows; others are left alone.</summary>
    public void SetPowerCount(int PowerId, int PowerCount, bool isPowerUsed = false)
    {
        if (GetPowerDetails(PowerId) is not { } power) return;
        // As with lives: whoever makes levels tries them again and again.
        if (isPowerUsed && GameEditor.withCreator) return;
        power._powerCount = PowerCount;
        foreach (var element in xdoc_userData?.Root?.Descendants(PowerElement) ?? [])
            if (Number(element, "id") == PowerId) element.SetAttributeValue("value", PowerCount);
        if (isPowerUsed) Settings.CountUp($"TotalPower{PowerId}Used");
        SaveUserFile();
    }

    /// <summary>Notes free powers on the newest level; not during special content, unless told so.</summary>
    public void UpdateFreePowersInLevel(int updatedCount, bool ignoreCondition)
    {
        if (!ignoreCondition && GetCurrentRunningSpecialTheme().Length > 0) return;
        if (GetLevelData(_lastUnlokedLevel, "") is not { } record) return;
        record.FreePowers += updatedCount;
        UpdateLevelData(record, true, "");
    }

    // ---- Rewards ----

    /// <summary>Whether the game can hand over this kind. Others are neither shown nor paid.</summary>
    public static bool IsPayable(GameRewardType kind) => kind is GameRewardType.Coin or GameRewardType.InfiniteLife || BroughtBy(kind) is not null;

    private static Power? BroughtBy(GameRewardType reward) => Array.Find(Power.All, power => power.Reward == reward);

    public void UpdateCollectedRewards(GameRewardType RewardId, int rewardvalue, int minutesForLife)
    {
        switch (RewardId)
        {
            case GameRewardType.Coin:
                AddCurrency(rewardvalue, goldType: FreeGoldType);
                return;
            case GameRewardType.InfiniteLife:
                InFinteLife(minutesForLife != 0 ? minutesForLife * 60 : rewardvalue * SecondsPerHour);
                return;
        }

        if (BroughtBy(RewardId) is { Id: var power }) SetPowerCount(power, GetPowerCount(power) + rewardvalue);
        UpdateFreePowersInLevel(rewardvalue, true);
    }

    /// <summary>Starts a time without loss of lives, or makes the running one longer.</summary>
    public void InFinteLife(int seconds)
    {
        var now = UnixTime.Now;
        var end = UnixTime.Stored(InfiniteLives.End);
        if (end < now) end = 0;
        if (Settings.GetText(InfiniteLives.State) == InfiniteLives.Started && end >= 1)
        {
            end += seconds;
        }
        else
        {
            UnixTime.Store(InfiniteLives.Start, now - InfiniteLives.Tolerance);
            end = now + seconds;
        }

        UnixTime.Store(InfiniteLives.End, end);
        Settings.SetText(InfiniteLives.State, InfiniteLives.Started);
        UnixTime.Store(InfiniteLives.Pause, now - InfiniteLives.Tolerance);
        if (LifeController.instance != null) LifeController.instance.RefillLifeOnInfiniteEnergy();
        CountInfiniteLives();
    }

    /// <summary>The map's header looks anew at how long they last.</summary>
    internal static void CountInfiniteLives()
    {
        var button = Stage.Current.Find("EpisodeScreen/SafeArea/Top-Panel/life-button-panel/btn-life");
        if (button != null) button.Call("OnInfiteTimeStart");
    }

    /// <summary>Reads texts such as "HammerPower_2".</summary>
    public List<RewardDetails> GetRewardsFromString(string[] rewards) => DataBaseManager.GetRewardsList(rewards);

    /// <summary>May the boost screen offer a set of powers for a video?</summary>
    public bool IsComboPowerAvailable()
    {
        var remote = FirebaseController.Instance.remoteConfig;
        return AdMobController.Instance.IsAdAvailable(AdMobController.AdPlacement.PowerCombo)
            && remote.power_combo_available == 1
            && PowerComboPerSessionCount <= remote.power_combo_per_session
            && _lastUnlokedLevel >= remote.power_combo_cap_level;
    }

    // ---- What came later ----

    private IEnumerator<Wait> AddNewPowerElements()
    {
        const string treasuresKey = "EpisodeRewardPrefsSet";
        AddLaterPowers();
        if (Settings.GetInt(treasuresKey) == 0)
        {
            // Episodes finished before there were treasures do not pay one later.
            var episode = GetEpisodeNumberFromLevelNumber(_lastUnlokedLevel, "");
            for (var n = 1; n < episode; n++) Settings.SetInt(EpisodeCompleteRewards.TakenKey(n), 1);
            Settings.SetInt(treasuresKey, 1);
        }

        yield return Wait.Frame;
    }

    /// <summary>Whoever lacks a power that came after the first versions gets it now. Missing powers of the first versions are not added here.</summary>
    private void AddLaterPowers()
    {
        if (xdoc_userData?.Root?.Element(PowerElement) is null) return;
        var isAdded = false;
        foreach (var power in Power.All.Where(power => power.Id >= PowerIds.Rainbow)) isAdded |= DataPatches.AddPower(xdoc_userData, power.Id);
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
