using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Puts the three gift boxes on levels of the road, and finds them again after a new start of the game.
/// </summary>
public sealed partial class LevelGiftEventController
{
    /// <summary>
    /// The first boxes come with the first win of this level, also without a connection. All later ones are announced
    /// by the cloud.
    /// </summary>
    internal const int FirstEventLevel = 10;

    /// <summary>Settings key: 1 once the first boxes have come.</summary>
    private const string FirstPlacedKey = "GiftEventOffline";

    private static readonly GiftBoxType[] Kinds = [GiftBoxType.Wood, GiftBoxType.Silver, GiftBoxType.Gold];

    /// <summary>Places the first boxes that a player ever gets.</summary>
    internal void PlaceFirstBoxes()
    {
        if (Settings.GetInt(FirstPlacedKey) != 0)
            return;
        Settings.SetInt(FirstPlacedKey, 1);
        const int hours = Constants.TournamentRuntimeInHours;
        const string rewards =
            "Rainbow_1,InfiniteLife_2;Rainbow_1,PlusThreeMoves_1,InfiniteLife_4;Rainbow_1,Rocket_1,BombPower_1,HammerPower_1,InfiniteLife_8";
        var end = CloudSession
            .GetUtcNow()
            .AddHours(hours)
            .ToString("yyyy-MM-dd HH':'mm':'ss", CultureInfo.InvariantCulture);
        PlaceBoxes(["1_2", "7_10", "15_18"], rewards, end, eventId: 0, hours, ignoresMinimumLevel: true);
    }

    /// <summary>For the developer panel.</summary>
    internal void PlaceFirstBoxesAgain()
    {
        ForgetEvent();
        Settings.Delete(FirstPlacedKey);
        PlaceFirstBoxes();
    }

    /// <summary>
    /// Puts the three boxes on levels drawn from their ranges. Nothing happens while there are other boxes.
    /// </summary>
    /// <param name="ranges">How many levels ahead the box of wood, silver and gold may stand: "7_10" means 7, 8 or
    /// 9.</param>
    /// <param name="rewardLists">What the three boxes hold, such as "Rainbow_1;Rainbow_1,Rocket_1;Coin_5".</param>
    /// <param name="end">In UTC, as the cloud's tables write it.</param>
    /// <param name="eventId">The number of the event's row; 0 for the first event, which has none.</param>
    /// <param name="duration">Hours until the end.</param>
    /// <param name="ignoresMinimumLevel">The player need not have come as far as for other gift events.</param>
    public void PlaceBoxes(
        string[] ranges,
        string rewardLists,
        string end,
        int eventId,
        double duration,
        bool ignoresMinimumLevel
    )
    {
        var newest = UserProfile.LastUnlockedLevel;
        var isFarEnough = ignoresMinimumLevel || newest > FirebaseController.Instance.Config.LastLevelBeforeGifts;
        if (HasBoxes || !isFarEnough)
            return;
        var rewards = rewardLists.Split(';');
        if (rewards.Length != Kinds.Length || !Array.TrueForAll(ranges, range => range.Contains('_')))
        {
            Log.Warn(
                $"Gifts {eventId} need three ranges and three lists of rewards: \"{string.Join("\", \"", ranges)}\" and \"{rewardLists}\""
            );
            return;
        }

        var levels = Array.ConvertAll(ranges, range => newest + Draw(range));
        if (!HasLevelForBox(levels[^1]))
            return;
        var left = DateText.Read(end) - CloudSession.GetUtcNow();
        if (left < CloudGateway.ShortestEvent)
        {
            if (!ShouldShowRewardScreen)
                ForgetEvent();
            return;
        }

        boxes = [.. Kinds.Select((kind, i) => new LevelGiftBox(levels[i], kind, RewardTexts.Read(rewards[i])))];
        StoredId = Write(eventId);
        GiftEventLevels = string.Join(',', levels.Select(Write));
        Settings.SetText(EndKey, end);
        Settings.SetText(RewardsKey, rewardLists);
        EventEnd.Store(TrustedEndKey, TimeSpan.FromHours(duration));
        LevelGiftEventClock.Instance.StartTimer(left);
        if (eventId >= 1)
            CountPlayer(eventId);
        ShouldShowStartScreen = true;
        Listeners.Call(OnLevelGiftEventStarted);
    }

    private static void CountPlayer(int eventId)
    {
        CloudGateway.Instance.CountBegunEvent("Gift_Tournament");
        CloudGateway.Instance.CountGiftEventPlayer(eventId);
    }

    /// <summary>Whether the road is long enough: the box stands on the level after the one that earns it.</summary>
    public static bool HasLevelForBox(int lastGiftLevel) => UserProfile.TotalLevels >= lastGiftLevel + 1;

    private static int Draw(string range)
    {
        var parts = range.Split('_');
        var (least, most) = (parts[0].ToIntOrDefault(0), parts[1].ToIntOrDefault(0));
        return most > least ? Chance.Range(least, most) : least;
    }

    // ---- Going on after a new start of the game, or with progress from another device ----

    /// <summary>Finds the stored boxes, and which of them has been won meanwhile.</summary>
    public void ResumeEvent()
    {
        if (!HasBoxes)
            return;
        var (levels, rewards, end) = (
            GiftEventLevels.Split(','),
            Settings.GetText(RewardsKey).Split(';'),
            Settings.GetText(EndKey)
        );
        if (levels.Length != Kinds.Length || rewards.Length != Kinds.Length)
        {
            ForgetEvent();
            return;
        }

        FindBoxes(levels, rewards);
        if (boxes.Count == 0)
        {
            if (!ShouldShowRewardScreen)
                ForgetEvent();
            return;
        }

        GiftEventLevels = string.Join(',', levels);
        var left = EventEnd.TimeLeft(TrustedEndKey, end);
        if (left <= TimeSpan.Zero)
        {
            ShouldShowCloseScreen = true;
            return;
        }

        // The game may have been closed before the player was told of the boxes.
        ShouldShowStartScreen = !ShouldShowRewardScreen && Settings.GetText(ToldKey) != end;
        LevelGiftEventClock.Instance.StartTimer(left);
    }

    /// <summary>
    /// Reads the boxes that are left. One whose level lies behind the player has been won. If there are several of
    /// those, only the best one is given, and the others are lost.
    /// </summary>
    /// <param name="levels">The level of each box, "0" if it is gone. A box of wood that is lost becomes "0"
    /// here.</param>
    private void FindBoxes(string[] levels, string[] rewards)
    {
        var isWon = false;
        boxes = [];
        for (var i = 0; i < Kinds.Length; i++)
        {
            var level = levels[i].ToIntOrDefault(0);
            if (level <= 0)
                continue;
            if (level < UserProfile.LastUnlockedLevel)
            {
                if (isWon)
                    boxes.Clear();
                // At the end of the event, the box of wood is shown as opened. One of silver that gold has overtaken is
                // shown as closed.
                if (isWon && Kinds[i] == GiftBoxType.Silver)
                    levels[0] = Gone;
                isWon = ShouldShowRewardScreen = true;
                wonLevel = level;
            }

            boxes.Add(new LevelGiftBox(level, Kinds[i], RewardTexts.Read(rewards[i])));
        }
    }
}
