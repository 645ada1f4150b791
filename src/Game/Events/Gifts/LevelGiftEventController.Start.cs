using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Puts the three gift boxes on levels of the road.</summary>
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
        PlaceBoxes(
            new LevelGiftEventRow
            {
                WoodLevels = "1_2",
                SilverLevels = "7_10",
                GoldLevels = "15_18",
                Rewards =
                    "Rainbow_1,InfiniteLife_2;Rainbow_1,PlusThreeMoves_1,InfiniteLife_4;Rainbow_1,Rocket_1,BombPower_1,HammerPower_1,InfiniteLife_8",
                EndDate = WorldTime.Write(CloudSession.GetUtcNow().Add(EventEnd.Longest)),
            }
        );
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
    /// <param name="announced">Its id is 0 for the first event, which the cloud does not know.</param>
    public void PlaceBoxes(LevelGiftEventRow announced)
    {
        if (StoredGiftEvent.HasBoxes || !IsFarEnoughFor(announced))
            return;

        string[] ranges = [announced.WoodLevels, announced.SilverLevels, announced.GoldLevels];
        var rewards = announced.Rewards.Split(';');
        if (rewards.Length != Kinds.Length || !Array.TrueForAll(ranges, range => range.Contains('_')))
        {
            Log.Warn(
                $"Gifts {announced.Id} need three ranges and three lists of rewards: \"{string.Join("\", \"", ranges)}\" and \"{announced.Rewards}\""
            );
            return;
        }

        var levels = Array.ConvertAll(ranges, range => UserProfile.LastUnlockedLevel + Draw(range));
        if (!HasLevelForBox(levels[^1]))
            return;

        var timeLeft = DateText.Read(announced.EndDate) - CloudSession.GetUtcNow();
        if (timeLeft >= EventTime.ShortestEvent)
        {
            boxes = [.. Kinds.Select((kind, i) => new LevelGiftBox(levels[i], kind, RewardTexts.Read(rewards[i])))];
            StoredGiftEvent.Store(announced, levels, timeLeft);
            BeginEvent(announced.Id, timeLeft);
        }
        else if (!ShouldShowRewardScreen)
            ForgetEvent();
    }

    private static bool IsFarEnoughFor(LevelGiftEventRow announced)
    {
        var isFirstEvent = announced.Id == 0;
        return isFirstEvent || UserProfile.LastUnlockedLevel > FirebaseController.Instance.Config.LastLevelBeforeGifts;
    }

    private void BeginEvent(int eventId, TimeSpan timeLeft)
    {
        LevelGiftEventClock.Instance.StartTimer(timeLeft);
        if (eventId > 0)
            CountPlayer(eventId);
        ShouldShowStartScreen = true;
        Listeners.Call(OnLevelGiftEventStarted);
    }

    private static void CountPlayer(int eventId)
    {
        PlayerCounters.CountBegunEvent("Gift_Tournament");
        GiftEventCounts.CountPlayer(eventId);
    }

    /// <summary>Whether the road is long enough: the box stands on the level after the one that earns it.</summary>
    public static bool HasLevelForBox(int lastGiftLevel) => UserProfile.TotalLevels >= lastGiftLevel + 1;

    /// <summary>Draws 7, 8 or 9 from "7_10".</summary>
    private static int Draw(string range)
    {
        var parts = range.Split('_');
        var (from, to) = (parts[0].ToIntOrDefault(0), parts[1].ToIntOrDefault(0));
        return to > from ? Chance.Range(from, to) : from;
    }
}
