using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Opens the level after the one that was won, and tells the cloud and the friends about it once.</summary>
public partial class GamePlay
{
    /// <summary>The special content being played; empty on the levels of the map.</summary>
    private static string RunningTheme =>
        UserProfile.instance == null ? "" : UserProfile.instance.GetCurrentRunningSpecialTheme();

    private IEnumerator<Wait> UnlockNextLevel()
    {
        var profile = UserProfile.instance;
        if (profile == null) yield break;
        var level = UserProfile.CurrentLevel;
        var theme = RunningTheme;
        if (theme.Length > 0)
        {
            if (level != UserProfile.TotalThemeLevles) profile.CreatenodeWithDefaultValue(level + 1, theme);
            yield break;
        }

        if (level == UserProfile.TotalLevels) yield break;
        profile.CreatenodeWithDefaultValue(level + 1, "");
        if (!NoteForFriends(level + 1, 0)) yield break;
        if (Constants.AWSSync) ReportNewLevel(NewLevelRecord(profile, level + 1));
        NoteLastLevel(UserProfile.LastUnlokedLevel, Math.Min(level + 1, UserProfile.TotalLevels));
    }

    /// <returns>False when the level is on the list already.</returns>
    private static bool NoteForFriends(int level, int score)
    {
        var social = FacebookManager.instance;
        if (social.lstFriendsLevelData.Exists(one => one.FB_Id == social.MeId && one.LevelNo == level)) return false;
        social.lstFriendsLevelData.Add(new FriendsLevelData(social.MeId, level, score, UserProfile.uniqueId));
        return true;
    }

    /// <summary>Nobody waits for the answers.</summary>
    private static void ReportNewLevel(LevelData record)
    {
        var cloud = DataBaseManager.instance;
        cloud.UpdateUserLevelData(record);
        cloud.UpdateUserProfileData(false, null, true);
        var condition = Settings.GetText("OfflineLevelCondition");
        if (condition.Length > 0) cloud.UpdateLevelLoadConditionsTable(condition, true);
    }

    /// <param name="known">For a player who is on the list.</param>
    /// <param name="reached">For one who is not.</param>
    private static void NoteLastLevel(int known, int reached)
    {
        var social = FacebookManager.instance;
        if (!social.isUserLoggedIn()) return;
        var me = social.lstPlayingFriendsData.Find(one => one.id == social.MeId);
        if (me is null) social.lstPlayingFriendsData.Add(new PlayingFriendsData(social.MeId, social.MeName, reached));
        else me.LastUnlockedLevel = known;
    }

    private static LevelData NewLevelRecord(UserProfile profile, int level)
    {
        return new LevelData
        {
            EpisodeNumber = profile.GetEpisodeNumberFromLevelNumber(level, ""),
            Unique_Id = UserProfile.uniqueId,
            FB_Id = FacebookManager.instance.MeId,
            LevelNo = level,
            CoinBalance = UserProfile.CurrencyBalance,
            BombPower = Stock(PowerIds.Bomb),
            HammerPower = Stock(PowerIds.Hammer),
            FillTray = Stock(PowerIds.FillTray),
            RocketBoxPower = Stock(PowerIds.RocketBox),
            RainbowPower = Stock(PowerIds.Rainbow),
            PlusThreeMoves = Stock(PowerIds.PlusThreeMoves),
            RocketPop = Stock(PowerIds.RocketPop),
            BombPlusStripe = Stock(PowerIds.BombPlusStripe),
        };

        string Stock(int power) => profile.GetPowerCount(power).ToString(CultureInfo.InvariantCulture) + "_0";
    }
}
