using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the player's settings keep of the event with three gift boxes, those of wood, silver and gold.
/// </summary>
internal static class StoredGiftEvent
{
    /// <summary>
    /// Settings key: until when the boxes stand on the road. It outlives the event: no new one begins before that time.
    /// </summary>
    private const string EndKey = "GiftEventCompleteTime";

    /// <summary>
    /// Settings key: the same time by the trusted clock, which a player can't move. The countdown goes by this one.
    /// </summary>
    private const string TrustedEndKey = "GiftEventCompleteUnbiased";

    /// <summary>Settings key: the end of the event that the player has heard of.</summary>
    private const string AnnouncedKey = "GiftEventTold";

    /// <summary>Settings key: the levels of the three boxes, such as "0,19,27".</summary>
    private const string LevelsKey = "GiftEventLevels";

    /// <summary>Settings key: what the three boxes hold, such as "Rainbow_1;Rainbow_1,Rocket_1;Coin_5".</summary>
    private const string RewardsKey = "GiftEventRewards";

    private const string IdKey = "GiftEventId",
        UnreportedKey = "CompletedGifts";

    // ---- The event ----

    public static void Store(LevelGiftEventRow announced, int[] levels, TimeSpan timeLeft)
    {
        Settings.SetText(IdKey, announced.Id.ToString(CultureInfo.InvariantCulture));
        Levels = levels;
        Settings.SetText(EndKey, announced.EndDate);
        Settings.SetText(RewardsKey, announced.Rewards);
        EventEnd.Store(TrustedEndKey, timeLeft);
    }

    /// <summary>
    /// Only the end stays, and the number of the event, for which opened boxes may have to be reported.
    /// </summary>
    public static void ClearBoxes()
    {
        Settings.SetText(LevelsKey, "");
        Settings.SetText(RewardsKey, "");
    }

    /// <summary>The number of the event's row in the cloud; 0 for the first event, which has none.</summary>
    public static int Id => Settings.GetText(IdKey).ToIntOrDefault(0);

    /// <summary>In UTC, as the cloud's tables write it.</summary>
    public static string End => Settings.GetText(EndKey);

    /// <summary>How long the boxes still stand there. If a clock is wrong, this stores another end.</summary>
    public static TimeSpan ReadAndCorrectTimeLeft() => EventEnd.ReadAndCorrectTimeLeft(TrustedEndKey);

    // ---- Its boxes ----

    /// <summary>Whether there are boxes. They may be waiting to be opened, or their time may be over.</summary>
    public static bool HasBoxes => Settings.GetText(LevelsKey).Length > 0;

    /// <summary>
    /// The levels that have to be won for the three boxes; 0 for a box that has been opened. Empty without an event.
    /// </summary>
    public static int[] Levels
    {
        get =>
            HasBoxes ? Array.ConvertAll(Settings.GetText(LevelsKey).Split(','), level => level.ToIntOrDefault(0)) : [];
        private set =>
            Settings.SetText(
                LevelsKey,
                string.Join(',', value.Select(level => level.ToString(CultureInfo.InvariantCulture)))
            );
    }

    public static void MarkAsOpened(LevelGiftBox box) =>
        Levels = Array.ConvertAll(Levels, level => level == box.Level ? 0 : level);

    /// <summary>Reads the boxes that have not been opened.</summary>
    /// <returns>Null if what is stored is damaged.</returns>
    public static List<LevelGiftBox>? ReadBoxes()
    {
        var (kinds, levels, rewards) = (LevelGiftBox.Kinds, Levels, Settings.GetText(RewardsKey).Split(';'));
        if (levels.Length != kinds.Length || rewards.Length != kinds.Length)
            return null;
        List<LevelGiftBox> boxes = [];
        for (var i = 0; i < kinds.Length; i++)
        {
            var isOpened = levels[i] <= 0;
            if (!isOpened)
                boxes.Add(new LevelGiftBox(levels[i], kinds[i], RewardTexts.Read(rewards[i])));
        }

        return boxes;
    }

    // ---- What the player and the cloud have heard ----

    /// <summary>The player has been told of this event, maybe before the game was started again.</summary>
    public static bool IsAnnounced => Settings.GetText(AnnouncedKey) == End;

    public static void MarkAnnounced() => Settings.SetText(AnnouncedKey, End);

    /// <summary>Boxes that have been opened since the cloud was told last.</summary>
    public static int UnreportedCount
    {
        get => Settings.GetInt(UnreportedKey);
        set => Settings.SetInt(UnreportedKey, value);
    }
}
